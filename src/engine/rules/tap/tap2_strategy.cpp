/*
 * Turns touches into matches on a board where groups are tapped. ProcessInput recognises a tap,
 * Tap lets cheats and boosters go first and then selects the group for the match loop, and
 * MatchElements turns a selection into damage. Groups come from the shared GroupLabels, which
 * OnElementsChanged must refresh before HasTurn, FindTurnToHighlight or Tap read them.
 * OnMainFlowStarting stores for each cell the bonus its group would leave, and MatchElements reads
 * that preview later. Colours, kite targets and shuffles are passed on to helpers.
 */
#include "engine/rules/tap/tap2_strategy.h"

#include <algorithm>
#include <array>
#include <deque>
#include <limits>
#include <map>

#include "engine/board/board.h"
#include "engine/board/engine_input.h"
#include "engine/ports/board_config.h"
#include "engine/ports/match_keys.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/player_progress.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/rules/bonuses/bonus_activation.h"
#include "engine/rules/bonuses/fireflies.h"
#include "engine/rules/boosters/boosters.h"
#include "engine/rules/cheats.h"
#include "engine/rules/damage.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/selection.h"
#include "engine/rules/swap/swap_enum_extensions.h"
#include "platform/asked_names.h"

namespace engine {
namespace {

// Diagonal neighbours do not carry a match onward.
constexpr std::array Directions{Position::Left, Position::Up, Position::Right, Position::Down};

}  // namespace

Tap2Strategy::Tap2Strategy(RuleRooms& allRooms)
    : CommonMatchStrategy(allRooms),
      kitePriority(allRooms),
      groups(allRooms),
      smartDrop(allRooms, groups),
      shuffle(allRooms) {}

// The smart drop counts the marbles on the board, so the board must be filled by then.
void Tap2Strategy::Initialize(int rows, int columns) {
    groups.Initialize(rows, columns);
    spawnData.Resize(rows, columns);
    smartDrop.Initialize();
}

// Stored previews belong to the old groups and are wiped here; OnMainFlowStarting fills them in
// again from the refreshed ones.
void Tap2Strategy::OnElementsChanged() {
    smartDrop.OnElementsChanged();
    spawnData.Fill({});
    groups.RefreshAreas();
}

void Tap2Strategy::Reset() {
    groups.Clear();
    spawnData.Fill({});
}

void Tap2Strategy::ProcessInput(InputType type, const PointerData& data) {
    if (rooms.turn.GameState() != M3GameState::PlayerTurn) return AnswerEarlyTouch(type, data);
    switch (type) {
        case InputType::TouchStart: {
            M3Element* element = rooms.input.GetTouchedElementSimple(data.position);
            if (!element) AnswerOnSquare(data);
            if (element && rooms.boosters.SelectedBooster() == M3BoosterKind::None) rooms.input.PingElement(*element);
            // Set over an empty place as well, because Tap has its own answer for that.
            touchStarted = true;
            return;
        }
        case InputType::TouchMove:
            // Any move calls the tap off, so a drag that ends on a group does not match it.
            touchStarted = false;
            return;
        case InputType::TouchEnd:
            // The flag is cleared as it is read, so a second end without a new start does nothing.
            if (std::exchange(touchStarted, false)) Tap(data);
            return;
        case InputType::Click:
            // Taps are built from start and end alone.
            return;
    }
}

// The square says that it was touched, though it is not the player's turn.
void Tap2Strategy::AnswerEarlyTouch(InputType type, const PointerData& data) {
    if (type == InputType::TouchStart) AnswerOnSquare(data);
}

void Tap2Strategy::AnswerOnSquare(const PointerData& data) {
    const M3Cell* cell = rooms.input.GetTouchedCellSimple(data.position);
    if (!cell) return;
    rooms.visualizer.CellGlowEffect(M3ElementKind::None, rooms.board.GenerateM3Position(cell->GetPosition()), 0);
    rooms.soundManager.PlaySound("Marbles tap"_sound);
}

void Tap2Strategy::Tap(const PointerData& data) {
    M3Element* element = rooms.input.GetTouchedElementSimple(data.position);
    M3Cell* cell = rooms.input.GetTouchedCellSimple(data.position);
    // Recorded before the checks below, so it holds even if the tap then does nothing.
    if (cell) rooms.board.SetLastTouchedCell(*cell);
    if (!element) return TapEmptyPlace(cell);
    // The order counts, since the first that applies ends the tap: a cheat that removes the piece
    // comes before the booster's veto, and a booster is tried last, before any match.
    if (rooms.cheats.TryProcessRemove(*element) || !rooms.boosters.CanStartNextTurnForElement(element) ||
        rooms.cheats.TryProcessCheatEvoBomb(*element) || rooms.boosters.TryProcessBooster(*element, cell))
        return;
    const std::vector<M3Element*>& group = groups.GetConnectedElements(*element);
    if (IsHeld(*element) || !GroupLabels::CanMatch(group)) return;
    // The selection lasts for the match loop alone and is emptied right after it.
    rooms.selection.SetSelectedElements(group, element);
    rooms.conductor.DefaultMatchLoop();
    rooms.selection.SetSelectedElements({}, nullptr);
}

// Cross can be used on a cell without a piece. With any other booster, or outside the cells, the
// tap drops the booster's selection.
void Tap2Strategy::TapEmptyPlace(M3Cell* cell) {
    const M3BoosterKind selected = rooms.boosters.SelectedBooster();
    if (selected == M3BoosterKind::None) return;
    if (selected == M3BoosterKind::Cross && cell)
        rooms.boosters.ElementSelectedForActiveBooster(nullptr, selected, cell);
    else
        rooms.boosters.DeselectBooster(selected, true);
}

void Tap2Strategy::MatchElements(const std::vector<M3Element*>& selected, M3Element* tapped) {
    if (selected.empty()) return;
    // A bonus is hit alone; the rest of its group gets no damage from here.
    if (tapped && SwapEnumExtensions::IsBonus(tapped->kind))
        return rooms.damage.AddDamageTo({.cell = tapped->GetPosition(), .type = M3DamageType::Activation});

    const auto leavesBonus = static_cast<std::size_t>(GetMinMatchedCountForBonusSpawn());
    // Small groups are hit in a wave from the tapped marble. Larger ones, and selections without a
    // tapped piece, are hit all at once with delays of 0.
    const bool isSmall = selected.size() < leavesBonus;
    const std::vector<double> delays =
        isSmall && tapped ? DelaysFrom(*tapped, selected) : std::vector<double>(selected.size(), 0);
    // One piece on a spot that can create honey is enough for every hit of the group to carry it.
    const bool createHoney = std::ranges::any_of(selected, [this](const M3Element* element) {
        return rooms.bonuses.CanBonusCreateHoney(element->GetPosition(), 0);
    });
    const auto free = std::ranges::count_if(selected, [](const M3Element* element) { return !IsHeld(*element); });
    for (std::size_t i = 0; i < selected.size(); ++i) {
        M3Element& element = *selected[i];
        const SpawnData& preview = spawnData.Ref(element.GetPosition());
        // Cells whose group would leave no bonus still hold the default preview, so both flags are
        // false for them.
        rooms.fireflies.TrySpawnBonusHelper(0, element, preview.isHorizontal, preview.kind == M3ElementKind::Lightning,
                                            false);
        M3Damage hit{.cell = element.GetPosition(),
                     .delay = delays[i],
                     .type = M3DamageType::Activation,
                     .createHoney = createHoney};
        if (!isSmall) {
            // Gives all hits of a large group the tapped cell as their common origin.
            if (tapped) hit.fromCell = tapped->GetPosition();
            hit.extraDamage.IsMerge = static_cast<std::size_t>(free) > leavesBonus;
            hit.extraDamage.AdditionalDuration = rooms.Timings().ElementsMergeDuration;
        }
        rooms.damage.AddDamageTo(std::move(hit));
    }
}

// A small group is hit outwards from the tapped marble, a step at a time.
std::vector<double> Tap2Strategy::DelaysFrom(const M3Element& tapped, const std::vector<M3Element*>& group) const {
    std::map<const M3Element*, double> steps{{&tapped, 0}};
    // Stops as soon as each member has its step count, without emptying the queue.
    for (std::deque<const M3Element*> work{&tapped}; !work.empty() && steps.size() < group.size(); work.pop_front()) {
        for (const Position step : Directions) {
            const M3Element* next = rooms.board.GetElementAt(work.front()->GetPosition() + step);
            // Keeps the wave inside the group, and also drops the null of an empty neighbour.
            if (std::ranges::find(group, next) == group.end()) continue;
            // A marble that was reached before keeps its smaller number and is not queued again.
            if (steps.try_emplace(next, steps[work.front()] + 1).second) work.push_back(next);
        }
    }
    std::vector<double> delays;
    // The result follows the order of the group, as MatchElements pairs the two by index.
    for (const M3Element* element : group) delays.push_back(steps[element] * rooms.Timings().MatchInterval);
    return delays;
}

void Tap2Strategy::OnMainFlowStarting() {
    for (const auto& [name, group] : groups.Areas()) {
        const M3ElementKind bonus = GenerateBonus(static_cast<int>(group.size()));
        // The order of the two tests matters: lists of groups that are gone are empty, give None
        // for a size of 0, and so never reach front().
        if (bonus == M3ElementKind::None || group.front()->kind != M3ElementKind::Marble) continue;
        SpawnData preview{.kind = bonus, .isHorizontal = true};
        // The icons of a group share its longest delay, so they appear together.
        for (const M3Element* element : group) preview.delay = std::max(preview.delay, element->flowDelay);
        // Drawn once per group, so all its marbles show the same direction.
        if (bonus == M3ElementKind::Spring) preview.isHorizontal = rooms.random.Coin();
        for (const M3Element* element : group) spawnData.Set(element->GetPosition(), preview);
    }
    for (M3Element* element : rooms.board.EnumerateElements()) {
        if (element->kind != M3ElementKind::Marble) continue;
        const SpawnData& preview = spawnData.Ref(element->GetPosition());
        // Marbles without a bonus to come are passed on, too, with None as the kind.
        rooms.visualizer.ShowBonusIcon(*element, preview.kind, preview.delay, preview.isHorizontal);
    }
}

bool Tap2Strategy::HasTurn() {
    return std::ranges::any_of(groups.Areas(), [](const auto& area) { return GroupLabels::CanMatch(area.second); });
}

// A group scores its size plus 10 for each bonus in it: six marbles make 6, a lone bonus 11, two
// touching bonuses 22. So any bonus beats up to ten marbles.
std::optional<HighlightData> Tap2Strategy::FindTurnToHighlight(const M3Filter& filter) {
    std::map<int, std::vector<const std::vector<M3Element*>*>, std::greater<>> byScore;
    for (const auto& [name, group] : groups.Areas()) {
        const auto bonuses = std::ranges::count_if(
            group, [](const M3Element* element) { return SwapEnumExtensions::IsBonus(element->kind); });
        // Leaves out lone marbles and the empty lists, which makes front() below valid.
        if (group.size() > 1 || bonuses > 0)
            byScore[static_cast<int>(group.size()) + 10 * static_cast<int>(bonuses)].push_back(&group);
    }
    // Runs from the highest score down; candidates with equal scores are shuffled, so the hint can
    // differ from call to call.
    for (auto& [score, candidates] : byScore) {
        rooms.random.Shuffle(candidates);
        for (const auto* group : candidates) {
            if (!GroupLabels::CanMatch(*group) || !filter.IsElementMatchByColor(*group->front())) continue;
            // Lone marbles were left out above, so a group of one can only be a bonus.
            const bool isBonus = group->size() == 1;
            return HighlightData{.HighlightElements = *group, .IsBonus = isBonus};
        }
    }
    return std::nullopt;
}

bool Tap2Strategy::IsSlideAllowed() { return rooms.progress.IsSlideAllowedByTest(); }

// Starts one step away from the given place and ends with null at the board's edge.
M3Cell* Tap2Strategy::GetNextCell(Position from, M3Direction direction) {
    const Board& board = rooms.board;
    const Position step = ToPosition(direction);
    for (Position at = from + step; at.Row >= board.StartRow() && at.Row <= board.EndRow() &&
                                    at.Column >= board.StartCol() && at.Column <= board.EndCol();
         at = at + step)
        if (M3Cell* cell = board.GetCellAt(at)) return cell;
    return nullptr;
}

// Looks at the nearest cell below and no further; -1 means that it is taken or that there is none.
int Tap2Strategy::GetDropRow(Position from) {
    const M3Cell* below = GetNextCell(from, M3Direction::Down);
    return below && !rooms.board.GetElementAt(below->GetPosition()) ? below->row : -1;
}

// Sizes 5 and 6 give a Kite, 7 and 8 a Spring, 9 and 10 an EvoBomb3, and 11 or more a Lightning.
// The tests must run from the largest down.
M3ElementKind Tap2Strategy::GenerateBonus(int bonusPower) {
    if (bonusPower > 10) return M3ElementKind::Lightning;
    if (bonusPower > 8) return M3ElementKind::EvoBomb3;
    if (bonusPower > 6) return M3ElementKind::Spring;
    return bonusPower > 4 ? M3ElementKind::Kite : M3ElementKind::None;
}

int Tap2Strategy::CalcPriorityForKite(M3Element& element, bool hasHoney) {
    return kitePriority.Calculate(element, hasHoney);
}

bool Tap2Strategy::IsElementHasColor(M3ElementKind kind) {
    return kind == M3ElementKind::Marble || kind == M3ElementKind::Lightning;
}

// Before the first turn the colour is just returned; afterwards the call also writes it into the
// piece, and perhaps into others.
M3Color Tap2Strategy::GenerateColorForElement(M3Element& element) {
    return rooms.turn.turnsMaked == 0 ? smartDrop.GenerateColorOnLevelStart(element)
                                      : smartDrop.GenerateColorForElement(element);
}

// The first argument has no effect here; a tornado is shuffled as a booster.
bool Tap2Strategy::TryGenerateTurn(bool, bool isTornado) { return shuffle.TryGenerateTurn(isTornado); }

bool Tap2Strategy::CanShuffle() const { return shuffle.CanGenerateTurn(); }

void Tap2Strategy::HandleCheats() {
    constexpr std::array Keys{
        std::pair{Key::Z, M3ElementKind::Kite},
        std::pair{Key::X, M3ElementKind::Spring},
        std::pair{Key::C, M3ElementKind::EvoBomb3},
        std::pair{Key::V, M3ElementKind::Lightning},
    };
    // One bonus per call: if several keys went down together, the first in the list wins.
    for (const auto& [key, kind] : Keys)
        if (rooms.keys.WentDown(key)) return rooms.cheats.HandleCheatBonus(kind);
}

M3ElementKind Tap2Strategy::GetNextCheatBonus(const M3Element& current) { return Cheats::NextBonusKind(current); }

}  // namespace engine
