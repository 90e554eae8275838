#pragma once

#include <concepts>
#include <string>
#include <tuple>
#include <type_traits>
#include <utility>

#include "game/profile/profile.h"

namespace game {

// Where a record of this class stands in the profile.
template <typename Record>
constexpr Record UserProgressModel::*PlaceInProfile = std::get<Record UserProgressModel::*>(std::tuple{
    &UserProgressModel::general, &UserProgressModel::progress, &UserProgressModel::dialogs,
    &UserProgressModel::tutorials, &UserProgressModel::offers, &UserProgressModel::winStreak,
    &UserProgressModel::abTests, &UserProgressModel::UserEvents});

template <typename Member>
struct PlaceOfMember;
template <typename Class, typename Value>
struct PlaceOfMember<Value Class::*> {
    using Record = Class;
    using Stored = Value;
};

// Until the profile is loaded, an Early value reads as 0, false or empty and drops what is assigned; others throw.
enum class Asked { AfterLoad, Early };

// A member of the profile under the name that the game knows it by. Calling it reads the member, assigning stores it
// and saves the profile:
//     UserData::WinStreakLevel = UserData::WinStreakLevel() + 1;
template <auto member, Asked when = Asked::AfterLoad>
class SavedValue {
    using Stored = typename PlaceOfMember<decltype(member)>::Stored;
    static constexpr auto record = PlaceInProfile<typename PlaceOfMember<decltype(member)>::Record>;

public:
    using Value = std::conditional_t<std::same_as<Stored, Text>, std::string, Stored>;  // an absent text reads as empty

    Value operator()() const {
        if (when == Asked::Early && !LoadedProfile()) return Value();
        if constexpr (std::same_as<Stored, Text>)
            return (Profile().*record.*member).value_or("");
        else
            return Profile().*record.*member;
    }
    void operator=(Stored value) const {
        if (when == Asked::Early && !LoadedProfile()) return;
        ChangeProfile().*record.*member = std::move(value);
    }
};

}  // namespace game
