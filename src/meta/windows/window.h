#pragma once

#include <functional>
#include <optional>
#include <string_view>
#include <type_traits>
#include <utility>

#include "platform/asked_names.h"
#include "platform/pool.h"

namespace meta {

using platform::Object;
using platform::Spawned;

using Callback = std::function<void()>;

// What goes on when a window closes without having done what it was opened for. As long as there is no such window, it
// goes on at once.
class OnCancel : public Callback {
public:
    using Callback::Callback;
};

struct WindowPlan {
    enum class Layer { Room, Level };

    std::string_view view;             // its template
    std::optional<double> beyond = 0;  // it fills its layer and so much more on every side; none: it has its own size
    Layer layer = Layer::Room;
};

// What all windows have in common, whatever they are given.
class AnyWindow {
public:
    explicit AnyWindow(WindowPlan itsPlan) : plan(std::move(itsPlan)) {}
    AnyWindow(const AnyWindow&) = delete;

    Object* Current() const { return current ? &*current : nullptr; }  // the one opened last, until it has gone
    void Forget() { current = {}; }
    void Hide();                                  // closes it in its own way, and forgets it
    void Call(std::string_view operation) const;  // what its layout may call; nothing while it is closed

protected:
    ~AnyWindow() = default;
    Spawned<> Spawn(Object* parent);
    Spawned<> Missing() const;  // notes it

    WindowPlan plan;
    Spawned<> current;
    std::function<void(Object&)> hide;
};

// One window that the game can open, with the types of what it is given. Who builds it says of which class it is and
// how it starts:
//     UIManager::CreateWeeklyBonusWindow.Is<WeeklyWindow>(&WeeklyWindow::Show);
template <typename... Given>
class Window : public AnyWindow {
public:
    using Preparation = void (*)(Given&...);

    explicit Window(WindowPlan itsPlan, Preparation beforeItOpens = nullptr)
        : AnyWindow(std::move(itsPlan)), prepare(beforeItOpens) {}

    template <typename View, typename Start>
    void Is(Start how) {
        platform::AskedName::All().push_back({platform::AskedName::Kind::Template, plan.view});
        start = [how](Object& window, Given... given) {
            std::invoke(how, *window.FindBelow<View>(true), std::forward<Given>(given)...);
        };
        if constexpr (requires(View & view) { view.Hide(); })
            hide = [](Object& window) { window.FindBelow<View>(true)->Hide(); };
    }

    bool IsBuilt() const { return static_cast<bool>(start); }

    Spawned<> operator()(Given... given) { return OpenIn(nullptr, std::forward<Given>(given)...); }
    Spawned<> OpenIn(Object* parent, Given... given) {  // none is the layer of its plan
        if (prepare) prepare(given...);
        if (const Spawned<> window = start ? Spawn(parent) : Missing()) {
            start(*window, std::forward<Given>(given)...);
            return window;
        }
        (GoOn(given), ...);
        return {};
    }

    Spawned<> OpenOrReuse(Given... given) {  // the one that is open starts anew
        if (!current) return OpenIn(nullptr, std::forward<Given>(given)...);
        start(*current, std::forward<Given>(given)...);
        return current;
    }

private:
    template <typename T>
    static void GoOn(const T& given) {
        if constexpr (std::is_same_v<T, OnCancel>)
            if (given) given();
    }

    Preparation prepare;
    std::function<void(Object&, Given...)> start;
};

}  // namespace meta
