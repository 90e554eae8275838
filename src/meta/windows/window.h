#pragma once

#include <functional>
#include <optional>
#include <string_view>
#include <type_traits>
#include <utility>

#include "platform/pool.h"
#include "views/asked_view.h"

namespace meta {

using platform::Object;
using platform::Spawned;

using Callback = std::function<void()>;

// What goes on after a window that was cancelled; some windows call it whenever they close. When the window can't be
// opened, this is called at once.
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
    explicit AnyWindow(const WindowPlan& itsPlan);
    AnyWindow(const AnyWindow&) = delete;

    Object* Current() const { return current ? &*current : nullptr; }  // the one opened last, until gone or forgotten
    bool IsBuilt() const { return asked.IsBuilt(); }
    void Forget() { current = {}; }
    void Hide();                                  // closes it in its own way, and forgets it
    void Call(std::string_view operation) const;  // what its layout may call; nothing while it is closed

protected:
    ~AnyWindow();
    Spawned<> Spawn(Object* parent);  // none, and a line in the log, when there is no such window

    WindowPlan plan;
    views::AskedView asked;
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

    explicit Window(const WindowPlan& itsPlan, Preparation beforeItOpens = nullptr)
        : AnyWindow(itsPlan), prepare(beforeItOpens) {}

    template <typename View, typename Start>
    void Is(Start how) {
        asked.Is<View>();
        start = [how](Object& window, Given... given) {
            std::invoke(how, *window.FindBelow<View>(true), std::forward<Given>(given)...);
        };
        if constexpr (requires(View & view) { view.Hide(); })
            hide = [](Object& window) { window.FindBelow<View>(true)->Hide(); };
    }

    Spawned<> operator()(Given... given) { return OpenIn(nullptr, std::forward<Given>(given)...); }
    Spawned<> OpenIn(Object* parent, Given... given) {  // none is the layer of its plan
        if (prepare) prepare(given...);
        if (const Spawned<> window = Spawn(parent)) {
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
