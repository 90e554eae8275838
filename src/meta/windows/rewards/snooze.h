#pragma once

#include "platform/routine.h"
#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

// The mascot, asleep in his suitcase on top of the presents in it.
class Snooze : public views::View {
public:
    void Fill(double part);  // from 0 to 1
    void WakeForASecond();

protected:
    void Enabled() override;
    void Disabled() override;

private:
    platform::Routine Blink();

    views::Part<> presents{*this, "Presents"};
    views::Part<> bed{*this, "Bed"};  // on which he lies
    views::Part<stage::SpriteView> sleeper{*this, "Sleeper"};
    platform::Tween breath, rise;
    platform::Running awake;
};

}  // namespace meta
