/*
 * Puts the bonuses chosen before a level onto its board. CheckAvailablePreboosters reads the
 * counts, and ConfigPreBoosters then swaps random marbles for the bonuses, one after another, with
 * input switched off. If there are too few marbles, the counts stay, and a later call can try
 * again. One table, Grants, ties each type to its counter, its pieces and the kind it is reported
 * as.
 */
#include "engine/rules/boosters/pre_boosters.h"

#include <algorithm>
#include <utility>

#include "engine/board/engine_input.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/model/contains.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/player_progress.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/rules/bonuses/bonus_creation.h"
#include "engine/rules/bonuses/fireflies.h"
#include "engine/rules/boosters/boosters.h"
#include "engine/rules/rule_rooms.h"
#include "platform/asked_names.h"
#include "platform/log.h"

namespace engine {
namespace {

constexpr double BonusSpacing = 0.6;  // between the bonuses that are placed
// Lets the spawn effect show before the marble is replaced.
constexpr double BonusAfterSpark = 0.1;

}  // namespace

struct PreBoosters::Granted {
    PreBoosterType type;
    // A pointer to a member, so that one static table serves the counters of any PreBoosters
    // object.
    int PreBoosters::*count;
    std::vector<M3ElementKind> bonuses;
    M3BoosterKind reportedAs;
};

// In the order in which they are placed.
const std::vector<PreBoosters::Granted>& PreBoosters::Grants() {
    // The double kite has an empty list: it takes no marbles and is skipped when the others are
    // placed, but its counter is filled and reset through the same table.
    static const std::vector<Granted> grants{
        {PreBoosterType::Lightning,
         &PreBoosters::hasLightningPrebonus,
         {M3ElementKind::Lightning},
         M3BoosterKind::Lightning},
        {PreBoosterType::KitePlusBomb,
         &PreBoosters::hasBombPlusKitePrebonus,
         {M3ElementKind::EvoBomb3, M3ElementKind::Spring},
         M3BoosterKind::LinePlusBomb},
        {PreBoosterType::Bomb, &PreBoosters::hasBombPrebonus, {M3ElementKind::EvoBomb3}, M3BoosterKind::Bomb},
        {PreBoosterType::Spring, &PreBoosters::hasSpringPrebonus, {M3ElementKind::Spring}, M3BoosterKind::Spring},
        {PreBoosterType::DoubleKite, &PreBoosters::hasDoubleKitePrebonus, {}, M3BoosterKind::DoubleKite},
    };
    return grants;
}

// The result of the search is followed unchecked, so each type passed in needs a row in the table.
const PreBoosters::Granted& PreBoosters::GrantOf(PreBoosterType type) {
    return *std::ranges::find(Grants(), type, &Granted::type);
}

void PreBoosters::Grant(PreBoosterType type, int count) { this->*GrantOf(type).count = count; }

void PreBoosters::CheckAvailablePreboosters() {
    // The counts have to be read before the loop further down sets them to 0 in the interface.
    for (const Granted& grant : Grants()) this->*grant.count = rooms.ui.HasPreBonusByType(grant.type);
    isDoubleKitePlaced = false;
    if (rooms.level.RunnedFromConstructor()) {
        const PreBoosterCounts& chosen = rooms.level.constructorPreboosters;
        // These three take their count from the level's own choice, and a type missing there gets
        // 0. The other two keep what was read above.
        for (const PreBoosterType type :
             {PreBoosterType::DoubleKite, PreBoosterType::Lightning, PreBoosterType::KitePlusBomb}) {
            const auto found = chosen.find(type);
            Grant(type, found == chosen.end() ? 0 : found->second);
        }
        return;
    }
    for (const Granted& grant : Grants()) rooms.ui.AddPreBonusByType(grant.type, 0);  // clears what was granted
    // Reported here, as PlaceGrants passes over a grant without bonuses.
    if (hasDoubleKitePrebonus > 0) OnPreboosterUsed(PreBoosterType::DoubleKite);
}

void PreBoosters::ConfigPreBoosters() {
    if (!PlaceGrants() || !AreKitesDoubled() || rooms.level.RunnedFromConstructor()) return;
    // Each exchange lets its step happen once. The placed flag is cleared at every check of the
    // counts, the shown flag just by a full reset, so the effect does not repeat in between.
    if (!std::exchange(isDoubleKitePlaced, true)) rooms.ui.OnPreBonusPlaced(PreBoosterType::DoubleKite);
    if (!std::exchange(isDoubleKiteShowed, true)) ShowDoubleKite();
}

bool PreBoosters::HaveSavingBonus() const {
    // One of two grants has to be present, but there must be marbles enough for all of them, as
    // PlaceGrants places everything or nothing.
    return (hasLightningPrebonus > 0 || hasBombPlusKitePrebonus > 0) &&
           rooms.fireflies.GatherFirefliesTargets().size() >= MarblesNeeded();
}

// One Lightning and two KitePlusBomb need 1 + 2 * 2 = 5 marbles.
std::size_t PreBoosters::MarblesNeeded() const {
    std::size_t needed = 0;
    for (const Granted& grant : Grants()) needed += grant.bonuses.size() * static_cast<std::size_t>(this->*grant.count);
    return needed;
}

// Places all or, on a board with too few marbles, none; then they wait for a later turn.
bool PreBoosters::PlaceGrants() {
    const std::size_t needed = MarblesNeeded();
    std::vector<M3Element*> marbles = rooms.fireflies.GatherFirefliesTargets();
    if (marbles.size() < needed) return false;
    if (needed == 0) return true;

    // Shuffled before the partition, which is stable and so keeps the random order within the
    // coins and within the rest.
    rooms.random.Shuffle(marbles);
    // Marbles are taken from the end. Coins stand first and are taken last, as a goal may need them all.
    std::ranges::stable_partition(marbles, [](const M3Element* marble) { return marble->color == M3Color::Coin; });
    platform::Sequence placing = rooms.mainFlow.NewSequenceBeside();
    double time = 0;
    for (const Granted& grant : Grants()) {
        if (grant.bonuses.empty()) continue;
        // Counts down to 0 while the placing is planned, so a later call does not place the same
        // grant again. With one Lightning and one KitePlusBomb the pieces come at 0, 0.6 and 1.2,
        // and the grants are announced at 0.6 and 1.8.
        for (int& left = this->*grant.count; left > 0; --left) {
            if (!rooms.level.RunnedFromConstructor()) OnPreboosterUsed(grant.type);
            for (const M3ElementKind kind : grant.bonuses) {
                PlaceBonus(placing, time, *marbles.back(), kind);
                marbles.pop_back();
                time += BonusSpacing;
            }
            placing.Insert(time, [this, type = grant.type] { rooms.ui.OnPreBonusPlaced(type); });
        }
    }
    SetInput(false);
    placing.Insert(time, [this] { rooms.bonusCreation.CheckBonusesForWickSound(); });
    placing.OnKill([this] { SetInput(true); });  // also when the level is left meanwhile
    placing.Play();
    return true;
}

// The marble is looked up again in both steps, since the board can change before the first and
// between the two. If no marble is left by then, this bonus is not created.
void PreBoosters::PlaceBonus(platform::Sequence& placing, double time, M3Element& marble, M3ElementKind kind) {
    placing.Insert(time, [this, chosen = &marble] {
        rooms.soundManager.PlaySound("Bonus created"_sound);
        if (M3Element* replaced = StillThere(chosen)) rooms.visualizer.ShowPreboosterSpawnEffect(*replaced);
    });
    placing.Insert(time + BonusAfterSpark, [this, chosen = &marble, kind] {
        M3Element* replaced = StillThere(chosen);
        if (!replaced) return;
        rooms.bonusCreation.CreateBonus(*replaced, kind, true, false);
        rooms.mainFlow.StartMainFlow();
    });
}

// The chosen marble or, when a match has taken it since, another one.
M3Element* PreBoosters::StillThere(M3Element* chosen) const {
    // The chosen pointer is only compared with the current marbles, not followed, as its piece may
    // be gone.
    const std::vector<M3Element*> marbles = rooms.fireflies.GatherFirefliesTargets();
    if (marbles.empty()) return nullptr;
    return Contains(marbles, chosen) ? chosen : marbles.front();
}

void PreBoosters::SetInput(bool enabled) {
    platform::LogInfo("{}", enabled ? "Enable input" : "Disable input");
    rooms.input.ChangeInputPanelState(enabled);
}

void PreBoosters::ShowDoubleKite() {
    rooms.soundManager.PlaySound("Bonus rocket fly old"_sound);
    rooms.soundManager.PlaySound("Bonus rocket fly"_sound, {.delay = 1});
    rooms.visualizer.CreateEffectNamed("DoubleKiteEffect"_template, {});
}

void PreBoosters::OnPreboosterUsed(PreBoosterType type) {
    // Both facts are read before the streak status is cleared below. A bonus given for a win
    // streak is left out of the report, unless its tutorial is running; then it is reported as
    // free.
    const bool isGiven = rooms.progress.IsHaveWinStreak(type), isTaught = rooms.tutorials.IsPreBoosterTutorial(type);
    if (isGiven) rooms.progress.SetWinStreakBonusStatus(type, false);
    if (isTaught || !isGiven) rooms.boosters.ReportUse(GrantOf(type).reportedAs, isTaught, true);
}

void PreBoosters::Reset(bool fullReset) {
    // A partial reset keeps the counts, so bonuses still waiting for marbles are not lost.
    if (!fullReset) return;
    for (const Granted& grant : Grants()) this->*grant.count = 0;
    isDoubleKiteShowed = false;
}

}  // namespace engine
