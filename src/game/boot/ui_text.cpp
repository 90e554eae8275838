/*
 * Takes the language from the profile, or the default one when no profile is loaded or the profile
 * names no language.
 */
#include "game/boot/ui_text.h"

#include "game/databases/db_manager.h"
#include "game/profile/identity.h"

namespace game {

std::string UiText(const std::string& key) {
    const std::string language = LoadedProfile() ? UserData::Language() : "";
    return DBManager::Instance().localizationDB->ui.GetLocalization(
        key, language.empty() ? LocalizationTable::DefaultLanguage : language);
}

}  // namespace game
