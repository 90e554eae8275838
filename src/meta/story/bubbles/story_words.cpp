/*
 * Turns story data into what the chat shows: a speaker's name, whether a message is a picture, and
 * its words for this player.
 */
#include "meta/story/bubbles/story_words.h"

#include "game/registry/data_manager.h"

namespace meta {

using game::DataManager;

std::string SpeakerOf(const game::DialogScriptableObject& dialog) {
    const auto* speaker = DataManager::Instance().GetDialogAuthorByName(dialog.titleLocalizedKey);
    // An unknown speaker appears under the raw title key.
    return speaker ? DataManager::GetUILocalization(speaker->authorNameKey) : dialog.titleLocalizedKey;
}

// Id 0 is a picture too; a negative one means none.
bool IsPicture(const game::DBMessage& message) { return message.mediaId >= 0 || !message.roomScreenshot.empty(); }

std::string DialogText(const std::string& textKey) {
    return WithPlayersName(DataManager::GetDialogLocalization(textKey));
}

}  // namespace meta
