#pragma once

#include <vector>

#include "platform/tweening/roster.h"

namespace platform {

// The next thing that an item of a sequence has to do. It is void once the item's run number has changed.
struct Plan {
    double time;
    bool isEnd;  // ends come first among things at the same time, then the order of insertion
    unsigned order;
    TweenNode* item;
    unsigned run;
};

// What a sequence holds: its items, their plans by time, and those that are running.
class Timeline {
public:
    Roster items;
    double length = 0;   // the end of the latest item or pause
    double now = 0;      // the playhead
    double shown = 0;    // the playhead when the running items were last shown
    double planned = 0;  // of a nested one: the time for which its parent calls it next
    unsigned insertions = 0;

    void Add(const Plan& plan);
    const Plan* Next();  // the plan stays until it is void; none when nothing is left
    void StartPass();    // plans the start of every item

    void AddRunning(TweenNode& item);
    template <typename Visit>
    void ForEachRunning(Visit&& visit) {  // in the order of their starts, until the visitor answers false
        ++walks;
        bool haveSomeEnded = false;
        for (std::size_t i = 0; i < running.size(); ++i) {
            if (!running[i].IsOn())
                haveSomeEnded = true;
            else if (!visit(*running[i].item))
                break;
        }
        if (--walks == 0 && haveSomeEnded) std::erase_if(running, [](const Running& one) { return !one.IsOn(); });
    }

    void Clear();

private:
    struct Running {
        TweenNode* item;
        unsigned start;
        bool IsOn() const { return item->starts == start && item->isRunning; }
    };

    void Gather();

    std::vector<Plan> ahead;  // a heap, the earliest on top
    std::vector<Plan> due;    // a heap of those at the next moment, the first to run on top
    double moment = 0;
    std::vector<Running> running;
    int walks = 0;
};

}  // namespace platform
