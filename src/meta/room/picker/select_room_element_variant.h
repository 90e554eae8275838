#pragma once

#include <functional>

#include "game/content/room_content.h"
#include "platform/stage/sprite_view.h"
#include "views/view.h"

namespace meta {

// One look in the picker.
class SelectRoomElementVariant : public views::View {
public:
    // The last one: accept it as well.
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
