#pragma once

#include <algorithm>
#include <concepts>
#include <limits>
#include <optional>
#include <string>
#include <tuple>
#include <type_traits>
#include <vector>

#include "framework/web/wire/wire_value.h"
#include "framework/web/wire/wire_writer.h"

// Records on the wire are arrays: a member stands at its own place, and places that nobody has are nil. A record is
// described once, in the source file that reads and writes its family:
//
//     template <>
//     constexpr auto framework::WireMembers<Letter> = std::tuple{
//         WireMember{0, &Letter::address},
//         WireMember{10, &Letter::text},
//     };
//
// Members may be whole numbers, truth values, enums and records, and, where nil stands for none, optional texts, bytes
// and lists. Where a list that is read has nil in place of a text or a record, that item is left out.
namespace framework {

template <typename Record, typename Value>
struct WireMember {
    std::size_t place;
    Value Record::*member;
};

template <typename Record, typename Value>
WireMember(std::size_t, Value Record::*) -> WireMember<Record, Value>;

template <typename Record>
constexpr std::nullptr_t WireMembers = nullptr;

template <typename Base, typename... Members>
constexpr auto WireMembersWith(Members... added) {
    return std::tuple_cat(WireMembers<Base>, std::tuple<Members...>{added...});
}

// ---- What follows is how it is done.

template <typename T>
concept WireRecord = !std::same_as<decltype(WireMembers<T>), const std::nullptr_t>;

template <WireRecord Record>
constexpr std::size_t WireLength =
    std::apply([](const auto&... described) { return std::max({described.place...}) + 1; }, WireMembers<Record>);

template <typename T>
void WriteWire(WireWriter& to, const T& value) {
    if constexpr (std::same_as<T, bool>) {
        to.Bool(value);
    } else if constexpr (std::is_enum_v<T>) {
        to.Signed(static_cast<std::int32_t>(value));
    } else if constexpr (std::unsigned_integral<T>) {
        to.Unsigned(value);
    } else if constexpr (std::signed_integral<T>) {
        to.Signed(value);
    } else if constexpr (std::same_as<T, std::string>) {
        to.Text(value);
    } else if constexpr (std::same_as<T, Bytes>) {
        to.Bytes(value);
    } else if constexpr (requires { value.has_value(); }) {
        value ? WriteWire(to, *value) : to.Nil();
    } else if constexpr (requires { value.begin(); }) {
        to.Array(value.size());
        for (const auto& item : value) WriteWire(to, item);
    } else {
        static_assert(WireRecord<T>, "this type has no form on the wire yet");
        to.Array(WireLength<T>);
        for (std::size_t place = 0; place < WireLength<T>; ++place) {
            const auto write = [&](const auto& described) {
                return described.place == place && (WriteWire(to, value.*described.member), true);
            };
            if (!std::apply([&](const auto&... all) { return (write(all) || ...); }, WireMembers<T>)) to.Nil();
        }
    }
}

template <typename T>
T ReadWire(const WireValue& from) {
    if constexpr (std::same_as<T, bool>) {
        return from.Bool();
    } else if constexpr (std::is_enum_v<T>) {
        return static_cast<T>(ReadWire<std::int32_t>(from));
    } else if constexpr (std::unsigned_integral<T>) {
        return static_cast<T>(from.Unsigned(std::numeric_limits<T>::max()));
    } else if constexpr (std::signed_integral<T>) {
        return static_cast<T>(from.Signed(std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
    } else if constexpr (std::same_as<T, std::string>) {
        return from.Text();
    } else if constexpr (std::same_as<T, Bytes>) {
        return from.Bytes();
    } else if constexpr (requires(const T& value) { value.has_value(); }) {
        return from.IsNil() ? T() : T(ReadWire<typename T::value_type>(from));
    } else if constexpr (requires(const T& value) { value.begin(); }) {
        using Item = typename T::value_type;
        T list;
        for (std::size_t i = 0; i < from.ItemCount(); ++i)
            if (const WireValue item = from.ItemAt(i); !std::is_class_v<Item> || !item.IsNil())
                list.push_back(ReadWire<Item>(item));
        return list;
    } else {
        static_assert(WireRecord<T>, "this type has no form on the wire yet");
        T record;
        const std::size_t count = from.ItemCount();
        const auto read = [&](const auto& described) {
            using Value = std::remove_cvref_t<decltype(record.*described.member)>;
            const bool isThere = described.place < count;
            record.*described.member = isThere ? ReadWire<Value>(from.ItemAt(described.place)) : Value();
        };
        std::apply([&](const auto&... all) { (read(all), ...); }, WireMembers<T>);
        return record;
    }
}

}  // namespace framework
