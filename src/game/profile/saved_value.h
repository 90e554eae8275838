#pragma once

#include <concepts>
#include <string>
#include <type_traits>
#include <utility>

#include "game/profile/profile_store.h"

namespace game {

// A member of the profile under the name that the game knows it by. Calling it reads the member, assigning stores it
// and saves the profile:
//     UserData::WinStreakLevel = UserData::WinStreakLevel() + 1;
// One that may be asked for early reads as in a new record until the profile is loaded, and drops what is assigned.
template <auto record, auto member, bool isAskedEarly = false>
class SavedValue {
    using Stored = std::remove_cvref_t<decltype(UserProgressModel().*record.*member)>;

public:
    using Value = std::conditional_t<std::same_as<Stored, Text>, std::string, Stored>;  // an absent text reads as empty

    Value operator()() const {
        if (isAskedEarly && !LoadedProfile()) return Value();
        if constexpr (std::same_as<Stored, Text>)
            return (Profile().*record.*member).value_or("");
        else
            return Profile().*record.*member;
    }
    void operator=(Stored value) const {
        if (isAskedEarly && !LoadedProfile()) return;
        Profile().*record.*member = std::move(value);
        SaveProfile();
    }
};

// The same for what is read and stored in a way of its own.
template <auto read, auto store>
class Property {
public:
    auto operator()() const { return read(); }
    template <typename Value>
    void operator=(Value&& value) const {
        store(std::forward<Value>(value));
    }
};

}  // namespace game
