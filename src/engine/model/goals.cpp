/*
 * Judges goals by their rows in the goal table, steps a goal through the choices of the level
 * editor, and adds up progress. The questions about a holder look up its kind with FindTraits and
 * read the level column, so a kind without a row is neither a marble goal nor a blocker goal.
 * Shift walks the offered kinds as a ring, in which the one place of PseudoMarble opens into a
 * choice for each colour of MarbleColors.
 */
#include "engine/model/goals.h"

#include <algorithm>
#include <array>
#include <cstdint>

#include "engine/model/goal_traits.h"
#include "engine/model/kind_conversions.h"

namespace engine {
namespace {

constexpr std::array MarbleColors{M3Color::Marble4, M3Color::Marble10, M3Color::Marble9,
                                  M3Color::Marble3, M3Color::Marble7,  M3Color::Marble5};

// -1 for an item that is not in the list.
int IndexOf(const auto& items, auto item) {
    const auto found = std::ranges::find(items, item);
    return found == items.end() ? -1 : static_cast<int>(found - items.begin());
}

template <typename Items>
auto Cyclic(const Items& items, int index) {
    // Adding count first keeps -1 from giving a negative remainder: among 6 items, -1 gives 5 and
    // 6 gives 0. An index below -count would still fall outside.
    const int count = static_cast<int>(items.size());
    return items[static_cast<std::size_t>((index + count) % count)];
}

}  // namespace

std::span<const M3Color> M3TaskHolder::marbleColors() { return MarbleColors; }

std::span<const M3TaskKind> M3TaskHolder::taskKinds() { return OfferedGoals(); }

// Chameleon passes though marbleColors() leaves it out, so a valid goal may hold a colour that
// Shift never lands on.
bool M3TaskHolder::IsColorForMarbleTask(M3Color color) {
    return (color >= M3Color::Marble1 && color <= M3Color::Coin) || color == M3Color::Chameleon;
}

bool M3TaskHolder::IsMarbleTask() const {
    const GoalTraits* goal = FindTraits(kind);
    return goal && goal->level == GoalTraits::Colours;
}

bool M3TaskHolder::IsBlockerTask() const {
    const GoalTraits* goal = FindTraits(kind);
    return goal && (goal->level == GoalTraits::Asks || goal->level == GoalTraits::Counts);
}

bool M3TaskHolder::IsValid() const {
    // With a positive target IsAutomaticGoal isn't asked, which matters because it throws for
    // kinds whose level is Fails.
    if (target <= 0 && !IsAutomaticGoal(kind)) return false;
    return IsBlockerTask() || (IsMarbleTask() && IsColorForMarbleTask(color));
}

bool M3TaskHolder::IsDummy() const { return kind == M3TaskKind::None && color == M3Color::None && target == 0; }

void M3TaskHolder::Shift(bool decrement) {
    const int step = decrement ? -1 : 1;
    const std::span<const M3TaskKind> offered = taskKinds();
    const int kindIndex = IndexOf(offered, IsMarbleTask() ? M3TaskKind::PseudoMarble : kind);
    if (IsMarbleTask()) {
        // From Marble7 at 4 a step forward gives 5, Marble5; the next gives 6 and leaves the
        // marbles for the kind beside PseudoMarble. A colour not in the list counts as -1, so a
        // step forward enters at the first colour.
        const int colorIndex = IndexOf(MarbleColors, color) + step;
        if (colorIndex >= 0 && colorIndex < static_cast<int>(MarbleColors.size())) {
            kind = M3TaskKind::PseudoMarble;
            color = MarbleColors[static_cast<std::size_t>(colorIndex)];
            return;
        }
        kind = Cyclic(offered, kindIndex + step);
        color = M3Color::None;
        return;
    }
    // A kind that isn't offered has index -1. Forward that leads to 0, the first kind, but
    // backward it would be -2, the last but one, so the last is taken directly.
    kind = kindIndex < 0 && decrement ? offered.back() : Cyclic(offered, kindIndex + step);
    if (kind == M3TaskKind::PseudoMarble)
        color = decrement ? MarbleColors.back() : MarbleColors.front();
    else
        color = M3Color::None;
}

void M3Task::AddCurProgress(int progress) {
    // The sum of two ints always fits in 64 bits, so the limits are applied to the true value: 8
    // and 5 towards 10 give 10, unless canBeOverFinished is set.
    std::int64_t reached = std::int64_t{curProgress} + progress;
    if (reached < 0 && !canBeNegateiveProgress) reached = 0;
    if (reached > targetProgress && !canBeOverFinished) reached = targetProgress;
    curProgress = static_cast<int>(std::clamp<std::int64_t>(reached, INT32_MIN, INT32_MAX));
}

M3TaskResult::M3TaskResult(int cur, int ofTarget, std::string_view description)
    : taskKind(description),
      result(ofTarget == 0 ? 1 : static_cast<float>(cur) / static_cast<float>(ofTarget)),
      count(cur),
      target(ofTarget) {}

}  // namespace engine
