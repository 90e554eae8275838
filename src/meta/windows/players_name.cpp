/*
 * Finds the name to call the player by and puts it into texts.
 */
#include "meta/windows/players_name.h"

#include "game/profile/identity.h"
#include "game/registry/data_manager.h"
#include "platform/asked_names.h"
#include "platform/stage/text_layout.h"

std::string meta::PlayersName() {
    const std::string name = game::UserData::UserName();
    return name.empty() ? game::DataManager::GetUILocalization("profile_main_name"_text) : stage::AsTyped(name);
}

std::string meta::WithPlayersName(std::string text, const std::string& name) {
    constexpr std::string_view Place = "%username%";
    // The search goes on behind the inserted name, so a name that itself contains the mark isn't
    // replaced again, which would never end.
    for (std::size_t at = text.find(Place); at != std::string::npos; at = text.find(Place, at + name.size()))
        text.replace(at, Place.size(), name);
    return text;
}
