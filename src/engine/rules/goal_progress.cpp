/*
 * Counts what is destroyed towards the goals of the tier and towards quests, and sends the
 * pictures that fly to the goals. A destroyed piece enters through RunFlyingTaskObject, which
 * finds its goals, lets Advance raise them at once and puts the flight into the main flow for
 * later, so the counts run ahead of what is seen. Advance reports to FinalBlow when a goal is
 * finished. IsElementForTask answers the reverse question, whether a piece would help a given
 * goal. Quests are counted apart and outlive a reset that is not full.
 */
#include "engine/rules/goal_progress.h"

#include <algorithm>
#include <array>
#include <stdexcept>

#include <fmt/core.h>

#include "engine/board/board.h"
#include "engine/board/flow_graph.h"
#include "engine/board/m3_data_helper.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/model/piece_traits.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/bonuses/final_blow.h"
#include "engine/rules/coins.h"
#include "engine/rules/destruction.h"
#include "engine/rules/pieces/mist.h"
#include "engine/rules/pieces/molds.h"
#include "engine/rules/player_hints.h"
#include "engine/rules/rule_rooms.h"
#include "platform/log.h"

namespace engine {
namespace {

struct MarbleGoal {
    M3TaskKind task;
    FlyingObjectKind picture;
};
// The order here is the order in which GetTaskColors lists the colors. The color of a goal is not
// in this table but in its M3Task.
constexpr std::array MarbleGoals{
    MarbleGoal{M3TaskKind::MarbleOne, FlyingObjectKind::MarbleOne},
    MarbleGoal{M3TaskKind::MarbleTwo, FlyingObjectKind::MarbleTwo},
    MarbleGoal{M3TaskKind::MarbleThree, FlyingObjectKind::MarbleThree},
};

// Damage that takes a piece away before it could be seen flying.
bool HidesFlight(M3DamageType reason) {
    return reason == M3DamageType::ShovelThrow || reason == M3DamageType::UFO || reason == M3DamageType::BonusCombo;
}

}  // namespace

const M3Task* GoalProgress::Find(M3TaskKind kind) const {
    const auto found = std::ranges::find(Tasks, kind, &std::pair<M3TaskKind, M3Task>::first);
    return found == Tasks.end() ? nullptr : &found->second;
}

void GoalProgress::AddTask(M3TaskKind kind, int target, M3Color color, int progress) {
    if (Find(kind)) {
        platform::LogWarning("The tier has two goals of kind {}; the first one counts.", NameOf(kind));
        return;
    }
    const M3Task task{.curProgress = progress, .targetProgress = target, .color = color};
    // Tested before the goal is added, so a kind that throws, such as Crown, Coin or KeysBunch,
    // leaves Tasks as it was.
    IsElementForTask(M3Element(), false, kind, &task);  // throws for a kind that it doesn't know: now, not in a move
    Tasks.emplace_back(kind, task);
}

void GoalProgress::SetColored(M3TaskKind kind) {
    if (M3Task* task = OwnTask(kind)) task->isColored = true;
}

void GoalProgress::TakeActiveQuests() {
    // Quests already held are kept with their counts, so a later call does not start them at zero
    // again.
    if (!rooms.manager.IsGame() || !Quests.empty()) return;
    Quests = rooms.manager.GetActiveQuests();
    for (Quest& quest : Quests) quest.currentCount = 0;
}

// The tier must have this goal; the caller looks it up first. The mist goes as soon as this one
// goal is finished, while FinalBlow tests the others itself before it records a win.
void GoalProgress::Advance(M3TaskKind kind, platform::Vector2 boardPoint, double delay, double winDelay, bool willFly) {
    M3Task& task = *OwnTask(kind);
    task.AddCurProgress(1);
    rooms.hints.OnGoalAdvanced();
    if (!task.IsFinished()) return;
    rooms.mist.HideMist(delay);
    rooms.finalBlow.RecordWinTimingIfNeeded(boardPoint, winDelay, willFly);
}

// A null task lets the picture fly without counting for a goal. Otherwise task must be the goal
// that Find gives for taskKind, because it is read again after Advance has changed it.
void GoalProgress::RunFlyingTaskObject(bool isHidden, FlyingObjectKind kind, M3TaskKind taskKind, platform::Vector2 pos,
                                       const M3Task* task, double delay, double slowMoDelay) {
    M3FlyingUIObject object;
    object.isHidden = isHidden;
    object.kind = kind;
    object.taskKind = taskKind;
    object.pos = pos;
    bool leavesCheckmark = false;
    if (task) {
        Advance(taskKind, rooms.match3ContainerOffset.ToLocal(pos), delay, slowMoDelay, true);
        object.task = *task;
        object.allGoalsFinished = CheckAllTaskFinished();
        object.needCheckmarkWindow = task->IsFinished() && object.allGoalsFinished;
        // A finished goal leaves a checkmark while others that the win needs are open. If it was
        // the last of them, the checkmark window is asked for instead.
        leavesCheckmark = task->IsFinished() && !object.allGoalsFinished;
    }
    if (leavesCheckmark) {
        M3FlyingUIObject checkmark = object;
        checkmark.kind = FlyingObjectKind::Checkmark;
        checkmark.isFinished = true;
        const auto show = [this, checkmark] { rooms.ui.ShowFlyingObject(checkmark, nullptr); };
        delay > 0 ? rooms.mainFlow.InsertCallback(delay, show) : show();
    }
    // A flight without a checkmark is put in ahead of its delay by this lead: a delay of 1 with a
    // lead of 0.2 gives 0.8. A delay shorter than the lead would give a time below zero, so the
    // object is shown at once.
    const double lead = rooms.visualizer.timings.DamageTime;
    if (delay <= 0 || delay < lead) return rooms.ui.ShowFlyingObject(object, nullptr);
    if (!leavesCheckmark)
        rooms.mainFlow.InsertCallback(delay - lead, [this, object] { rooms.ui.ShowFlyingObject(object, nullptr); });
}

void GoalProgress::RunFlyingTaskObject(M3TaskKind taskKind, platform::Vector2 pos, double delay, double slowMoDelay,
                                       bool isHidden) {
    const M3Task* task = Find(taskKind);
    // A goal that is already finished gets no more flights and no more progress.
    if (!task || task->IsFinished()) return;
    const FlyingObjectKind picture = ToFlyingObjectKind(taskKind);
    RunFlyingTaskObject(isHidden || IsAlwaysHidden(picture), picture, taskKind, pos, task, delay, slowMoDelay);
}

void GoalProgress::RunFlyingTaskObject(M3Element& element, M3DamageType reason, Position at, double delay) {
    platform::Vector2 boardPoint =
        rooms.board.GenerateM3Position(at) + platform::Vector2{0, rooms.visualizer.GetDestroyOffset(element.kind)};
    if (element.kind == M3ElementKind::MatchAroundWhole)
        boardPoint = boardPoint + rooms.visualizer.GetFlyingObjectOffset(element);
    const platform::Vector2 pos = rooms.board.ToWorld(boardPoint);
    const double slowMoDelay = delay + rooms.ui.M3ObjectFlyDuration;
    const bool isHidden = HidesFlight(reason);
    if (element.kind == M3ElementKind::Marble) {
        if (element.color == M3Color::Coin) rooms.coins.TakeMarble();  // before a goal may win the level
        for (const auto& [kind, picture] : MarbleGoals) {
            const M3Task* task = Find(kind);
            if (task && !task->IsFinished() && task->color == element.color)
                RunFlyingTaskObject(isHidden, picture, kind, pos, task, delay, slowMoDelay);
        }
        if (element.color == M3Color::Coin) rooms.coins.GivePlayerCoinAt(boardPoint, delay, 1, !isHidden);
        return;
    }
    if (element.kind == M3ElementKind::GoldGround) {
        RunFlyingTaskObject(M3TaskKind::Gold, pos, delay, slowMoDelay, isHidden);
        return RunFlyingTaskObject(M3TaskKind::Ground, pos, delay, slowMoDelay, isHidden);
    }
    if (element.kind == M3ElementKind::MatchAroundWhole) delay += rooms.visualizer.GetFlyingObjectDelay(element);
    RunFlyingTaskObject(ToTaskKind(element.kind), pos, delay, slowMoDelay, isHidden);
}

// One piece can raise several counts: gold ground raises Gold and Ground, and also Blocker if its
// role is Hurdle or Obstacle. A marble raises just one, Coins for a coin and otherwise Marble with
// its color.
void GoalProgress::IncreaseQuestCount(const M3Element& element) {
    const auto count = [this](QuestKind kind, M3Color color = M3Color::None) {
        IncreaseQuestCountByKind(kind, color, 1);
    };
    if (element.kind == M3ElementKind::Marble)
        return element.color == M3Color::Coin ? count(QuestKind::Coins) : count(QuestKind::Marble, element.color);
    if (element.kind == M3ElementKind::GoldGround) {
        count(QuestKind::Gold);
        count(QuestKind::Ground);
    } else if (const QuestKind own = ToQuestKind(element.kind); own != QuestKind::None) {
        count(own);
    }
    const PieceTraits::Role role = TraitsOf(element.kind).role;
    if (role == PieceTraits::Hurdle || role == PieceTraits::Obstacle) count(QuestKind::Blocker);
    if (M3DataHelper::ElemKindIsExplosiveBonus(element.kind)) count(QuestKind::BonusBlow);
}

void GoalProgress::IncreaseQuestCountByKind(QuestKind kind, M3Color color, int count) {
    for (Quest& quest : Quests) {
        // Kind and color must both be equal, so a quest without a color is not raised by a colored
        // marble. The first match takes the whole count.
        if (quest.kind != kind || quest.color != color) continue;
        quest.currentCount += count;
        return;
    }
}

bool GoalProgress::CheckAllTaskFinished() const {
    // Goals that are not needed for the win are passed over; with no goals at all the answer is
    // true.
    return std::ranges::all_of(Tasks,
                               [](const auto& goal) { return !goal.second.needForWin || goal.second.IsFinished(); });
}

bool GoalProgress::CheckOnlyOneTaskIsunfinished(M3TaskKind kind) const {
    return std::ranges::all_of(Tasks,
                               [kind](const auto& goal) { return goal.first == kind || goal.second.IsFinished(); });
}

void GoalProgress::UpdateAllTasks() {
    for (const auto& [kind, task] : Tasks) rooms.ui.UpdateTask(kind, task);
}

// Adds up what is missing, not the goals: 7 of 10 and 2 of 5 give 3 + 3 = 6.
int GoalProgress::GetTasksCount() const {
    int missing = 0;
    for (const auto& [kind, task] : Tasks)
        if (!task.IsFinished()) missing += task.targetProgress - task.curProgress;
    return missing;
}

std::vector<M3Color> GoalProgress::GetTaskColors() const {
    std::vector<M3Color> colors;
    for (const auto& marble : MarbleGoals)
        for (const auto& [kind, task] : Tasks)
            if (kind == marble.task && !task.IsFinished()) colors.push_back(task.color);
    return colors;
}

void GoalProgress::RaiseTarget(M3TaskKind kind, int count, double delay) {
    M3Task* task = OwnTask(kind);
    if (!task || task->IsFinished() || count <= 0) return;
    task->targetProgress += count;
    // The target is raised at once but shown after the delay, from a copy: raises from 10 to 12
    // and then to 15 show 12 and 15, each at its own time.
    rooms.mainFlow.InsertCallback(delay, [this, kind, shown = *task] { rooms.ui.UpdateTask(kind, shown); });
}

void GoalProgress::LowerTarget(M3TaskKind kind, int count) {
    M3Task* task = OwnTask(kind);
    if (!task || task->IsFinished() || count <= 0) return;
    task->targetProgress -= count;
    rooms.ui.UpdateTask(kind, *task);
    // Lowering can finish a goal without a piece being destroyed: 7 of 10 lowered by 3 is 7 of 7.
    // So the win is tested here too, with no flight to take off.
    rooms.finalBlow.RecordWinTimingIfNeeded({}, rooms.mainFlow.Elapsed(), false);
}

// AddTask calls this with a default-built element to test the kind, so each case must cope with
// one, and a kind that has no answer must throw.
bool GoalProgress::IsElementForTask(const M3Element& element, bool hasHoney, M3TaskKind kind,
                                    const M3Task* task) const {
    const M3CellBlocker* cover = rooms.board.GetCellBlockerAt(element.GetPosition());
    switch (kind) {
        case M3TaskKind::None:
        case M3TaskKind::FooDummy:
        case M3TaskKind::TetrisS:
        case M3TaskKind::TetrisT:
        case M3TaskKind::TetrisSquare:
        case M3TaskKind::TetrisG:
        case M3TaskKind::TetrisLine:
        case M3TaskKind::PseudoMarble:
            return false;
        case M3TaskKind::MarbleOne:
        case M3TaskKind::MarbleTwo:
        case M3TaskKind::MarbleThree:
            return task && element.color == task->color;
        case M3TaskKind::Snow:
        case M3TaskKind::Topaz:
            // It is the cell blocker over the piece that counts, not the piece itself, except for
            // roll wallpaper, which counts for either goal.
            return element.kind == M3ElementKind::RollWallpaper ||
                   (cover && cover->lives >= 1 && ToTaskKind(cover->cellBlockerKind) == kind);
        case M3TaskKind::Souvenir:
            return IsElementForSouvenirTask(element);
        case M3TaskKind::Honey:
            return !cover && (hasHoney || !Destruction::IsElementDamagingCellBlocker(element));
        case M3TaskKind::Hearts:
            return element.kind == M3ElementKind::Heart || element.kind == M3ElementKind::HeartPair;
        case M3TaskKind::Cupcake:
        case M3TaskKind::MatchRound:
        case M3TaskKind::MatchAroundWhole:
        case M3TaskKind::BonusMatchAround:
            return element.kind == ToElementKind(kind, true) && element.lives > 0;
        case M3TaskKind::Mold:
            return IsElementForAnyMold(element);
        case M3TaskKind::Ice:
            return element.kind == M3ElementKind::IceCube || IsInIce(element);
        case M3TaskKind::Vine:
            return IsBlockedByVine(&element);
        case M3TaskKind::Crown:
        case M3TaskKind::Coin:
        case M3TaskKind::KeysBunch:
            throw std::logic_error(fmt::format("Not defined element check for task {}", NameOf(kind)));
        default:
            return element.kind == ToElementKind(kind, true);
    }
}

// A souvenir counts while a blocker holds it. Any other piece counts when a souvenir stands on a
// cell that feeds its own, since clearing the piece makes room for the souvenir to fall.
bool GoalProgress::IsElementForSouvenirTask(const M3Element& target) const {
    if (target.kind == M3ElementKind::Souvenir && target.blocker) return true;
    const FlowConfig* flow = rooms.flow.FlowInto(target.GetPosition());
    return flow && std::ranges::any_of(flow->FallFrom, [this](const M3Cell* feeder) {
               const M3Element* above = rooms.board.GetElementAt(feeder->GetPosition());
               return above && above->kind == M3ElementKind::Souvenir;
           });
}

bool GoalProgress::IsElementForAnyMold(const M3Element& target) const {
    // The piece itself decides which mold it feeds, and its blocker only if the piece feeds none.
    // None matches no mold, yet the search still runs, because a mold for souvenirs goes by the
    // souvenir rule instead.
    M3MoldKind fed = ToMoldKind(target.kind, target.color);
    if (fed == M3MoldKind::None && target.blocker) fed = ToMoldKind(target.blocker->elemBlockerKind);
    return std::ranges::any_of(rooms.molds.CounterMolds(), [&](const M3MoldElem* mold) {
        if (mold->targetKind == M3MoldKind::Souvenir) return IsElementForSouvenirTask(target);
        return fed != M3MoldKind::None && mold->targetKind == fed;
    });
}

void GoalProgress::Reset(bool fullReset) {
    Tasks.clear();
    if (fullReset) Quests.clear();
}

}  // namespace engine
