#pragma once

#include <string>

#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "ui/popups/base_popup.h"

namespace meta {

using views::Operation;
using views::Part;

// A room is complete: its owner says a few words, and there is a present.
class RoomCompletedPopup : public ui::BasePopup {
public:
    double rototeSpeed = 20;  // of the rays behind it, in degrees a second

    void Show();
    void OnClaimClicked();

    static std::string GetRewardText();
    static std::string GetRoomDescriptionText();

protected:
    void Update() override;

private:
    Part<stage::TextView> descLbl{*this, "Reward"};
    Part<stage::TextView> descLbl2{*this, "Words"};
    Part<stage::SpriteView> owner{*this, "Who"};
    Part<> x2Holder{*this, "Double"};
    Part<> linesContainer{*this, "Rays"};
    Operation claim{*this, "OnClaimClicked", [this] { OnClaimClicked(); }};
};

}  // namespace meta
