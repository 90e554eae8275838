/*
 * Fills the empty cells of the board. TakeTier collects the spawner cells and sets up a programme
 * for each spawner level in use; FillField then repeats souvenir exit, drop and spawn until
 * nothing moves. Spawned marbles stay without a colour until the board is at rest, and
 * ColorNewPieces then colours them all together. The model changes at once, while flowDelay and
 * the inserted tweens carry the timing.
 */
#include "engine/rules/refill.h"

#include <algorithm>

#include "engine/board/board.h"
#include "engine/board/drops.h"
#include "engine/board/flow_graph.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/board/match_strategy.h"
#include "engine/ports/board_config.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/bonuses/final_blow.h"
#include "engine/rules/color_choice.h"
#include "engine/rules/pieces/souvenirs.h"
#include "engine/rules/pieces/springs.h"
#include "engine/rules/rule_rooms.h"
#include "platform/log.h"

namespace engine {
namespace {

// The order is the link to the cells: the entry at index 0 serves spawnerLevel 1. The pointers
// lead into the tier, so it must outlive them.
std::array<const M3SpawnHolder*, 3> ProgrammesOf(const M3Tier& tier) {
    return {&tier.spawner1, &tier.spawner2, &tier.spawner3};
}

// Some kinds that designers may pick stand for pieces that the game no longer has.
bool MakesPieces(const M3SpawnHolder& holder) {
    const M3ElementKind made = ToElementKind(holder.kind);
    // An ice cube is judged by what it encloses, unless it is set to be empty.
    if (made != M3ElementKind::IceCube || holder.iceKind == M3SpawnKind::Empty) return made != M3ElementKind::None;
    return ToElementKind(holder.iceKind) != M3ElementKind::None;
}

}  // namespace

// TakeTier appends to the spawner list, so this has to run before another tier is taken.
void Refill::Reset(bool) {
    spawnerCells.clear();
    customSpawnerElements.clear();
    programmes = {};
}

std::vector<const M3SpawnHolder*> Refill::OccurringProgrammes(const M3Tier& tier) const {
    std::vector<const M3SpawnHolder*> occurring;
    int level = 0;
    for (const M3SpawnHolder* holder : ProgrammesOf(tier)) {
        ++level;
        const bool occurs =
            std::ranges::any_of(spawnerCells, [&](M3Cell* cell) { return cell->spawnerLevel == level; });
        if (occurs && holder->IsValid() && MakesPieces(*holder)) occurring.push_back(holder);
    }
    return occurring;
}

void Refill::TakeTier() {
    for (M3Cell* cell : rooms.board.Cells())
        if (cell && cell->hasSpawner) spawnerCells.push_back(cell);
    SetupProgrammes(*rooms.level.cachedTier);
}

void Refill::SetupProgrammes(const M3Tier& tier) {
    const auto tierProgrammes = ProgrammesOf(tier);
    for (const M3SpawnHolder* holder : OccurringProgrammes(tier)) {
        // The search compares addresses, so both lists must come from the same tier object.
        const auto index = std::ranges::find(tierProgrammes, holder) - tierProgrammes.begin();
        programmes[static_cast<std::size_t>(index)] = {.kind = holder->kind,
                                                       .icedKind = holder->iceKind,
                                                       .count = holder->count,
                                                       .rate = holder->rate,
                                                       .nextSpawn = holder->rate};
        // One display piece is made per level, and all spawner cells of that level share it.
        customSpawnerElements[static_cast<int>(index) + 1] =
            &CreateCustomSpawnElement(holder->kind, holder->iceKind, true);
    }
}

M3Element* Refill::ShownOnSpawner(const M3Cell& cell) const {
    if (!cell.hasSpawner || cell.spawnerLevel <= 0) return nullptr;
    const auto found = customSpawnerElements.find(cell.spawnerLevel);
    return found == customSpawnerElements.end() ? nullptr : found->second;
}

void Refill::FillField() {
    rooms.mainFlow.SkipPlayback(false);
    rooms.colorChoice.ForgetWaiting();
    for (int cycle = 0; cycle < MaxDropCycleCount; ++cycle) {
        const bool left = rooms.souvenirs.DropOut();
        // DropElements stands on the left so that it runs even when a souvenir has left; the other
        // way round, the || would skip it.
        const bool dropped = rooms.drops.DropElements() || left;
        // Spawning comes after the drop, which may just have emptied the spawner cells.
        const bool spawned = SpawnElements();
        if (!dropped && !spawned) return ColorNewPieces();
        rooms.drops.ResetJustDropped();
    }
    // The board was still changing after the last permitted cycle. The loop is given up, but the
    // pieces already spawned still get their colours.
    if (rooms.level.RunnedFromConstructor()) rooms.manager.ShowMaxDropCycleMessage();
    rooms.mainFlow.SkipPlayback();
    platform::LogError("Max Drop Cycle Error");
    ColorNewPieces();
}

void Refill::ColorNewPieces() {
    rooms.colorChoice.RandomizeElementsColors();
    // These views were created before the colour was known.
    for (M3Element* piece : rooms.colorChoice.WaitingPieces()) rooms.visualizer.UpdateElementView(*piece);
}

bool Refill::SpawnElements() {
    Board& board = rooms.board;
    bool spawned = false;
    for (M3Cell* spawner : spawnerCells) {
        const Position at = spawner->GetPosition();
        // Where the rule wants the spawner's own cell passed over, the new piece goes straight to
        // the cell it would fall to; with no such cell it stays on the spawner.
        M3Cell* target = rooms.Rule().IsDropShouldSkipBonus(at) ? rooms.flow.GetFallTargetCell(*spawner) : spawner;
        if (!target) target = spawner;
        if (board.GetElementAt(target->GetPosition())) continue;

        M3Element& piece = NextPieceOf(*spawner);
        // The piece starts at the spawner even when its target lies further on, since it is seen
        // to enter there first.
        piece.row = spawner->row;
        piece.col = spawner->col;
        piece.canWakeUp = false;
        piece.animationGravity = spawner->gravity;
        if (piece.color == M3Color::Random) rooms.colorChoice.LetWait(piece);
        // A spring that has just come in doesn't turn with the others this turn.
        rooms.springs.Ignore(piece);
        rooms.visualizer.CreateElementView(piece);
        MoveIn(piece, *spawner);
        if (target != spawner) rooms.drops.DropElementTo(piece, target->GetPosition(), M3DropType::kDown, false);
        board.SetElementAt(target->GetPosition(), &piece);
        spawned = true;
    }
    return spawned;
}

M3Element& Refill::NextPieceOf(const M3Cell& spawner) {
    if (spawner.spawnerLevel >= 1 && spawner.spawnerLevel <= 3) {
        SpawnProgramme& programme = programmes[static_cast<std::size_t>(spawner.spawnerLevel - 1)];
        // With rate 2 and count 3, two marbles pass while nextSpawn goes 2, 1, 0; then a custom
        // piece comes, nextSpawn is 2 again and count is 2. An endless count of -1 is left as it
        // is.
        if (CanSpawnAdvanced(programme)) {
            programme.nextSpawn = programme.rate;
            if (programme.count != -1) --programme.count;
            return CreateCustomSpawnElement(programme.kind, programme.icedKind, false);
        }
        // Once the count is used up this runs below zero, and the level makes marbles from then
        // on.
        --programme.nextSpawn;
    }
    M3Element& marble = rooms.board.MakePiece(M3ElementKind::Marble);
    marble.color = M3Color::Random;
    return marble;
}

bool Refill::CanSpawnAdvanced(const SpawnProgramme& programme) const {
    if (rooms.finalBlow.IsTierWon() || programme.nextSpawn != 0) return false;
    const bool isSouvenir = M3SpawnHolder::AdvancedSpawnerIsSouvenir(programme.kind, programme.icedKind);
    // Souvenirs need a real count: an endless programme for them makes none.
    return programme.count > 0 || (programme.count == -1 && !isSouvenir);
}

// A new piece comes from the place before its spawner, so it is falling already when it takes its first step.
void Refill::MoveIn(M3Element& piece, M3Cell& spawner) {
    double step = rooms.Timings().DropTime;
    const double duration = rooms.drops.CalcDropDuration(1, step);
    // One cell against gravity, which may lie outside the board.
    const Position before = spawner.GetPosition() - ToPosition(spawner.gravity);
    platform::Tween entry = rooms.visualizer.CreateElementSpawnAnimation(piece, before, duration);
    if (!entry) {
        platform::LogWarning("No view for spawn tween");
        return;
    }
    // Read before SetElementDropFlow, which is handed the spawner itself, so that the tween starts
    // at the time the cell had until now.
    const double start = spawner.flowDelay;
    Drops::SetElementDropFlow(piece, spawner, step, duration);
    rooms.mainFlow.Insert(start, entry);
}

M3Element& Refill::CreateCustomSpawnElement(M3SpawnKind kind, M3SpawnKind icedKind, bool forSpawnerDisplay) {
    M3SpawnKind made = kind;
    int iceLives = 0;
    // On a spawner's display, ice around a random marble is shown as a bare ice cube, as there is
    // no colour to show yet.
    const bool staysIce =
        icedKind == M3SpawnKind::Empty || (forSpawnerDisplay && icedKind == M3SpawnKind::MarbleRandom);
    if (ToElementKind(kind) == M3ElementKind::IceCube && !staysIce) {
        // Ice with something inside becomes that inner piece with an ice blocker: the lives of the
        // outer kind go to the blocker, those of the inner kind to the piece.
        iceLives = GetLives(kind);
        made = icedKind;
    }

    M3Element& piece = rooms.board.MakePiece(ToElementKind(made), Position::Invalid,
                                             forSpawnerDisplay ? std::optional(true) : std::nullopt);
    piece.color = GetColor(made);
    piece.SetLives(GetLives(made));
    // Only a missing colour is drawn here. M3Color::Random is left alone, because SpawnElements
    // hands such pieces to the later colouring.
    if (!forSpawnerDisplay && piece.color == M3Color::None && rooms.Rule().IsElementHasColor(piece.kind))
        piece.color = rooms.colorChoice.GetRandomedColor();
    if (iceLives > 0) piece.blocker = MakeElementBlocker(M3ElementBlockerKind::Ice, iceLives);
    return piece;
}

}  // namespace engine
