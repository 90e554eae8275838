#pragma once

#include <functional>

#include "game/content/room_content.h"
#include "platform/stage/sprite_view.h"
#include "views/view.h"

namespace meta {

// One look in the picker.
class SelectRoomElementVariant : public views::View {
public:
    // With true the look is accepted at once, if the slot has no other.
    using OnSelected = std::function<void(const game::RoomObjectParams&, SelectRoomElementVariant&, bool)>;

    void ShowVariant(const game::RoomObjectParams& look, OnSelected onVariantSelected);
    void SetSelectedState(bool isSelected) { selectedCorner->SetActive(isSelected); }
    void OnClick() { onSelected(*variant, *this, true); }
    void SetSelected() { onSelected(*variant, *this, false); }

private:
    platform::Routine ShowIcon(std::string key);

    views::Part<stage::SpriteView> itemImg{*this, "Icon"};
    views::Part<> selectedCorner{*this, "Chosen"};
    views::Operation click{*this, "OnClick", [this] { OnClick(); }};
    const game::RoomObjectParams* variant = nullptr;
    OnSelected onSelected;
};

}  // namespace meta
