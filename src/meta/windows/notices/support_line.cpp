/*
 * Joins the player's and the game's details into one line of text, read anew at each call.
 */
#include "meta/windows/notices/support_line.h"

#include <fmt/core.h>

#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "game/settings/player_port.h"

namespace meta {

// Server id 7, version 1.2, group A and levels 3 give "7...1.2...abl_A...lvlv_3".
std::string SupportLine() {
    const game::PlayerPort& player = game::PlayerPort::Current();
    return fmt::format("{}...{}...abl_{}...lvlv_{}", player.ServerId(), game::GameSettings::GameVersion().Text(),
                       platform::NameOf(player.LevelsGroup()), game::DataManager::Instance().GetLevelsVersion());
}

}  // namespace meta
