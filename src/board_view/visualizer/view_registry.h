#pragma once

#include <map>
#include <vector>

#include "platform/pool.h"

namespace board_view {

// The live views of the board's things, found by the thing and walked in the order in which the things were made.
template <typename Thing, typename View>
class ViewRegistry {
public:
    View* Find(const Thing& thing) const {
        const auto found = views.find(thing.number);
        return found == views.end() ? nullptr : found->second.Get();
    }
    platform::Spawned<View> Held(const Thing& thing) const {
        const auto found = views.find(thing.number);
        return found == views.end() ? platform::Spawned<View>() : found->second;
    }
    void Set(const Thing& thing, platform::Spawned<View> view) { views[thing.number] = view; }
    platform::Spawned<View> Take(const Thing& thing) {
        const platform::Spawned<View> held = Held(thing);
        views.erase(thing.number);
        return held;
    }
    void Forget(const View& view) {  // whatever it stands for
        std::erase_if(views, [&](const auto& entry) { return entry.second.Get() == &view; });
    }
    void Clear() { views.clear(); }
    std::vector<View*> All() const {
        std::vector<View*> all;
        for (const auto& [number, view] : views)
            if (view) all.push_back(view.Get());
        return all;
    }

private:
    std::map<int, platform::Spawned<View>> views;
};

}  // namespace board_view
