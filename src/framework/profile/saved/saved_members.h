#pragma once

#include <cstddef>
#include <string_view>
#include <tuple>
#include <utility>

// Records of saved profiles are described once, each member with its key, in the order in which they are written:
//
//     template <>
//     constexpr auto framework::SavedMembers<Fruit> = std::tuple{
//         SavedMember{"kind", &Fruit::kind},
//         SavedMember{"ripeness", &Fruit::ripeness, Saved::No},
//     };
//
// Writing, reading and the step from one version of a profile to the next come from it.
namespace framework {

enum class Saved {
    Yes,
    Written,  // what is read for it must be valid, but changes nothing
    No,       // only in memory
};

template <typename Record, typename Value>
struct SavedMember {
    std::string_view key;
    Value Record::*member;
    Saved saved = Saved::Yes;
};

template <typename Record, typename Value>
SavedMember(std::string_view, Value Record::*, Saved = Saved::Yes) -> SavedMember<Record, Value>;

template <typename Record>
constexpr std::nullptr_t SavedMembers = nullptr;

template <typename T>
concept SavedRecord = !std::same_as<decltype(SavedMembers<T>), const std::nullptr_t>;

}  // namespace framework
