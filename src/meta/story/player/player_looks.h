#pragma once

#include <string>
#include <vector>

#include "platform/content_names.h"
#include "platform/named_enum.h"
#include "platform/stage/sprite.h"
#include "platform/twins.h"

// What the player can be called and look like in the feed, as content/settings/player_looks.json says.
namespace meta {

NAMED_ENUM(UserAvatarKind, Default = 0, Avatar1 = 1, Avatar2 = 2, Avatar3 = 3, Avatar4 = 4, Avatar5 = 5, Avatar6 = 6,
           Avatar7 = 7, Avatar8 = 8, Avatar9 = 9, Avatar10 = 10, Avatar11 = 11, Avatar12 = 12, Avatar13 = 13,
           Avatar14 = 14, Avatar15 = 15, Camera = 16);
NAMED_ENUM(UserTitleKind, Undefined = 0, Title0 = 1, Title1 = 2, Title2 = 3, Title3 = 4, Title4 = 5, Title5 = 6,
           Title6 = 7, Title7 = 8, Title8 = 9, Title9 = 10);

struct UserAvatarScriptableObject {
    UserAvatarKind avatar = UserAvatarKind::Default;
    platform::PictureName avatarSprite{};  // none for the one that is photographed
};

struct UserTitleScriptableObject {
    platform::TextKey localizationKey{};
    UserTitleKind userTitle = UserTitleKind::Undefined;
};

struct PlayerLooks {
    std::vector<UserAvatarScriptableObject> avatars;
    std::vector<UserTitleScriptableObject> titles;

    std::string Fault() const {
        return platform::FaultOfTwins(avatars, &UserAvatarScriptableObject::avatar) +
               platform::FaultOfTwins(titles, &UserTitleScriptableObject::userTitle);
    }
    static const PlayerLooks& All();
};

const stage::Sprite* PictureOf(UserAvatarKind avatar);  // the photograph is the last one taken; none when there is none
const stage::Sprite* PlayersPicture();                  // the hedgehog's when none is chosen

}  // namespace meta
