/*
 * Finds the sprite for an avatar kind and for the player's present choice, from the settings or
 * from a saved photograph. The JSON member lists at the top name the fields of the settings, which
 * All hands out. PlayersPicture asks PictureOf first and turns to the main character when that has
 * nothing.
 */
#include "meta/story/player/player_looks.h"

#include <algorithm>
#include <filesystem>

#include "game/profile/identity.h"
#include "game/registry/data_manager.h"
#include "game/settings/player_folders.h"
#include "platform/asked_names.h"
#include "platform/shared_settings.h"

using namespace meta;
using platform::JsonMember;

// A specialization has to be declared before a use that would instantiate the template, so these
// stand ahead of All().
template <>
constexpr auto platform::JsonMembers<UserAvatarScriptableObject> =
    std::tuple{JsonMember{"avatar", &UserAvatarScriptableObject::avatar},
               JsonMember{"avatarSprite", &UserAvatarScriptableObject::avatarSprite}};
template <>
constexpr auto platform::JsonMembers<UserTitleScriptableObject> =
    std::tuple{JsonMember{"localizationKey", &UserTitleScriptableObject::localizationKey},
               JsonMember{"userTitle", &UserTitleScriptableObject::userTitle}};
template <>
constexpr auto platform::JsonMembers<PlayerLooks> =
    std::tuple{JsonMember{"avatars", &PlayerLooks::avatars}, JsonMember{"titles", &PlayerLooks::titles}};

namespace meta {

const PlayerLooks& PlayerLooks::All() { return platform::SharedSettings<PlayerLooks, "player_looks">(); }

const stage::Sprite* PictureOf(UserAvatarKind avatar) {
    if (avatar == UserAvatarKind::Camera) {
        const std::string file = game::UserData::userMediaPath() + "avatar.png";
        // With an error code the check doesn't throw; a path that can't be examined counts as no
        // photograph.
        std::error_code unknown;
        return std::filesystem::is_regular_file(file, unknown) ? stage::Sprites::FromFile(file) : nullptr;
    }
    const auto& all = PlayerLooks::All().avatars;
    const auto found = std::ranges::find(all, avatar, &UserAvatarScriptableObject::avatar);
    return found == all.end() ? nullptr : stage::Sprites::Find(found->avatarSprite);
}

const stage::Sprite* PlayersPicture() {
    // A kind that the settings don't list, or a photograph whose file is gone, gives null here and
    // so ends at the hedgehog too.
    if (const stage::Sprite* chosen = PictureOf(static_cast<UserAvatarKind>(game::UserData::UserAvatar())))
        return chosen;
    const auto* hedgehog = game::DataManager::Instance().GetMainCharacter();
    return stage::Sprites::Find(hedgehog ? hedgehog->GetEmotionSprite(game::DialogAuthorEmotion::Neutral) : "");
}

}  // namespace meta
