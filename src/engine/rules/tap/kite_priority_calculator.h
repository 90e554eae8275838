#pragma once

#include "engine/model/goals.h"
#include "engine/model/special_elements.h"

namespace engine {

struct RuleRooms;

// How much a piece is worth to a kite: by itself, by the goals that it serves, and by the molds, rockets, spawners
// and portals that wait for its end.
class KitePriorityCalculator {
public:
    explicit KitePriorityCalculator(RuleRooms& allRooms) : rooms(allRooms) {}

    int Calculate(const M3Element& element, bool hasHoney) const;  // 0: never a target

private:
    static int GetBasePriority(const M3Element& element);
    int GetTaskPriority(const M3Element& element, bool hasHoney) const;
    int GetMoldPriority(const M3Element& element, bool hasHoney) const;
    int GetPortalPriority(const M3Element& element) const;
    int GetRocketPriority(const M3Element& element) const;
    bool IsTaskCloseToComplete(const M3Element& element, M3TaskKind kind, const M3Task& task, bool hasHoney) const;

    RuleRooms& rooms;
};

}  // namespace engine
