#include "game/registry/story_cast.h"

#include <algorithm>

#include "game/profile/identity.h"
#include "platform/content_reader.h"
#include "platform/shared_settings.h"

using namespace game;
using platform::JsonMember;

namespace {

// Those parts of rooms and their story that name somebody of the cast.
struct Line {
    std::string author;
};
struct Passage {
    std::vector<Line> lines;
};
struct Speakers {
    std::string roomOwner;
    std::vector<Passage> passages;
};

}  // namespace

template <>
constexpr auto platform::JsonMembers<Line> = std::tuple{JsonMember{"author", &Line::author}};
template <>
constexpr auto platform::JsonMembers<Passage> = std::tuple{JsonMember{"lines", &Passage::lines}};
template <>
constexpr auto platform::JsonMembers<Speakers> =
    std::tuple{JsonMember{"roomOwner", &Speakers::roomOwner}, JsonMember{"passages", &Speakers::passages}};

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

void LookForAuthor(const StoryCast& cast, const std::string& name) {
    const bool isSomebody = !name.empty() && name != platform::NameOf(DialogsNames::Narrative);
    if (isSomebody && std::ranges::count(cast.authors, name, &DialogAuthorScriptableObject::authorName) == 0)
        platform::LogError("there is no author {}", name);
}

void LookForSpeakers(const platform::Files::Path& file) {
    if (file.extension() != ".json") return;
    const StoryCast cast = ReadStoryCast();
    Speakers speakers;
    platform::ReadJson(platform::Files::Read(file).value(), speakers);
    LookForAuthor(cast, speakers.roomOwner);
    for (const Passage& passage : speakers.passages)
        for (const Line& line : passage.lines) LookForAuthor(cast, line.author);
}

const platform::ContentReader rooms("rooms", LookForSpeakers);
const platform::ContentReader story("story", LookForSpeakers);
const platform::ContentReader titles("settings/story_cast.json", [](const auto&) {
    const StoryCast cast = ReadStoryCast();
    for (const DialogScriptableObject& dialog : cast.dialogs) LookForAuthor(cast, dialog.titleLocalizedKey);
});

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
