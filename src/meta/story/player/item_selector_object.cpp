/*
 * Implements the selectable pictures of the player's page, one kind with a fixed sprite and one
 * with a live camera view. Init gives an item its kind and its callback, and a click passes the
 * kind on. The camera item runs the device's camera from Init until it is disabled, and writes the
 * photograph to disk before it reports the pick.
 */
#include "meta/story/player/item_selector_object.h"

#include <algorithm>
#include <utility>

#include "game/settings/player_folders.h"
#include "platform/log.h"
#include "platform/services/camera.h"
#include "ui/sounds/sound_manager.h"

namespace meta {
namespace {

// The middle of what the camera sees, or all of it when that is small.
stage::Picture Portrait() {
    constexpr int Side = 220;
    const services::Camera::Picture seen = services::Camera::Here().Look();
    stage::Picture cut{.width = std::min(Side, seen.width), .height = std::min(Side, seen.height), .pixels = {}};
    // A view of 640 by 480 is cut to 220 by 220 from left 210 and top 130. A view of no size gives
    // an empty picture, which the callers check for.
    const int left = (seen.width - cut.width) / 2, top = (seen.height - cut.height) / 2;
    for (int y = top; y < top + cut.height; ++y) {
        // Rows lie one after another with four bytes to a pixel, hence the factor 4 here and in
        // the copied length.
        const auto line = seen.pixels.begin() + (std::ptrdiff_t{y} * seen.width + left) * 4;
        cut.pixels.insert(cut.pixels.end(), line, line + std::ptrdiff_t{cut.width} * 4);
    }
    return cut;
}

}  // namespace

void ItemSelectorObject::Init(UserAvatarKind itsAvatar, Pick whenPicked) {
    avatar = itsAvatar;
    pick = std::move(whenPicked);
    // With no picture, as before the first photograph, the icon is left as it is.
    if (const stage::Sprite* picture = PictureOf(avatar)) icon->SetSprite(picture);
}

void ItemSelectorObject::SetSelected(bool isSelected) {
    bg->SetActive(isSelected);
    icon->SetColor({1, 1, 1, isSelected ? 1.0F : 0.5F});
}

bool ItemSelectorCamera::IsThere() { return services::Camera::Here().IsThere(); }

void ItemSelectorCamera::Init(UserAvatarKind itsAvatar, Pick whenPicked) {
    ItemSelectorObject::Init(itsAvatar, std::move(whenPicked));
    services::Camera::Here().Start();
    isWatching = true;
}

void ItemSelectorCamera::Update() {
    if (!isWatching) return;
    stage::Picture seen = Portrait();
    if (!seen.IsEmpty()) icon->SetSprite(&stage::Sprites::Add("camera view", std::move(seen)));
}

void ItemSelectorCamera::Disabled() {
    // The flag is cleared in the same step, so Stop is called once for a started camera and not at
    // all when Init never ran.
    if (std::exchange(isWatching, false)) services::Camera::Here().Stop();
}

void ItemSelectorCamera::OnClick() {
    const stage::Picture seen = Portrait();
    if (seen.IsEmpty()) return;
    ui::SoundManager::Instance().PlaySound("camera"_sound);
    try {
        seen.Save(game::UserData::userMediaPath() + "avatar.png", stage::Picture::Alpha::None);
    } catch (const std::exception& error) {
        // A portrait that couldn't be written isn't picked, so the earlier choice stands.
        platform::LogWarning("The player's portrait can't be kept: {}", error.what());
        return;
    }
    // Comes after the saving, because PictureOf reads the camera's picture from that file.
    ItemSelectorObject::OnClick();
}

}  // namespace meta
