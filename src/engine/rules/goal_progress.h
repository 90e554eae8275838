#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/board/m3_damage.h"
#include "engine/board/room.h"
#include "engine/model/goals.h"
#include "engine/ports/m3_flying_ui_object.h"

namespace engine {

struct RuleRooms;

// The goals of the tier and the player's quests: what advances them, and the flights that show it.
class GoalProgress : public Room {
public:
    explicit GoalProgress(RuleRooms& allRooms) : rooms(allRooms) {}

    // Flies an object from a place in the world to where it counts. Its goal, if any, advances by one.
    void RunFlyingTaskObject(bool isHidden, FlyingObjectKind kind, M3TaskKind taskKind, platform::Vector2 pos,
                             const M3Task* task, double delay, double slowMoDelay);
    void RunFlyingTaskObject(M3TaskKind taskKind, platform::Vector2 pos, double delay, double slowMoDelay,
                             bool isHidden);
    void RunFlyingTaskObject(M3Element& element, M3DamageType reason, Position at, double delay);
    // One unit more. A goal that this completes clears the mist, and perhaps wins the tier.
    void Advance(M3TaskKind kind, platform::Vector2 boardPoint, double delay, double winDelay, bool willFly);

    void IncreaseQuestCount(const M3Element& element);
    void IncreaseQuestCountByKind(QuestKind kind, M3Color color, int count);

    void AddTask(M3TaskKind kind, int target, M3Color color = M3Color::None, int progress = 0);
    void SetColored(M3TaskKind kind);  // some of its pieces have a destroyColor
    void TakeActiveQuests();
    const std::vector<std::pair<M3TaskKind, M3Task>>& GetTasks() const { return Tasks; }  // in the order of adding
    const std::vector<Quest>& GetQuests() const { return Quests; }
    const M3Task* Find(M3TaskKind kind) const;  // none when the tier has no such goal
    bool CheckAllTaskFinished() const;
    bool CheckOnlyOneTaskIsunfinished(M3TaskKind kind) const;
    void UpdateAllTasks();
    int GetTasksCount() const;  // units still missing
    std::vector<M3Color> GetTaskColors() const;
    void RaiseTarget(M3TaskKind kind, int count, double delay);  // of an unfinished goal, when bushes or vines grow
    void LowerTarget(M3TaskKind kind, int count);                // by what can't be done any more

    bool IsElementForTask(const M3Element& element, bool hasHoney, M3TaskKind kind, const M3Task* task) const;
    void Reset(bool fullReset) override;

private:
    M3Task* OwnTask(M3TaskKind kind) { return const_cast<M3Task*>(Find(kind)); }
    bool IsElementForSouvenirTask(const M3Element& target) const;
    bool IsElementForAnyMold(const M3Element& target) const;

    RuleRooms& rooms;
    std::vector<std::pair<M3TaskKind, M3Task>> Tasks;
    std::vector<Quest> Quests;
};

}  // namespace engine
