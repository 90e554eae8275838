/*
 * Keeps the plans of a sequence in two heaps: those ahead, by time, and those due at the current
 * moment, in the order in which they have to run. Next refills due from ahead when it is empty. A
 * plan isn't searched for when it no longer holds; its number then differs from its item's run,
 * and it is dropped on reaching the front.
 */
#include "platform/tweening/timeline.h"

#include <algorithm>

namespace platform {
namespace {

bool IsLater(const Plan& a, const Plan& b) { return a.time > b.time; }
// Ends come before starts, so an item that ends at 2 is finished before another begins at 2. The
// standard heaps keep the greatest in front, hence the reversed comparisons.
bool RunsAfter(const Plan& a, const Plan& b) { return a.isEnd != b.isEnd ? b.isEnd : a.order > b.order; }
bool IsVoid(const Plan& plan) { return plan.item->run != plan.run; }

template <typename Order>
void Push(std::vector<Plan>& heap, const Plan& plan, Order order) {
    heap.push_back(plan);
    std::push_heap(heap.begin(), heap.end(), order);
}

template <typename Order>
Plan Pop(std::vector<Plan>& heap, Order order) {
    std::pop_heap(heap.begin(), heap.end(), order);
    const Plan plan = heap.back();
    heap.pop_back();
    return plan;
}

template <typename Order>
void DropVoid(std::vector<Plan>& heap, Order order) {
    while (!heap.empty() && IsVoid(heap.front())) Pop(heap, order);
}

}  // namespace

void Timeline::Add(const Plan& plan) {
    if (plan.time == Never) return;
    // Something earlier has come in, say at 3 while the plans for 5 are due, so those go back and
    // wait their turn.
    if (!due.empty() && plan.time < moment) {
        for (const Plan& later : due) Push(ahead, later, IsLater);
        due.clear();
    }
    if (!due.empty() && plan.time <= moment + SameTime)
        Push(due, plan, RunsAfter);
    else
        Push(ahead, plan, IsLater);
}

const Plan* Timeline::Next() {
    DropVoid(due, RunsAfter);
    if (due.empty()) Gather();
    return due.empty() ? nullptr : &due.front();
}

void Timeline::Gather() {
    DropVoid(ahead, IsLater);
    if (ahead.empty()) return;
    moment = ahead.front().time;
    while (!ahead.empty() && ahead.front().time <= moment + SameTime) {
        const Plan plan = Pop(ahead, IsLater);
        if (!IsVoid(plan)) Push(due, plan, RunsAfter);
    }
}

void Timeline::StartPass() {
    ahead.clear();
    due.clear();
    now = shown = 0;
    items.ForEach([this](TweenNode& item) {
        item.isRunning = item.isDone = false;
        if (item.at != Never) ahead.push_back({item.at, false, item.order, &item, item.run});
    });
    // The plans were put in unsorted, in the order of the items.
    std::make_heap(ahead.begin(), ahead.end(), IsLater);
}

void Timeline::AddRunning(TweenNode& item) { running.push_back({&item, ++item.starts}); }

void Timeline::Clear() {
    ahead.clear();
    due.clear();
    running.clear();
    items.Clear();
    length = now = shown = planned = moment = 0;
    insertions = 0;
    walks = 0;
}

}  // namespace platform
