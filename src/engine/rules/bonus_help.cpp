/*
 * Decides when a bomb made by a match brings up a help dialog, and when a dialog goes away again.
 * Outside tutorial levels a new bomb may be explained, within them the double tap; firing a bomb
 * while its double tap dialog is up takes that dialog down. Counts kept here space the dialogs
 * out, while the manager's counters limit the new bomb dialogs across resets.
 */
#include "engine/rules/bonus_help.h"

#include <utility>

#include "engine/board/m3_data_helper.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/turn/level_life_cycle.h"
#include "engine/turn/m3_engine_line.h"

namespace engine {
namespace {

constexpr std::array NewBombDialogs{UIHelpDialogType::EvoBomb2, UIHelpDialogType::EvoBomb3, UIHelpDialogType::EvoBomb4};
constexpr std::array DoubleTapDialogs{UIHelpDialogType::DoubleTapEvoBomb2, UIHelpDialogType::DoubleTapEvoBomb3,
                                      UIHelpDialogType::DoubleTapEvoBomb4};

constexpr std::array SpawnedCounts{&LevelCounters::evoBomb2SpawnedCount, &LevelCounters::evoBomb3SpawnedCount,
                                   &LevelCounters::evoBomb4SpawnedCount};

// EvoBomb2 gives 0, and the result indexes the arrays above, so only evo bombs may come here: a
// smaller kind would wrap to a huge index.
std::size_t SizeOf(M3ElementKind bomb) {
    return static_cast<std::size_t>(static_cast<int>(bomb) - static_cast<int>(M3ElementKind::EvoBomb2));
}

bool IsTimeToExplain(int created) { return created == 1 || created == 3 || created == 5; }

}  // namespace

void BonusHelp::OnBonusCreated(const M3Element& bonus, bool isFromMatch) {
    if (!isFromMatch || !M3DataHelper::KindIsEvoBomb(bonus.kind)) return;
    const int levelIndex = engine.level.levelIndex;
    if (!engine.tutorials.LevelIsTutorial()) {
        if (levelIndex >= 11 && levelIndex <= 19) ExplainNewBomb(SizeOf(bonus.kind));
    } else if (levelIndex > 0 && !engine.tutorials.HasTutorialTween("bombActivation")) {
        ExplainDoubleTap(bonus.kind);
    }
}

void BonusHelp::ExplainNewBomb(std::size_t size) {
    int& spawnedCount = engine.manager.counters.*SpawnedCounts[size];
    if (spawnedCount > 2) return;
    BombHelp& bomb = bombs[size];
    if (IsTimeToExplain(++bomb.created)) engine.tutorials.ShowHelpDialogIfCan(NewBombDialogs[size], M3LevelKind::Main);
    // The first bomb of a size raises the counter once until a full reset: 0 becomes 1, the reset
    // in a game makes it 2, the next first bomb 3, and from then on the size goes unexplained.
    if (!std::exchange(bomb.alreadyAddEvoBomb, true)) ++spawnedCount;
}

void BonusHelp::ExplainDoubleTap(M3ElementKind kind) {
    const int levelIndex = engine.level.levelIndex;
    const bool mayExplain = levelIndex < 2 || (levelIndex == 2 && engine.tutorials.WasFingerOnBombShowed());
    // The increment stands first, so bombs count even where the level forbids the dialog.
    if (IsTimeToExplain(++currentEvoBombSpawnedCount) && mayExplain && evoBombsCreatedCount <= 1)
        engine.tutorials.ShowHelpDialogIfCan(DoubleTapDialogs[SizeOf(kind)], M3LevelKind::Main);
}

void BonusHelp::OnBombFired(const M3Element& bomb, double delay) {
    constexpr double DialogStaysFor = 1.5;
    if (engine.level.levelIndex == 2 && !engine.tutorials.WasFingerOnBombShowed()) return;
    if (engine.tutorials.CurHelpDialogType() != DoubleTapDialogs[SizeOf(bomb.kind)]) return;
    ++evoBombsCreatedCount;
    engine.mainFlow.InsertCallback(delay + DialogStaysFor, [this] { engine.tutorials.HideHelpDialog(); });
}

// A partial reset restarts the count towards the dialogs but keeps alreadyAddEvoBomb, so the
// counter is not raised twice.
void BonusHelp::Reset(bool fullReset) {
    currentEvoBombSpawnedCount = 0;
    for (BombHelp& bomb : bombs) {
        bomb.created = 0;
        if (fullReset) bomb.alreadyAddEvoBomb = false;
    }
    if (!fullReset || !engine.manager.IsGame()) return;
    for (const auto count : SpawnedCounts)  // an odd count is one whose dialog has been seen
        if (int& spawned = engine.manager.counters.*count; spawned == 1 || spawned == 3) ++spawned;
}

}  // namespace engine
