#pragma once

#include <string>
#include <vector>

#include "game/databases/dialogs_service.h"
#include "game/settings/vocabulary.h"
#include "platform/content_names.h"
#include "platform/ordered_map.h"

// Who speaks in the story, as content/settings/story_cast.json says. Pictures go by their names.
namespace game {

using DialogAuthorEmotions = platform::OrderedMap<DialogAuthorEmotion, platform::PictureName>;

// One who speaks. The player's own character has a set of portraits for each of its looks.
struct DialogAuthorScriptableObject {
    std::string authorName;  // by which messages name their author
    platform::TextKey authorNameKey;
    platform::TextKey authorDescKey;
    platform::TextKey dialog_title_key;
    platform::PictureName authorSprite;
    DialogAuthorEmotions emotions;
    platform::OrderedMap<MainAuthorEmotionsVariants, DialogAuthorEmotions> variants;
    platform::OrderedMap<MainAuthorEmotionsVariants, platform::PictureName> authorSpriteByEmotions;

    // An emotion without a portrait has the neutral one; empty when there is none either.
    std::string GetEmotionSprite(DialogAuthorEmotion emotion) const;  // in the look that the player has chosen
    std::string GetEmotionSpriteByVariant(DialogAuthorEmotion emotion, MainAuthorEmotionsVariants variant) const;
    std::string GetAuthorSpriteByTypeAndEmotion(MainAuthorEmotionsVariants variant) const;
};

// One dialog, which the player has with one author.
struct DialogScriptableObject {
    int id = 0;
    std::string titleLocalizedKey;  // the authorName of that author
    platform::PictureName avatar;
};

struct StoryCast {
    std::vector<DialogScriptableObject> dialogs;
    std::vector<DialogAuthorScriptableObject> authors;

    const DialogAuthorScriptableObject* Find(const std::string& authorName) const;
    std::string FaultOf(const std::string& authorName) const;  // none for a known author, the narrator or an empty name
};

StoryCast ReadStoryCast();

}  // namespace game
