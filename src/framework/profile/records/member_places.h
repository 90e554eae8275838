#pragma once

#include <string_view>
#include <type_traits>
#include <typeindex>
#include <vector>

#include "framework/profile/saved/saved_members.h"
#include "framework/profile/saved/saved_record.h"

namespace framework {

// A record that replaces another one of an older profile, under the same name, says so:
//     template <>
//     struct framework::PreviousVersion<Basket> { using Type = OldBasket; };
template <typename Record>
struct PreviousVersion {
    using Type = void;
};

// Where a member stands in a record, and how its value is taken from a member of the same type.
struct MemberPlace {
    std::string_view name;
    std::type_index type;
    std::type_index record;    // the same without being optional
    std::type_index previous;  // the older record that it replaces, as PreviousVersion says; void for none
    void* place;
    void (*take)(void* to, const void* from);
    std::vector<MemberPlace> (*inner)(void* place);  // members of the record that it holds; none when it holds none
};

template <SavedRecord Record>
std::vector<MemberPlace> PlacesOf(Record& record);

template <typename Value>
std::vector<MemberPlace> PlacesInside(void* place) {
    auto& value = *static_cast<Value*>(place);
    if constexpr (SavedRecord<Value>) {
        return PlacesOf(value);
    } else if constexpr (SavedOptional<Value>) {
        return value ? PlacesInside<typename Value::value_type>(&*value) : std::vector<MemberPlace>();
    } else {
        return {};
    }
}

template <typename Value>
struct RecordInside {
    using Type = Value;
};
template <typename Value>
struct RecordInside<std::optional<Value>> {
    using Type = Value;
};

template <SavedRecord Record>
std::vector<MemberPlace> PlacesOf(Record& record) {
    const auto place = [&]<typename Of, typename Value>(const SavedMember<Of, Value>& described) {
        using Inner = typename RecordInside<Value>::Type;
        return MemberPlace{
            described.key,
            typeid(Value),
            typeid(Inner),
            typeid(typename PreviousVersion<Inner>::Type),
            &(record.*described.member),
            [](void* to, const void* from) { *static_cast<Value*>(to) = *static_cast<const Value*>(from); },
            &PlacesInside<Value>};
    };
    return std::apply([&](const auto&... all) { return std::vector<MemberPlace>{place(all)...}; },
                      SavedMembers<Record>);
}

}  // namespace framework
