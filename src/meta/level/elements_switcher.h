#pragma once

#include <string>
#include <vector>

#include "meta/ports/cheat_menu.h"
#include "platform/component.h"

namespace meta {

// Lets developers see bonuses and blockers of another look while they play. The level begins anew with them.
class ElementsSwitcher : public platform::Component, public ICheatMenuOptionProvider {
public:
    std::vector<std::string> BonusSets, BlockerSets;  // letters of the looks to take them from

    void AddCheatsMenuOptions(CheatMenu& menu) override;
};

}  // namespace meta
