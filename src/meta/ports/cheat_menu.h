#pragma once

#include <deque>
#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace meta {

// What developers may do in a level, by group. Each menu asks anew whoever has something to offer.
class CheatMenu {
public:
    struct Action {
        std::string caption;
        std::function<void()> callback;
    };

    class CheatMenuGroup {
    public:
        explicit CheatMenuGroup(std::string_view itsName) : name(itsName) {}
        void AddAction(std::string caption, std::function<void()> callback) {
            actions.push_back({std::move(caption), std::move(callback)});
        }
        const std::string& Name() const { return name; }
        const std::vector<Action>& Actions() const { return actions; }

    private:
        std::string name;
        std::vector<Action> actions;
    };

    CheatMenu();

    // The one of that name, however it is capitalised, unless there shall be another.
    CheatMenuGroup& AddGroup(std::string_view name, bool createNewAnyway = false);
    const std::deque<CheatMenuGroup>& Groups() const { return groups; }

private:
    std::deque<CheatMenuGroup> groups;
};

// A component that has something to offer, as long as its object is active.
class ICheatMenuOptionProvider {
public:
    virtual void AddCheatsMenuOptions(CheatMenu& menu) = 0;

protected:
    ~ICheatMenuOptionProvider() = default;
};

}  // namespace meta
