/*
 * Moves a tool's settings from one choice to the next and tells which mold kind the tool stands
 * for. Past their ends, numbers and lists go round to the other side, apart from the level of a
 * mist, which stops at its limits.
 */
#include "tools/board/tool.h"

#include <algorithm>
#include <array>

#include "engine/model/kind_conversions.h"

namespace tools {
namespace {

constexpr std::array PortalDirections{M3Direction::None, M3Direction::Up, M3Direction::Right, M3Direction::Down,
                                      M3Direction::Left};
constexpr std::array RocketDirections{M3Direction::Up, M3Direction::Right, M3Direction::Down, M3Direction::Left};

template <typename Choices, typename Choice>
Choice Next(const Choices& choices, Choice present, bool isNext) {
    // Going back adds count - 1 instead of taking 1, so the remainder is never negative: of four
    // choices, index 0 goes to 3. A value that isn't in the list gets the index count and moves as
    // if it were the first.
    const auto count = static_cast<int>(choices.size());
    const auto index = static_cast<int>(std::ranges::find(choices, present) - choices.begin());
    return choices[static_cast<std::size_t>((index + (isNext ? 1 : count - 1)) % count)];
}

}  // namespace

engine::M3MoldKind Tool::CursorMoldKind() const {
    if (kind == PaletteItemKind::Element) return engine::ToMoldKind(elemKind, elemColor);
    if (kind == PaletteItemKind::Blocker && blockerKind == engine::M3BlockerKind::kElement)
        return engine::ToMoldKind(elemBlockerKind);
    return engine::M3MoldKind::None;
}

void Tool::ChangeLevelTo(int level) {
    if (IsMist())
        curLevel = std::clamp(level, 1, maxLives);
    else
        curLevel = level > maxLives ? 1 : level <= 0 ? maxLives : level;
}

void Tool::ChangeTimerTo(int value) {
    timerValue = value > maxTimerValue ? minTimerValue : value < minTimerValue ? maxTimerValue : value;
}

void Tool::ChangeTopazTo(int level) {
    constexpr int Longest = 3;
    constexpr int Sizes = Longest * Longest;
    topazLevel = level < 1 ? Sizes : level > Sizes ? 1 : level;
    // Sizes run through three widths for each height: level 6 gives (6 - 1) / 3 + 1 = 2 high and
    // (6 - 1) % 3 + 1 = 3 wide.
    topazHeight = (topazLevel - 1) / Longest + 1;
    topazWidth = (topazLevel - 1) % Longest + 1;
}

void Tool::ChangeIcedElem(bool isNext) {
    constexpr std::array Iced{engine::M3IcedElement::None, engine::M3IcedElement::Marble,
                              engine::M3IcedElement::EvoBomb};
    icedElem = Next(Iced, icedElem, isNext);
}

void Tool::ChangePortalDirection(bool isNext) {
    currentPortalDirection = Next(PortalDirections, currentPortalDirection, isNext);
}

void Tool::ChangeRocketDirection(bool isNext) { rocketDirection = Next(RocketDirections, rocketDirection, isNext); }

}  // namespace tools
