#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

namespace meta {

// What developers may do in a level, by group. Each menu asks anew whoever has something to offer.
class CheatMenu {
public:
    using Callback = std::function<void()>;
    using TextCallback = std::function<void(const std::string& typed)>;
    using NameGetter = std::function<std::optional<std::string>()>;  // asked anew in every step

    struct Action {
        NameGetter nameGetter;
        TextCallback callback;
        bool hasInput = false;  // there is a field beside it

        std::string Caption() const;
    };

    class CheatMenuGroup {
    public:
        CheatMenuGroup(std::string_view itsName, Callback close) : name(itsName), closeCallback(std::move(close)) {}

        // They close the menu before they do anything, the toggles excepted.
        void AddAction(std::string caption, Callback callback);
        void AddAction(NameGetter nameGetter, Callback callback);
        void AddToggleAction(NameGetter nameGetter, Callback callback);
        void AddInputAction(std::string caption, TextCallback callback);

        // The functions above are made of these two, which leave the name to the caller.
        Action& AddButton(Callback callback, bool closeOnClick);
        Action& AddInputButton(TextCallback callback, bool closeOnClick);

        const std::string& Name() const { return name; }
        const std::deque<Action>& Actions() const { return actions; }

    private:
        std::string name;
        Callback closeCallback;
        std::deque<Action> actions;
    };

    explicit CheatMenu(Callback itsClosing = [] {});  // closes its window
    CheatMenu(const CheatMenu&) = delete;
    CheatMenu& operator=(const CheatMenu&) = delete;

    // The one of that name, however it is capitalised, unless there shall be another.
    CheatMenuGroup& AddGroup(std::string_view name, bool createNewAnyway = false);
    void AddAction(std::string caption, Callback callback);  // in the group "Ungrouped"
    void Close() const { closing(); }
    const std::deque<CheatMenuGroup>& Groups() const { return groups; }

private:
    Callback closing;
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
