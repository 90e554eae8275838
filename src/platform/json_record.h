#pragma once

#include <array>
#include <concepts>
#include <cstddef>
#include <functional>
#include <limits>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "platform/free_values.h"
#include "platform/json_value.h"
#include "platform/known_words.h"
#include "platform/named_enum.h"
#include "platform/ordered_map.h"
#include "platform/vector2.h"

// Reads and writes records as JSON. A record is described once, where it is read and written: each member with its
// key, in the order in which they are written. The defaults are those of a newly made record.
//
//     template <>
//     constexpr auto platform::JsonMembers<Fruit> = std::tuple{
//         JsonMember{"k", &Fruit::kind, JsonNeed::Required},
//         JsonMember{"w", &Fruit::weight},
//     };
//
// A record may have a `std::string Fault() const`, which says what can't be right; it is asked while our own content is
// read strictly.
//
// Members may be numbers, truth values, enums (a NAMED_ENUM is also read by name), texts, names of content, records,
// lists of all of these, OrderedMap, FreeValues, types that have a JsonChoice or a JsonText, and a std::optional of any
// of them. A Vector2 is read from [x, y].
namespace platform {

enum class JsonNeed {
    Optional,
    Required,  // must be there to read, and is always written
    Passing,   // a std::optional that is written, in any style, only while it holds something
};

template <typename Record, typename Value>
struct JsonMember {
    std::string_view key;
    Value Record::*member;
    JsonNeed need = JsonNeed::Optional;
};

template <typename Record, typename Value>
JsonMember(std::string_view, Value Record::*, JsonNeed = JsonNeed::Optional) -> JsonMember<Record, Value>;

template <typename Record>
constexpr std::nullptr_t JsonMembers = nullptr;

// For a record that adds members to those of its base.
template <typename Base, typename... Members>
constexpr auto JsonMembersWith(Members... added) {
    return std::tuple_cat(JsonMembers<Base>, std::tuple<Members...>{added...});
}

// For a member that is one of several records, a std::variant. The number under a key chooses which:
//     static constexpr std::string_view key = "k";
//     static Variant Make(int number);  // an empty record of the right class
template <typename Variant>
struct JsonChoice;

// For a value that is kept as a text of its own form, such as a date:
//     static std::string Write(const Value& value);
//     static std::optional<Value> Read(const std::string& text);  // none when it can't be understood
template <typename Value>
struct JsonText;

enum class JsonStyle {
    Compact,  // leaves out what a newly made record holds anyway; lists, maps and records are written in any case
    Whole,    // writes every member but an empty Passing one
};

// Merges a document into a record: what it lacks stays as it is, members that the record doesn't know are skipped (a
// StrictReading refuses them), lists grow and entries of maps are replaced. Throws JsonError; the record may then be
// half filled.
template <typename Record>
void ReadJson(std::string_view text, Record& into);

// The same, but values of a wrong kind and entries with unknown keys are left out and named in the answer. Throws when
// the text is no JSON object or lacks a Required member of the record itself.
template <typename Record>
JsonFaults RepairJson(std::string_view text, Record& into);

template <typename Record>
std::string WriteJson(const Record& record, JsonStyle style);

// ---- What follows is how it is done.

template <typename T>
concept JsonRecord = !std::same_as<decltype(JsonMembers<T>), const std::nullptr_t>;
template <typename T>
concept HasJsonText = requires(const T& value) {
    JsonText<T>::Write(value);
};
template <typename T>
concept HasJsonChoice = requires {
    JsonChoice<T>::key;
};
template <typename T>
concept JsonMap = std::same_as<T, OrderedMap<typename T::key_type, typename T::mapped_type>>;
template <typename T>
concept JsonOptional = std::same_as<T, std::optional<typename T::value_type>>;
template <typename T>
concept JsonList = requires(T& list) {
    list.emplace_back();
}
&&!std::same_as<T, std::string>;

template <typename T>
struct JsonWholeRange {
    static constexpr auto least = std::numeric_limits<T>::min();
    static constexpr auto most = std::numeric_limits<T>::max();
};
template <typename T>
requires std::is_enum_v<T>
struct JsonWholeRange<T> : JsonWholeRange<std::underlying_type_t<T>> {
};

// The Fault() of a name of content says when it leads nowhere, that of a record when it holds what can't be right.
void FailWhenFaulty(const JsonValue& from, const auto& read) {
    if constexpr (requires { read.Fault(); })
        if (const std::string fault = read.Fault(); !fault.empty()) from.Fail(fault);
}

template <NamedEnum Enum>
std::vector<std::string_view> AllNames() {
    std::vector<std::string_view> names;
    for (const EnumMember<Enum>& member : EnumMembers<Enum>) names.push_back(member.name);
    return names;
}

template <typename Key>
Key ReadJsonKey(const JsonValue& member) {
    if constexpr (std::derived_from<Key, std::string>) {
        const Key key(std::string(member.Key()));
        FailWhenFaulty(member, key);
        return key;
    } else {
        constexpr auto range = JsonWholeRange<Key>();
        if constexpr (NamedEnum<Key>) {
            if (const std::optional<Key> named = MemberNamed<Key>(member.Key())) return *named;
            return static_cast<Key>(member.KeyAsNumber(range.least, range.most, AllNames<Key>()));
        } else {
            return static_cast<Key>(member.KeyAsNumber(range.least, range.most));
        }
    }
}

template <NamedEnum Enum>
void ReadNamedMember(const JsonValue& from, Enum& to) {  // by its number or its name
    if (!from.IsText()) {
        to = static_cast<Enum>(from.Whole(JsonWholeRange<Enum>::least, JsonWholeRange<Enum>::most));
        if (StrictReading::IsOn() && !IsMember(to)) from.Fail("the number is not known");
    } else if (const std::optional<Enum> named = MemberNamed<Enum>(from.Text())) {
        to = *named;
    } else {
        from.Fail("the name is not known" + InPlaceOf(from.Text(), AllNames<Enum>()));
    }
}

// Where faults are gathered, answers whether the value could be read. Elsewhere the fault is thrown.
bool TryJson(const JsonValue& from, const std::function<void()>& read);

// How one member is read, whatever the record is: so the function that reads all members is compiled only once.
struct JsonReader {
    std::string_view key;
    JsonNeed need;
    void (*read)(const JsonValue& from, void* record);
};
void ReadJsonMembers(const JsonValue& from, void* record, std::span<const JsonReader> members,
                     std::string_view choice = {});

template <typename Record>
std::span<const JsonReader> JsonReaders();

template <typename Record>
void ReadJsonMembers(const JsonValue& from, Record& to, std::string_view choice = {}) {
    ReadJsonMembers(from, static_cast<void*>(&to), JsonReaders<Record>(), choice);
    if (StrictReading::IsOn()) FailWhenFaulty(from, to);
}

template <typename T>
void ReadJsonValue(const JsonValue& from, T& to) {
    if constexpr (std::same_as<T, bool>) {
        to = from.Bool();
    } else if constexpr (std::same_as<T, Vector2>) {
        if (from.ItemCount() < 2) from.Fail("two numbers are expected");
        to = {from.ItemAt(0).Number(), from.ItemAt(1).Number()};
    } else if constexpr (NamedEnum<T>) {
        ReadNamedMember(from, to);
    } else if constexpr (std::integral<T> || std::is_enum_v<T>) {
        to = static_cast<T>(from.Whole(JsonWholeRange<T>::least, JsonWholeRange<T>::most));
    } else if constexpr (std::floating_point<T>) {
        to = static_cast<T>(from.Number());
    } else if constexpr (HasJsonText<T>) {
        std::optional<T> read = JsonText<T>::Read(from.Text());
        if (!read) from.Fail("the text is not understood");
        to = std::move(*read);
    } else if constexpr (JsonOptional<T>) {
        using Inner = typename T::value_type;
        if (!from.IsNull()) {
            Inner value = to.value_or(Inner());
            ReadJsonValue(from, value);
            to = std::move(value);
        } else if constexpr (std::same_as<Inner, std::string>) {
            to.reset();
        }
    } else if (from.IsNull()) {
        return;  // what was there stays
    } else if constexpr (std::derived_from<T, std::string>) {
        to = T(from.Text());
        FailWhenFaulty(from, to);
    } else if constexpr (HasJsonChoice<T>) {
        const std::optional<JsonValue> number = from.Member(JsonChoice<T>::key);
        if (!number) from.Fail("\"" + std::string(JsonChoice<T>::key) + "\" is missing");
        int chosen = 0;
        ReadJsonValue(*number, chosen);
        to = JsonChoice<T>::Make(chosen);
        std::visit([&](auto& record) { ReadJsonMembers(from, record, JsonChoice<T>::key); }, to);
    } else if constexpr (std::same_as<T, FreeValues>) {
        for (std::size_t i = 0; i < from.MemberCount(); ++i) {
            const JsonValue member = from.MemberAt(i);
            to.texts.Ensure(std::string(member.Key())) = member.Written();
        }
    } else if constexpr (JsonMap<T>) {
        for (std::size_t i = 0; i < from.MemberCount(); ++i) {
            const JsonValue member = from.MemberAt(i);
            using Value = typename T::mapped_type;
            if constexpr (JsonRecord<Value> || JsonMap<Value> || JsonList<Value>)
                if (member.IsNull()) continue;  // as if it were absent
            const auto read = [&] {
                const auto key = ReadJsonKey<typename T::key_type>(member);
                Value value{};
                ReadJsonValue(member, value);
                to.Ensure(key) = std::move(value);
            };
            TryJson(member, std::ref(read));
        }
    } else if constexpr (JsonList<T>) {
        for (std::size_t i = 0; i < from.ItemCount(); ++i) {
            const JsonValue item = from.ItemAt(i);
            const auto read = [&] { ReadJsonValue(item, to.emplace_back()); };
            if (!TryJson(item, std::ref(read))) to.pop_back();
        }
    } else {
        static_assert(JsonRecord<T>, "this type has no JSON form yet");
        ReadJsonMembers(from, to);
    }
}

template <typename Record, std::size_t Index>
void ReadJsonMember(const JsonValue& from, void* record) {
    ReadJsonValue(from, static_cast<Record*>(record)->*std::get<Index>(JsonMembers<Record>).member);
}

template <typename Record>
std::span<const JsonReader> JsonReaders() {
    constexpr std::size_t count = std::tuple_size_v<std::remove_cvref_t<decltype(JsonMembers<Record>)>>;
    static constexpr auto readers = []<std::size_t... Index>(std::index_sequence<Index...>) {
        return std::array<JsonReader, count>{JsonReader{std::get<Index>(JsonMembers<Record>).key,
                                                        std::get<Index>(JsonMembers<Record>).need,
                                                        ReadJsonMember<Record, Index>}...};
    }
    (std::make_index_sequence<count>());
    return readers;
}

template <typename Record>
void ReadJson(const JsonValue& root, Record& into) {
    if (root.IsNull()) root.Fail("an object is expected");
    ReadJsonValue(root, into);
}

template <typename Record>
void ReadJson(std::string_view text, Record& into) {
    const JsonDocument document(text);
    if (!StrictReading::IsOn()) return ReadJson(document.Root(), into);
    JsonFaults faults;  // so that all are named at once
    ReadJson(document.Root(&faults), into);
    faults.Throw();
}

template <typename Record>
JsonFaults RepairJson(std::string_view text, Record& into) {
    const JsonDocument document(text);
    JsonFaults faults;
    ReadJson(document.Root(&faults), into);
    return faults;
}

template <typename Key>
std::string JsonKeyOf(const Key& key) {
    if constexpr (std::derived_from<Key, std::string>)
        return key;
    else if constexpr (NamedEnum<Key>)
        return NameOf(key);
    else
        return std::to_string(key);
}

template <typename T>
constexpr bool IsLeftOutWhenDefault = !JsonRecord<T> && !HasJsonChoice<T> && !JsonMap<T> && !JsonList<T>;

// How one member is written, whatever the record is.
struct JsonWriter {
    std::string_view key;
    bool (*isLeftOut)(const void* record, const void* fresh, JsonStyle style);
    void (*write)(std::string& out, const void* record, JsonStyle style);
};
void WriteJsonMembers(std::string& out, const void* record, const void* fresh, std::span<const JsonWriter> members,
                      JsonStyle style);

template <typename Record>
void WriteJsonMembers(std::string& out, const Record& record, JsonStyle style);

template <typename T>
void WriteJsonValue(std::string& out, const T& value, JsonStyle style) {
    const auto writeAll = [&](char open, char close, const auto& items, const auto& writeItem) {
        out += open;
        bool isFirst = true;
        for (const auto& item : items) {
            if (!std::exchange(isFirst, false)) out += ',';
            writeItem(item);
        }
        out += close;
    };
    if constexpr (std::same_as<T, bool>) {
        out += value ? "true" : "false";
    } else if constexpr (std::is_enum_v<T>) {
        out += std::to_string(static_cast<std::underlying_type_t<T>>(value));
    } else if constexpr (std::integral<T>) {
        out += std::to_string(value);
    } else if constexpr (std::floating_point<T>) {
        WriteJsonNumber(out, value);
    } else if constexpr (HasJsonText<T>) {
        WriteJsonText(out, JsonText<T>::Write(value));
    } else if constexpr (std::derived_from<T, std::string>) {
        WriteJsonText(out, value);
    } else if constexpr (JsonOptional<T>) {
        if (value)
            WriteJsonValue(out, *value, style);
        else
            out += "null";
    } else if constexpr (HasJsonChoice<T>) {
        std::visit([&](const auto& chosen) { WriteJsonMembers(out, chosen, style); }, value);
    } else if constexpr (std::same_as<T, FreeValues>) {
        writeAll('{', '}', value.texts, [&](const auto& entry) {
            WriteJsonText(out, entry.first);
            out += ':' + entry.second;
        });
    } else if constexpr (JsonMap<T>) {
        writeAll('{', '}', value, [&](const auto& entry) {
            WriteJsonText(out, JsonKeyOf(entry.first));
            out += ':';
            WriteJsonValue(out, entry.second, style);
        });
    } else if constexpr (JsonList<T>) {
        writeAll('[', ']', value, [&](const auto& item) { WriteJsonValue(out, item, style); });
    } else {
        static_assert(JsonRecord<T>, "this type has no JSON form yet");
        WriteJsonMembers(out, value, style);
    }
}

template <typename Record, std::size_t Index>
struct JsonWriterOf {
    static const auto& Value(const void* record) {
        return static_cast<const Record*>(record)->*std::get<Index>(JsonMembers<Record>).member;
    }
    using Kind = std::remove_cvref_t<decltype(Value(nullptr))>;

