/*
 * Shows one look of a slot as an icon that is loaded in a routine, and passes clicks to the
 * callback it was given.
 */
#include "meta/room/picker/select_room_element_variant.h"

#include <algorithm>

#include "meta/windows/room_picture.h"
#include "platform/stage/canvas.h"

namespace meta {
namespace {

constexpr double LargestIcon = 1.55;  // that the button has room for, in board units

}  // namespace

void SelectRoomElementVariant::ShowVariant(const game::RoomObjectParams& look, OnSelected onVariantSelected) {
    variant = &look;
    onSelected = std::move(onVariantSelected);
    SetSelectedState(false);
    itemImg->SetSprite(nullptr);
    // Ends the loading of a former look's icon, which could otherwise arrive late and cover the
    // new one.
    StopRoutines();
    Start(ShowIcon(look.iconName));
}

platform::Routine SelectRoomElementVariant::ShowIcon(std::string key) {
    const RoomPicture icon(key);
    co_await icon;
    itemImg->SetSprite(icon.Sprite());
    if (!icon.Sprite()) co_return;
    const stage::Box& drawn = icon.Sprite()->drawn;  // without the empty margin
    // Pictures shrink but never grow: 3.1 by 2 gives 1.55 / 3.1 = 0.5, while 1 by 1 stays at 1.
    const double scale = std::min(1.0, LargestIcon / std::max(drawn.Width(), drawn.Height()));
    itemImg->SetOwnScale({scale, scale});
    itemImg->GetObject().SetPosition(-drawn.Middle() * scale * stage::Canvas::SpriteScale);
}

}  // namespace meta
