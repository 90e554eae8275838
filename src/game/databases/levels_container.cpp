/*
 * Converts a set of levels between JSON text and LevelsContainer, and gives the program one shared
 * instance as settings. Reading, writing and the settings go by the same list of members.
 */
#include "game/databases/levels_container.h"

#include "platform/shared_settings.h"

using game::LevelsContainer;
using platform::JsonMember;

// The quoted names are the keys in the text, so changing one cuts it off from texts that were
// written before.
template <>
constexpr auto platform::JsonMembers<LevelsContainer> = std::tuple{
    JsonMember{"levelsVersion", &LevelsContainer::levelsVersion},
    JsonMember{"hardLevelsIndexes", &LevelsContainer::hardLevelsIndexes},
    JsonMember{"defaultLevels", &LevelsContainer::defaultLevels},
    JsonMember{"branchB", &LevelsContainer::branchB},
    JsonMember{"branchC", &LevelsContainer::branchC},
};

template <>
LevelsContainer& platform::Settings<LevelsContainer>() {
    return SharedSettings<LevelsContainer, "levels_container">();
}

namespace game {

// Fills a fresh container, so nothing from an earlier set mixes in.
LevelsContainer ReadLevelsContainer(std::string_view json) {
    LevelsContainer levels;
    platform::ReadJson(json, levels);
    return levels;
}

std::string WriteLevelsContainer(const LevelsContainer& levels) {
    return platform::WriteJson(levels, platform::JsonStyle::Whole);
}

}  // namespace game
