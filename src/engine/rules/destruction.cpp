#include "engine/rules/destruction.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/board/board.h"
#include "engine/board/m3_data_helper.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/board/match_strategy.h"
#include "engine/ports/board_config.h"
#include "engine/ports/camera_shaker_base.h"
#include "engine/ports/match_services_base.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/bushes.h"
#include "engine/rules/cell_damage.h"
#include "engine/rules/coins.h"
#include "engine/rules/damage.h"
#include "engine/rules/element_groups.h"
#include "engine/rules/final_blow.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/ice_bombs.h"
#include "engine/rules/molds.h"
#include "engine/rules/rockets.h"
#include "engine/rules/room_objects.h"
#include "engine/rules/selection.h"
#include "engine/rules/vines.h"
#include "engine/turn/level_life_cycle.h"
#include "engine/turn/m3_engine_line.h"
#include "engine/turn/player_hints.h"
#include "engine/turn/turn_machine.h"

namespace engine {
namespace {

constexpr int ElementsForAPraiseWord = 25;
constexpr int Evobombs2ThatTeach = 7;

constexpr std::array DamagableByNearby{
    M3ElementKind::Trash,
    M3ElementKind::Box,
    M3ElementKind::Granite,
    M3ElementKind::Ground,
    M3ElementKind::Bush,
    M3ElementKind::ImmortalBush,
    M3ElementKind::Fireworks,
    M3ElementKind::IceCube,
    M3ElementKind::GoldGround,
    M3ElementKind::HoneyPot,
    M3ElementKind::Heart,
    M3ElementKind::HeartPair,
    M3ElementKind::Cupcake,
    M3ElementKind::BoxWithBolts,
    M3ElementKind::MatchRound,
    M3ElementKind::MatchAroundWhole,
    M3ElementKind::MatchAroundWholeFiller,
    M3ElementKind::RollWallpaper,
    M3ElementKind::Clue,
    M3ElementKind::ClueBlocker,
    M3ElementKind::Shell,
    M3ElementKind::KeysBunch,
    M3ElementKind::Jar,
    M3ElementKind::Cake,
};

bool DamagesNearby(const M3Element& element) {
    return element.kind == M3ElementKind::Marble || element.kind == M3ElementKind::IceBomb;
}

// These are counted hit by hit, or when their whole group is gone.
bool IsCountedElsewhere(const M3Element& element) {
    return element.kind == M3ElementKind::Cupcake || element.kind == M3ElementKind::MatchAroundWhole ||
           element.kind == M3ElementKind::BonusMatchAround;
}

}  // namespace

bool Destruction::IsElementDamagableByNearby(const M3Element& element) {
    if (std::ranges::find(DamagableByNearby, element.kind) != DamagableByNearby.end()) return true;
    if (element.kind == M3ElementKind::JewelryBox && (element.lives == 1 || element.blocker)) return true;
    return element.blocker && !IsChained(&element) && !IsBlockedByVine(&element);
}

bool Destruction::IsElementDamagingCellBlocker(const M3Element& element) {
    return DamagesNearby(element) || M3DataHelper::ElemKindIsExplosiveBonus(element.kind);
}

void Destruction::Reset() {
    isAwesomeWordActive = false;
    elementsDestroyInTurn = 0;
    evobomb2DestroyedCount = 0;
}

void Destruction::DestroyByDamage(M3Element& element, M3Damage& entry, double damageDelay, int livesBefore) {
    const double delay = entry.delay;
    RemoveTutorialHints(element);
    if (CanDamageNearby(entry.type) && DamagesNearby(element)) DamageNearbyElementsAndWallsBy(element, delay);
    if (entry.type == M3DamageType::UFO || IsElementDamagingCellBlocker(element))
        engine.cellDamage.ProcessCellDamage(entry.cell, entry.createHoney, &element, entry.type, delay, damageDelay);
    if (M3DataHelper::ElemKindIsExplosiveBonus(element.kind)) FireBonus(element, entry, livesBefore);

    if (M3DataHelper::IsElementGroup(element.kind))
        engine.groups.DamageElementGroup(element, delay, damageDelay, entry.type);
    else
        LeaveBoard(element, entry.cell);
    if (element.kind == M3ElementKind::Bush) engine.bushes.OnDestroyed(element, delay);
    FreeCells(element, entry);
    if (element.kind == M3ElementKind::IceBomb) engine.iceBombs.Remove(element);
    if (element.kind == M3ElementKind::Marble && !entry.extraDamage.IsMerge)
        engine.visualizer.ShowBonusIcon(element, M3ElementKind::None, 0, true);
    engine.coins.GenerateCoinRewardForElementAtDelay(element, damageDelay);

    constexpr double AsleepBefore = 0.1;
    engine.mainFlow.InsertCallback(std::max(delay - AsleepBefore, TurnMachine::CalculationsDelay),
                                   [destroyed = &element] { destroyed->canWakeUp = false; });
    if (!IsCountedElsewhere(element)) OnElementDestroy(element, entry.type, entry.cell, damageDelay);
}

void Destruction::FireBonus(M3Element& bonus, M3Damage& entry, int livesBefore) {
    const auto seen = engine.visualizer.TryGetVisualPosition(bonus);
    const std::vector<M3Element*> selected = engine.selection.selectedElements;
    const BonusActivationResult fired = engine.Rule().DamageBonus(bonus, selected, entry.delay, entry.type);
    entry.extraDamage.AdditionalDuration += fired.activationDelay;
    if (fired.isSuperBonus) return;
    if (seen)
        engine.mainFlow.InsertCallback(entry.delay, [this, hit = &bonus, livesBefore, at = entry.cell, place = *seen,
                                                     impulse = Damage::CalcImpulse(entry.direction, entry.impulse)] {
            engine.visualizer.AnimateDamageForElement(*hit, livesBefore, at, place, impulse);
        });
    AnimateShake(entry.delay, ToShakeReason(bonus.kind));
}

void Destruction::RemoveTutorialHints(const M3Element& element) {
    if (!engine.level.IsMain()) return;
    const int tier = engine.level.tierIndex;
    const bool isBomb = M3DataHelper::KindIsEvoBomb(element.kind);
    const auto remove = [this](const char* key) { engine.tutorials.RemoveTutorialTweenForKey(key); };
    switch (engine.level.levelIndex) {
        case 0:
            if (element.color == M3Color::Marble2) remove("line");
            break;
        case 1:
            if (isBomb) remove("bombActivation");
            break;
        case 12:
            if (tier == 0 && isBomb && element.row == 6 && element.col == 3) remove("bombActivation");
            break;
        case 15:
            if (tier == 0 && isBomb && element.row == 3 && element.col <= 2) remove("line");
            if (tier == 1 && element.col == 7) remove("line");
            break;
        default:
            break;
    }
}

void Destruction::LeaveBoard(M3Element& element, Position at) {
    Board& board = engine.board;
    const Position own = element.GetPosition();
    if (IsMulticellKind(element.kind) && board.GetElementAt(own) == &element)
        board.SetElementAt(own, nullptr);
    else if (board.GetElementAt(at) == &element)
        board.SetElementAt(at, nullptr);
}

// The cells that a piece has covered wait for its end before new pieces come.
void Destruction::FreeCells(const M3Element& element, const M3Damage& entry) {
    Board& board = engine.board;
    if (!M3DataHelper::IsElementGroup(element.kind) && entry.type != M3DamageType::UFO)
        board.SetCellMinDelay(entry.cell, std::max(0.0, entry.extraDamage.AdditionalDuration + entry.delay +
                                                            engine.Timings().MatchCellDelay));
    const auto* large = dynamic_cast<const M3MulticellElement*>(&element);
    if (!large) return;
    for (const Position offset : large->Fillers) {
        board.SetElementAt(element.GetPosition() + offset, nullptr);
        board.SetCellMinDelay(element.GetPosition() + offset, std::max(0.0, entry.delay));
    }
}

void Destruction::OnElementDestroy(M3Element& element, M3DamageType reason, Position at, double delay) {
    if (++elementsDestroyInTurn >= ElementsForAPraiseWord && !isAwesomeWordActive && !engine.finalBlow._mustShowWin &&
        !engine.damage.damageFromCross) {
        elementsDestroyInTurn = 0;
        if (const M3Cell* touched = engine.board.lastTouchedCell) ShowAwesomeWord(0, touched->GetPosition());
    }
    engine.goals.RunFlyingTaskObject(element, reason, at, delay);
    engine.goals.IncreaseQuestCount(element);
    if (M3DataHelper::KindIsEvoBomb(element.kind))
        engine.damage._lastExplosionTiming = std::max(engine.damage._lastExplosionTiming, delay);
    if (engine.level.levelIndex == 1 && element.kind == M3ElementKind::EvoBomb2 &&
        ++evobomb2DestroyedCount >= Evobombs2ThatTeach) {
        engine.tutorials.HideHelpDialog();
        engine.ui.HideDialog("TopDialog");
    }
    if (element.kind == M3ElementKind::Marble) engine.rockets.FillRocketsToActivate(element, delay, reason);
    if (engine.molds.HaveMolds())
        if (const M3MoldKind fed = ToMoldKind(element.kind, element.color); fed != M3MoldKind::None)
            engine.molds.TrackMoldsOnDelay(fed, delay);
    if (element.kind == M3ElementKind::RollWallpaper) engine.cellDamage.SpreadWallpaperSnow(at, delay);
    if (element.isHaveRoomObject) {
        ++engine.roomObjects._roomObjectsCollected;
        engine.services.PlaySound("sfx_mini_element", 1);
    }
}

void Destruction::OnElementBlockerDestroy(M3Element& element, M3ElementBlocker& blocker, Position at, double delay) {
    const platform::Vector2 place = engine.board.WorldPosition(at);
    const double arrival = delay + engine.ui.M3ObjectFlyDuration;
    switch (blocker.elemBlockerKind) {
        case M3ElementBlockerKind::Ice:
            engine.goals.RunFlyingTaskObject(M3TaskKind::Ice, place, delay, arrival, true);
            engine.goals.IncreaseQuestCountByKind(QuestKind::Blocker, M3Color::None, 1);
            engine.goals.IncreaseQuestCountByKind(QuestKind::Ice, M3Color::None, 1);
            if (engine.molds.HaveMolds()) engine.molds.TrackMoldsOnDelay(M3MoldKind::Ice, delay);
            return;
        case M3ElementBlockerKind::Vine:
            engine.vines.OnDestroyed(element);
            engine.goals.RunFlyingTaskObject(M3TaskKind::Vine, place, delay, delay, true);
            engine.goals.IncreaseQuestCountByKind(QuestKind::Blocker, M3Color::None, 1);
            return;
        case M3ElementBlockerKind::Chain:
            engine.goals.IncreaseQuestCountByKind(QuestKind::Blocker, M3Color::None, 1);
            return;
        default:
            return;
    }
}

void Destruction::TakeBlockerAlong(M3Element& element, double delay) {
    if (element.blocker) OnElementBlockerDestroy(element, *element.blocker, element.GetPosition(), delay);
}

// Snow that is gone, honey that has come.
void Destruction::OnCellBlockerDestroy(M3CellBlocker& blocker, Position at, double delay) {
    M3FlyingUIObject object;
    object.isHidden = true;
    switch (blocker.cellBlockerKind) {
        case M3CellBlockerKind::Honey:
            object.kind = FlyingObjectKind::Honey;
            object.taskKind = M3TaskKind::Honey;
            engine.goals.IncreaseQuestCountByKind(QuestKind::Honey, M3Color::None, 1);
            break;
        case M3CellBlockerKind::Snow:
            object.kind = FlyingObjectKind::Snow;
            object.taskKind = M3TaskKind::Snow;
            engine.goals.IncreaseQuestCountByKind(QuestKind::Snow, M3Color::None, 1);
            break;
        default:
            return;
    }
    M3Task* task = engine.goals.Find(object.taskKind);
    if (!task) return;
    object.pos = engine.board.WorldPosition(at);
    engine.goals.Advance(*task, engine.board.GenerateM3Position(at), delay, delay, false);
    object.task = *task;
    if (task->IsFinished()) {
        object.allGoalsFinished = engine.goals.CheckAllTaskFinished();
        object.needCheckmarkWindow = object.allGoalsFinished;
        if (!object.allGoalsFinished) engine.ui.SetTaskCounterCompleted(object.taskKind);
    }
    const double lead = engine.visualizer.timings.DamageTime;
    engine.mainFlow.InsertCallback(delay < lead ? delay : delay - lead,
                                   [this, object] { engine.ui.ShowFlyingObject(object, nullptr); });
}

void Destruction::DamageNearbyElementsAndWallsBy(M3Element& element, double delay) {
    auto& targeted = engine.damage.curDamageElements;
    for (const Position side : {Position::Left, Position::Right, Position::Up, Position::Down}) {
        const Position at = element.GetPosition() + side;
        if (engine.board.GetWall(element.GetPosition(), side)) continue;
        engine.board.SetCellMinDelay(at, delay, true);
        M3Element* target = engine.board.GetElementAt(at);
        if (!target || !engine.Rule().CanDamageNearby(element, *target)) continue;
        const bool isPseudo = !IsElementDamagableByNearby(*target);
        if (isPseudo && target->kind != M3ElementKind::Pinata) continue;
        if (std::ranges::find(targeted, target) != targeted.end()) continue;
        targeted.push_back(target);
        engine.damage.AddDamageTo({.cell = at,
                                   .delay = delay,
                                   .type = isPseudo ? M3DamageType::NearbyInfluence : M3DamageType::NearbyDamage,
                                   .color = element.color});
    }
}

void Destruction::AnimateShake(double delay, ShakeReason reason) {
    if (reason == ShakeReason::None) return;
    engine.mainFlow.InsertCallback(delay, [this, reason] { engine.cameraShaker.Animate(reason); });
}

void Destruction::ShowAwesomeWord(double delay, Position at) {
    if (isAwesomeWordActive || engine.finalBlow._mustShowWin) return;
    isAwesomeWordActive = true;
    engine.visualizer.CreateAwesomeWordEffect(delay, at);
    constexpr double WordDuration = 1.12;
    platform::Sequence word = engine.mainFlow.NewSequenceBeside();
    word.Insert(delay + WordDuration, [this] { isAwesomeWordActive = false; });
    word.Play();
}

}  // namespace engine
