#include "game/registry/story_cast.h"

#include "game/profile/identity.h"
#include "platform/shared_settings.h"

using namespace game;
using platform::JsonMember;

template <>
constexpr auto platform::JsonMembers<DialogAuthorScriptableObject> = std::tuple{
    JsonMember{"authorName", &DialogAuthorScriptableObject::authorName},
    JsonMember{"authorNameKey", &DialogAuthorScriptableObject::authorNameKey},
    JsonMember{"authorDescKey", &DialogAuthorScriptableObject::authorDescKey},
    JsonMember{"dialog_title_key", &DialogAuthorScriptableObject::dialog_title_key},
    JsonMember{"authorSprite", &DialogAuthorScriptableObject::authorSprite},
    JsonMember{"emotions", &DialogAuthorScriptableObject::emotions},
    JsonMember{"variants", &DialogAuthorScriptableObject::variants},
    JsonMember{"authorSpriteByEmotions", &DialogAuthorScriptableObject::authorSpriteByEmotions},
};
template <>
constexpr auto platform::JsonMembers<DialogScriptableObject> = std::tuple{
    JsonMember{"id", &DialogScriptableObject::id},
    JsonMember{"titleLocalizedKey", &DialogScriptableObject::titleLocalizedKey},
    JsonMember{"avatar", &DialogScriptableObject::avatar},
};
template <>
constexpr auto platform::JsonMembers<StoryCast> = std::tuple{
    JsonMember{"dialogs", &StoryCast::dialogs},
    JsonMember{"authors", &StoryCast::authors},
};

namespace game {
namespace {

std::string Portrait(const DialogAuthorEmotions& emotions, DialogAuthorEmotion emotion) {
    return emotions.Get(emotion, emotions.Get(DialogAuthorEmotion::Neutral));
}

}  // namespace

std::string DialogAuthorScriptableObject::GetEmotionSprite(DialogAuthorEmotion emotion) const {
    const MainAuthorEmotionsVariants chosen = UserData::CharacterVariant();
    return variants.Find(chosen) ? GetEmotionSpriteByVariant(emotion, chosen) : Portrait(emotions, emotion);
}

std::string DialogAuthorScriptableObject::GetEmotionSpriteByVariant(DialogAuthorEmotion emotion,
                                                                    MainAuthorEmotionsVariants variant) const {
    const DialogAuthorEmotions* look = variants.Find(variant);
    return look ? Portrait(*look, emotion) : "";
}

std::string DialogAuthorScriptableObject::GetAuthorSpriteByTypeAndEmotion(MainAuthorEmotionsVariants variant) const {
    return authorSpriteByEmotions.Get(variant, authorSprite);
}

StoryCast ReadStoryCast() { return platform::ShippedSettings<StoryCast, "story_cast">(); }

}  // namespace game
