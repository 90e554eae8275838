/*
 * Turns values into JSON and back, with the form chosen at compile time from the type of the
 * value. WriteSaved and ReadSaved start the work; WriteSavedValue and ReadSavedValue call
 * themselves for the items of lists and maps and for the members of records, which they find in
 * SavedMembers. The two test for types in the same order, and a new kind of value needs a branch
 * in both.
 */
#pragma once

#include <fmt/format.h>

#include <charconv>
#include <chrono>
#include <cmath>
#include <concepts>
#include <limits>
#include <type_traits>

#include "framework/profile/saved/saved_members.h"
#include "framework/profile/saved/saved_text.h"
#include "platform/named_enum.h"
#include "platform/ordered_map.h"

// How saved_text.h is done, for those who describe records of their own.
namespace framework {

// A type without a value_type just doesn't match, so the test can be put to a plain number, too.
template <typename T>
concept SavedOptional = std::same_as<T, std::optional<typename T::value_type>>;
template <typename T>
concept SavedMap = std::same_as<T, platform::OrderedMap<typename T::key_type, typename T::mapped_type>>;

void AppendSavedText(std::string& out, std::string_view text);
std::string WriteSavedDate(std::chrono::local_seconds date);
std::optional<std::chrono::local_seconds> ReadSavedDate(std::string_view text);

// JSON allows only texts as keys, so a number used as a key is written in quotes: 7 becomes "7".
template <typename Key>
std::string SavedKeyOf(const Key& key) {
    if constexpr (std::same_as<Key, std::string>)
        return key;
    else if constexpr (platform::NamedEnum<Key>)
        return platform::NameOf(key);
    else
        return std::to_string(key);
}

// An enum's value that has no name is written as its number.
template <typename Key>
Key ReadSavedKey(const SavedReader& reader, const std::string& text) {
    if constexpr (std::same_as<Key, std::string>) {
        return text;
    } else {
        if constexpr (platform::NamedEnum<Key>)
            if (const std::optional<Key> named = platform::MemberNamed<Key>(text)) return *named;
        // The number has to fill the whole text: "12" gives 12, while "12a" stops before the end
        // and fails, as does a number too big for int.
        int number = 0;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
        if (text.empty() || error != std::errc() || end != text.data() + text.size())
            reader.Fail("a name is not known");
        return static_cast<Key>(number);
    }
}

template <typename T>
void WriteSavedValue(std::string& out, const T& value) {
    // Shared by lists and maps. A comma goes before an item once something stands after the
    // opening sign: for 1 and 2 nothing follows it at first, so 1 gets no comma, and then 2 does.
    const auto list = [&](char open, char close, const auto& items, const auto& write) {
        out += open;
        const std::size_t start = out.size();
        for (const auto& item : items) {
            if (out.size() > start) out += ',';
            write(item);
        }
        out += close;
    };
    // bool comes before the whole numbers because it counts as integral and would go out as 1 or
    // 0.
    if constexpr (std::same_as<T, bool>) {
        out += value ? "true" : "false";
    } else if constexpr (std::integral<T>) {
        out += std::to_string(value);
    } else if constexpr (std::same_as<T, float>) {
        out += fmt::format("{}", std::isfinite(value) ? value : 0);  // JSON has no word for the others
    } else if constexpr (platform::NamedEnum<T>) {
        AppendSavedText(out, platform::NameOf(value));
    } else if constexpr (std::same_as<T, std::string>) {
        AppendSavedText(out, value);
    } else if constexpr (std::same_as<T, std::chrono::local_seconds>) {
        AppendSavedText(out, WriteSavedDate(value));
    } else if constexpr (SavedOptional<T>) {
        value ? WriteSavedValue(out, *value) : void(out += "null");
    } else if constexpr (SavedMap<T>) {
        list('{', '}', value, [&](const auto& entry) {
            AppendSavedText(out, SavedKeyOf(entry.first));
            out += ':';
            WriteSavedValue(out, entry.second);
        });
    } else if constexpr (requires { value.begin(); }) {
        // Texts and maps can be walked through as well, so their branches have to stay above this
        // one.
        list('[', ']', value, [&](const auto& item) { WriteSavedValue(out, item); });
    } else {
        static_assert(SavedRecord<T>, "this type has no saved form yet");
        out += '{';
        const std::size_t start = out.size();
        const auto write = [&](const auto& described) {
            // Members are left out only for Saved::No. The comma therefore depends on what has
            // been written, not on a member's place, as the first one may be left out.
            if (described.saved == Saved::No) return;
            if (out.size() > start) out += ',';
            AppendSavedText(out, described.key);
            out += ':';
            WriteSavedValue(out, value.*described.member);
        };
        std::apply([&](const auto&... all) { (write(all), ...); }, SavedMembers<T>);
        out += '}';
    }
}

template <typename T>
T ReadSavedValue(SavedReader& from) {
    if constexpr (std::same_as<T, bool>) {
        return from.Bool();
    } else if constexpr (std::integral<T>) {
        return static_cast<T>(from.Whole(std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
    } else if constexpr (std::same_as<T, float>) {
        return from.Float();
    } else if constexpr (platform::NamedEnum<T>) {
        return ReadSavedKey<T>(from, from.Text());
    } else if constexpr (std::same_as<T, std::string>) {
        return from.TakeNull() ? "" : from.Text();
    } else if constexpr (std::same_as<T, std::chrono::local_seconds>) {
        const std::optional<T> date = ReadSavedDate(from.Text());
        // Fail doesn't return, so the date is there on the next line.
        if (!date) from.Fail("a date is expected");
        return *date;
    } else if constexpr (SavedOptional<T>) {
        return from.TakeNull() ? T() : T(ReadSavedValue<typename T::value_type>(from));
    } else if constexpr (SavedMap<T>) {
        T map;
        if (from.TakeNull()) return map;
        from.OpenObject();
        for (bool isFirst = true; const auto key = from.NextKey(isFirst);) {
            // The key comes with its escapes, and they have to be resolved before it is compared
            // with names or stored.
            const auto known = ReadSavedKey<typename T::key_type>(from, SavedReader::Unescape(*key));
            // The right side of an assignment runs first, so the value is read before Ensure is
            // called, and a value that fails adds no entry.
            map.Ensure(known) = ReadSavedValue<typename T::mapped_type>(from);
        }
        return map;
    } else if constexpr (requires(const T& value) { value.begin(); }) {
        T list;
        if (from.TakeNull()) return list;
        from.OpenList();
        for (bool isFirst = true; from.HasNextItem(isFirst);)
            list.push_back(ReadSavedValue<typename T::value_type>(from));
        return list;
    } else {
        static_assert(SavedRecord<T>, "this type has no saved form yet");
        // Members whose keys don't turn up keep the values they have here.
        T record;
        if (from.TakeNull()) return record;
        from.OpenObject();
        for (bool isFirst = true; const auto key = from.NextKey(isFirst);) {
            const auto read = [&](const auto& described) {
                // The key is compared as it stands in the text, with its escapes, so a member's
                // key must hold no character that AppendSavedText escapes.
                if (described.saved == Saved::No || described.key != *key) return false;
                // The value is read even if it isn't kept, as the reader has to get past it. A
                // member that is neither Yes nor No is thus written, but ignored on reading.
                auto value = ReadSavedValue<std::remove_cvref_t<decltype(record.*described.member)>>(from);
                if (described.saved == Saved::Yes) record.*described.member = std::move(value);
                return true;
            };
            // The search stops at the first member that takes the key, so one value is read for
            // each key, either there or by Skip. If a key comes twice, the later value stays.
            if (!std::apply([&](const auto&... all) { return (read(all) || ...); }, SavedMembers<T>)) from.Skip();
        }
        return record;
    }
}

template <typename Record>
std::string WriteSaved(const Record& record) {
    std::string out;
    WriteSavedValue(out, record);
    return out;
}

template <typename Record>
std::optional<Record> ReadSaved(std::string_view text) {
    SavedReader reader(text);
    // Asking for an optional makes a null text none; asking for the record itself would make it a
    // new record.
    auto record = ReadSavedValue<std::optional<Record>>(reader);
    reader.End();
    return record;
}

}  // namespace framework
