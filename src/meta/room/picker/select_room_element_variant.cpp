#include "meta/room/picker/select_room_element_variant.h"

#include "meta/room/items/room_picture.h"

namespace meta {

void SelectRoomElementVariant::ShowVariant(const game::RoomObjectParams& look, OnSelected onVariantSelected) {
    variant = &look;
    onSelected = std::move(onVariantSelected);
    SetSelectedState(false);
    itemImg->SetSprite(nullptr);
    StopRoutines();
    Start(ShowIcon(look.iconName));
}

platform::Routine SelectRoomElementVariant::ShowIcon(std::string key) {
    const RoomPicture icon(key);
    if (!icon.IsDone()) co_await icon;
    constexpr double Room = 1.5;  // what the button leaves for a picture, in board units
    itemImg->SetSprite(icon.Sprite());
    if (!icon.Sprite()) co_return;
    const platform::Vector2 size = icon.Sprite()->Size();
    itemImg->SetOwnScale(platform::Vector2{1, 1} * std::min(1.0, Room / std::max(size.x, size.y)));
}

}  // namespace meta
