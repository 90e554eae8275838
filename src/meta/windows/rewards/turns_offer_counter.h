#pragma once

#include "platform/event.h"
#include "platform/stage/sprite_view.h"
#include "views/view.h"

namespace meta {

// On a button that starts levels: they begin with more moves for a while, and this is how much of it is left.
class TurnsOfferCounter : public views::View {
public:
    void Follow();  // from now on, as long as the offer runs
    void Pause() { onTick.End(); }

private:
    void UpdateTimer();

    views::Part<stage::SpriteView> turnsTimerImage{*this, "Ring"};
    platform::Subscription onTick;
};

}  // namespace meta
