#pragma once

#include "platform/event.h"
#include "platform/stage/particles.h"
#include "platform/stage/text_view.h"
#include "views/view.h"

namespace meta {

// The player's lives, and when the next one comes back or the endless ones are over.
class LivesCounter : public views::View {
public:
    void Follow();  // from now on, the tick and every change
    void SparkleForEndlessLives() { sparks->Play(); }
    const std::string& Time() const { return lbl->Text(); }  // as it is shown

private:
    void UpdateTime();

    views::Part<stage::TextView> lbl{*this, "Time"};
    views::Part<stage::TextView> countLbl{*this, "Count"};
    views::Part<> infinityIcon{*this, "Endless"};
    views::Part<stage::Particles> sparks{*this, "Endless Lives Sparks"};
    platform::Subscription onTick, onChanged;
};

}  // namespace meta
