#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <variant>

#include "platform/object.h"

namespace views {

class View;

// What goes with a call: nothing, or a value from the layout, a widget or code.
using Value = std::variant<std::monostate, bool, double, std::string>;

// What buttons and clips can call by name. Its deed takes nothing or one value: a bool, a number or a text.
class Operation {
public:
    template <typename Deed>
    Operation(View& view, std::string_view itsName, Deed itsDeed);
    Operation(const Operation&) = delete;

    bool Accepts(const Value& value) const { return kind == 0 || kind == value.index(); }
    void Run(const Value& value = {}) const;  // throws when it needs another kind of value

    // What a name means for an object, if anything: the operation of the nearest view that has it, from the object
    // upwards or, with a class in front as in RoomManager.PlayMainLevel, that of the one object of that class.
    static const Operation* Find(const platform::Object& from, std::string_view calledName);
    static void Call(const platform::Object& from, std::string_view calledName, const Value& value = {});

private:
    friend class View;
    void Join(View& view);

    std::string_view name;
    std::size_t kind = 0;  // of the value that it needs
    std::function<void(const Value&)> deed;
    const Operation* next = nullptr;  // of its view
};

// ---- What follows is how it is done.

template <typename Deed>
struct TakenBy;
template <typename Result, typename Taken>
struct TakenBy<std::function<Result(Taken)>> {
    using Type = std::remove_cvref_t<Taken>;
};

template <typename Deed>
Operation::Operation(View& view, std::string_view itsName, Deed itsDeed) : name(itsName) {
    if constexpr (std::invocable<Deed>) {
        deed = [itsDeed](const Value&) { itsDeed(); };
    } else {
        using Taken = typename TakenBy<decltype(std::function(itsDeed))>::Type;
        constexpr bool IsNumber = std::is_arithmetic_v<Taken> && !std::same_as<Taken, bool>;
        using Kept = std::conditional_t<IsNumber, double, Taken>;
        kind = Value(Kept()).index();
        deed = [itsDeed](const Value& value) { itsDeed(static_cast<Taken>(std::get<Kept>(value))); };
    }
    Join(view);
}

}  // namespace views
