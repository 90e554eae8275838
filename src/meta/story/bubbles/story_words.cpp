#include "meta/story/bubbles/story_words.h"

#include "game/profile/identity.h"
#include "game/registry/data_manager.h"
#include "platform/asked_names.h"
#include "platform/stage/text_layout.h"

namespace meta {

using game::DataManager;

std::string PlayersName() {
    const std::string name = game::UserData::UserName();
    return name.empty() ? DataManager::GetUILocalization("profile_main_name"_text) : stage::AsTyped(name);
}

std::string WithPlayersName(std::string text) {
    constexpr std::string_view Place = "%username%";
    const std::string name = PlayersName();
    for (std::size_t at = text.find(Place); at != std::string::npos; at = text.find(Place, at + name.size()))
        text.replace(at, Place.size(), name);
    return text;
}

std::string SpeakerOf(const game::DialogScriptableObject& dialog) {
    const auto* speaker = DataManager::Instance().GetDialogAuthorByName(dialog.titleLocalizedKey);
    return speaker ? DataManager::GetUILocalization(speaker->authorNameKey) : dialog.titleLocalizedKey;
}

std::string DialogText(const std::string& textKey) {
    return WithPlayersName(DataManager::GetDialogLocalization(textKey));
}

}  // namespace meta
