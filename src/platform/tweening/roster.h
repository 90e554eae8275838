#pragma once

#include <vector>

#include "platform/tweening/tween_node.h"

namespace platform {

// Nodes in the order in which they came. They may come and go while the roster is walked.
class Roster {
public:
    void Add(TweenNode& node) {
        node.seat = seats.size();
        seats.push_back(&node);
    }

    void Remove(TweenNode& node) {
        seats[node.seat] = nullptr;
        ++gaps;
        for (; !seats.empty() && !seats.back(); --gaps) seats.pop_back();
        if (walks == 0 && gaps > seats.size() / 2) CloseGaps();
    }

    template <typename Visit>
    void ForEach(Visit&& visit) {
        ++walks;
        for (std::size_t i = 0; i < seats.size(); ++i)
            if (seats[i]) visit(*seats[i]);
        --walks;
    }

    void Clear() {
        seats.clear();
        gaps = 0;
        walks = 0;
    }

private:
    void CloseGaps() {
        std::erase(seats, nullptr);
        for (std::size_t i = 0; i < seats.size(); ++i) seats[i]->seat = i;
        gaps = 0;
    }

    std::vector<TweenNode*> seats;
    std::size_t gaps = 0;
    int walks = 0;
};

}  // namespace platform
