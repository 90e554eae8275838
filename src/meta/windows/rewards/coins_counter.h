#pragma once

#include "platform/event.h"
#include "platform/stage/text_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

using platform::Object;

// Coins or crystals. While some are still on their way, the number that is shown isn't what the player has.
class CoinsCounter : public views::View {
public:
    void SetCounter(int count);
    void UpdateCounter(int count);  // so many more
    int Shown() const { return shown; }
    void SubscribeToTimers(bool unsubscribe);  // follows the player's crystals, until unsubscribed

    Object& coinRect() const { return *icon; }  // where those that fly end

protected:
    void Disabled() override;

private:
    void Bounce();
    void StartPlusBtnBounce();

    views::Part<> icon{*this, "Icon"};
    views::Part<stage::TextView> coinsCounterLbl{*this, "Count"};
    views::Part<> plusBtn{*this, "Plus", views::Missing::IsAllowed};
    int shown = 0;
    platform::Sequence bouncing, wobbling;
    platform::Subscription onTick;
};

}  // namespace meta