    static bool IsLeftOut(const void* record, const void* fresh, JsonStyle style) {
        constexpr JsonNeed need = std::get<Index>(JsonMembers<Record>).need;
        if constexpr (JsonOptional<Kind> && need == JsonNeed::Passing)
            if (!Value(record)) return true;
        if constexpr (IsLeftOutWhenDefault<Kind> && need == JsonNeed::Optional)
            return style == JsonStyle::Compact && Value(record) == Value(fresh);
        return false;
    }
    static void Write(std::string& out, const void* record, JsonStyle style) {
        WriteJsonValue(out, Value(record), style);
    }
    static constexpr JsonWriter All() { return {std::get<Index>(JsonMembers<Record>).key, IsLeftOut, Write}; }
};

template <typename Record>
void WriteJsonMembers(std::string& out, const Record& record, JsonStyle style) {
    static const Record fresh{};
    constexpr std::size_t count = std::tuple_size_v<std::remove_cvref_t<decltype(JsonMembers<Record>)>>;
    static constexpr auto writers = []<std::size_t... Index>(std::index_sequence<Index...>) {
        return std::array<JsonWriter, count>{JsonWriterOf<Record, Index>::All()...};
    }
    (std::make_index_sequence<count>());
    WriteJsonMembers(out, &record, &fresh, writers, style);
}

template <typename Record>
std::string WriteJson(const Record& record, JsonStyle style) {
    std::string out;
    WriteJsonValue(out, record, style);
    return out;
}

}  // namespace platform
