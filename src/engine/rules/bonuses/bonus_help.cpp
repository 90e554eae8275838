/*
 * Decides when a newly matched evo bomb brings up a help dialog. Normal levels explain each bomb
 * size by itself, tutorial levels explain the double tap. The counters in rooms.manager outlast a
 * reset, while the counts of created bombs start again with each one.
 */
#include "engine/rules/bonuses/bonus_help.h"

#include <utility>

#include "engine/board/m3_data_helper.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/rules/player_hints.h"
#include "engine/rules/rule_rooms.h"

namespace engine {
namespace {

// The order must follow EvoBomb2 to EvoBomb4 in these three arrays, because SizeOf gives the
// index.
constexpr std::array NewBombDialogs{UIHelpDialogType::EvoBomb2, UIHelpDialogType::EvoBomb3, UIHelpDialogType::EvoBomb4};
constexpr std::array DoubleTapDialogs{UIHelpDialogType::DoubleTapEvoBomb2, UIHelpDialogType::DoubleTapEvoBomb3,
                                      UIHelpDialogType::DoubleTapEvoBomb4};

constexpr std::array SpawnedCounts{&LevelCounters::evoBomb2SpawnedCount, &LevelCounters::evoBomb3SpawnedCount,
                                   &LevelCounters::evoBomb4SpawnedCount};

// Relies on the three kinds following each other in the enum: EvoBomb2 gives 0 and EvoBomb4 gives
// 2.
std::size_t SizeOf(M3ElementKind bomb) {
    return static_cast<std::size_t>(static_cast<int>(bomb) - static_cast<int>(M3ElementKind::EvoBomb2));
}

bool IsTimeToExplain(int created) { return created == 1 || created == 3 || created == 5; }

}  // namespace

void BonusHelp::OnBonusCreated(const M3Element& bonus, bool isFromMatch) {
    if (!isFromMatch || !M3DataHelper::KindIsEvoBomb(bonus.kind)) return;
    if (!rooms.tutorials.IsTutorialLevel()) {
        if (rooms.hints.Teaches(Lesson::NewBombs)) ExplainNewBomb(SizeOf(bonus.kind));
    } else if (rooms.hints.Teaches(Lesson::DoubleTap) && !rooms.tutorials.HasTutorialTween("bombActivation")) {
        ExplainDoubleTap(bonus.kind);
    }
}

// In the first level with this size, bombs 1, 3 and 5 are explained and the counter goes from 0 to
// 1; a full reset in a game makes it 2. In the next such level the first bomb is explained and
// makes it 3, which silences the rest. The reset then makes it 4, so no later level explains this
// size.
void BonusHelp::ExplainNewBomb(std::size_t size) {
    int& spawnedCount = rooms.manager.counters.*SpawnedCounts[size];
    if (spawnedCount > 2) return;
    BombHelp& bomb = bombs[size];
    if (IsTimeToExplain(++bomb.created)) rooms.tutorials.ShowHelpDialogIfCan(NewBombDialogs[size], M3LevelKind::Main);
    if (!std::exchange(bomb.alreadyAddEvoBomb, true)) ++spawnedCount;
}

bool BonusHelp::IsFingerDue() const {
    return rooms.hints.Teaches(Lesson::FingerOnBomb) && !rooms.tutorials.WasFingerOnBombShowed();
}

void BonusHelp::ExplainDoubleTap(M3ElementKind kind) {
    // The count rises even when a later condition fails, so a bomb made while the finger is due
    // still uses up its turn.
    if (IsTimeToExplain(++currentEvoBombSpawnedCount) && !IsFingerDue() && evoBombsCreatedCount <= 1)
        rooms.tutorials.ShowHelpDialogIfCan(DoubleTapDialogs[SizeOf(kind)], M3LevelKind::Main);
}

void BonusHelp::OnBombFired(const M3Element& bomb, double delay) {
    constexpr double DialogStaysFor = 1.5;
    if (IsFingerDue()) return;
    // Counts only when the open dialog matches the size of the fired bomb.
    if (rooms.tutorials.CurHelpDialogType() != DoubleTapDialogs[SizeOf(bomb.kind)]) return;
    ++evoBombsCreatedCount;
    rooms.mainFlow.InsertCallback(delay + DialogStaysFor, [this] { rooms.tutorials.HideHelpDialog(); });
}

void BonusHelp::Reset(bool fullReset) {
    currentEvoBombSpawnedCount = 0;
    for (BombHelp& bomb : bombs) {
        bomb.created = 0;
        if (fullReset) bomb.alreadyAddEvoBomb = false;
    }
    if (!fullReset || !rooms.manager.IsGame()) return;
    for (const auto count : SpawnedCounts)  // odd when a bomb of this size was counted in the level that ends
        if (int& spawned = rooms.manager.counters.*count; spawned == 1 || spawned == 3) ++spawned;
}

}  // namespace engine
