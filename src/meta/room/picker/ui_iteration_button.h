#pragma once

#include "game/content/room_content.h"
#include "meta/room/items/room_item_params.h"
#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

using platform::Object;

// Floats over a slot of the room that waits for its first choice, and shows whether the player has the coins for it.
class UIIterationButton : public views::View, public platform::PoolListener {
public:
    static constexpr double Width = 150;

    game::RoomObjectType type = game::RoomObjectType::None;

    void SetUp(struct RoomParts& allParts, game::RoomObjectType slot);
    void SetState(bool state);
    void CheckAvailable();
    void SetBGAngle(double angle) { bgImg->GetObject().SetAngle(angle); }

    void OnDespawned() override;

private:
    void Show();
    void PlayBounceAnim();
    void OpenPicker(const std::function<void()>& onComplete);
    void BuyRemoval();
    void FinishRemoval(RoomItemParams& item);

    views::Part<stage::SpriteView> bgImg{*this, "Background"};
    views::Part<> bodyRect{*this, "Body"};
    views::Part<> scaleTransRect{*this, "Bouncing"};
    views::Operation click{*this, "OnClick", [this] { OnClick(); }};
    views::Operation remove{*this, "OnRemoveClick", [this] { OpenPicker([this] { BuyRemoval(); }); }};
    void OnClick();

    RoomParts* parts = nullptr;
    platform::Sequence moving;
};

}  // namespace meta
