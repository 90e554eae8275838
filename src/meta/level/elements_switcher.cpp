/*
 * Adds a cheat for each set that isn't empty; choosing it applies the look named by the set's
 * first character and restarts the level, so "ab" gives look 'a'.
 */
#include "meta/level/elements_switcher.h"

#include "board_view/config/m3_elements_config.h"
#include "meta/level/match_game_start.h"

namespace meta {
namespace {

void Offer(CheatMenu& menu, const char* group, const std::vector<std::string>& sets, void (*use)(char look)) {
    for (const std::string& set : sets) {
        if (set.empty()) continue;
        menu.AddGroup(group).AddAction("Apply " + set, [use, look = set.front()] {
            use(look);
            MatchGameStart::Instance()->Restart();
        });
    }
}

}  // namespace

void ElementsSwitcher::AddCheatsMenuOptions(CheatMenu& menu) {
    // The cheats restart the level, so none are added without one.
    if (!MatchGameStart::Instance()) return;
    Offer(menu, "Blockers", BlockerSets, board_view::UseBlockerSetOf);
    Offer(menu, "Bonuses", BonusSets, board_view::UseBonusSetOf);
}

}  // namespace meta
