/*
 * Reads a parsed JSON document through small handles that know their way from the root, so that a
 * fault can name its place. JsonDocument keeps the tree on the heap and Root gives the first
 * handle. Handles of members and items point to the one they were taken from and take over its
 * list of faults. A value of the wrong kind ends in Fail, which throws.
 */
#include "platform/json_value.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <nlohmann/json.hpp>

#include "platform/json_text.h"
#include "platform/known_words.h"
#include "platform/parse_json.h"

namespace platform {
namespace {

using Json = nlohmann::ordered_json;

constexpr int MostLevels = 64;  // much deeper nesting would use up the stack

const Json& JsonOf(const void* node) { return *static_cast<const Json*>(node); }

// A list or an object needs a level of its own, even when empty: 64 nested lists pass, and the
// 65th finds levels at 0. The walk stops there, so the check itself can't go too deep.
bool IsNestedWithin(const Json& value, int levels) {
    if (!value.is_structured()) return true;
    return levels > 0 && std::ranges::all_of(value, [&](const Json& item) { return IsNestedWithin(item, levels - 1); });
}

// A template, so that a float keeps its own shortest digits: 0.1f gives 0.1, not
// 0.10000000149011612. The point goes before an exponent, else to the end: 5 becomes 5.0, and
// 1e+20 becomes 1.0e+20.
template <typename Number>
void WriteWithPoint(std::string& out, Number number) {
    if (!std::isfinite(number)) number = 0;  // JSON has no word for these
    std::string text = fmt::format("{}", number);
    if (text.find('.') == text.npos) text.insert(std::min(text.find('e'), text.size()), ".0");
    out += text;
}

}  // namespace

void JsonFaults::Throw() const {
    std::vector<std::string> all = unknownKeys;
    all.insert(all.end(), wrongValues.begin(), wrongValues.end());
    if (!all.empty()) throw JsonError(fmt::format("{}", fmt::join(all, "\n")));
}

bool JsonValue::IsNull() const { return JsonOf(node).is_null(); }

bool JsonValue::IsText() const { return JsonOf(node).is_string(); }

bool JsonValue::Bool() const {
    if (!JsonOf(node).is_boolean()) Fail("true or false is expected");
    return JsonOf(node).get<bool>();
}

std::int64_t JsonValue::Whole(std::int64_t least, std::int64_t most) const {
    const Json& value = JsonOf(node);
    if (!value.is_number_integer()) Fail("a whole number is expected");
    // Read as signed, an unsigned number above INT64_MAX would turn negative and could pass the
    // comparison with most.
    const bool isHuge =
        value.is_number_unsigned() && value.get<std::uint64_t>() > static_cast<std::uint64_t>(INT64_MAX);
    if (isHuge || value.get<std::int64_t>() < least || value.get<std::int64_t>() > most)
        Fail("the number is too large");
    return value.get<std::int64_t>();
}

double JsonValue::Number() const {
    if (!JsonOf(node).is_number()) Fail("a number is expected");
    return JsonOf(node).get<double>();
}

std::string JsonValue::Text() const {
    if (!JsonOf(node).is_string()) Fail("a text is expected");
    return JsonOf(node).get<std::string>();
}

// The new handle's key views the name held in the tree, not the argument, which may be gone
// sooner.
std::optional<JsonValue> JsonValue::Member(std::string_view name) const {
    const auto* members = JsonOf(node).get_ptr<const Json::object_t*>();
    if (!members) Fail("an object is expected");
    for (const auto& [known, value] : *members)
        if (known == name) return JsonValue(&value, this, known, 0);
    return std::nullopt;
}

std::size_t JsonValue::MemberCount() const {
    if (!JsonOf(node).is_object()) Fail("an object is expected");
    return JsonOf(node).size();
}

std::size_t JsonValue::ItemCount() const {
    if (!JsonOf(node).is_array()) Fail("a list is expected");
    return JsonOf(node).size();
}

// The value must be an object and place below MemberCount(), as the iterator checks no bounds.
JsonValue JsonValue::MemberAt(std::size_t place) const {
    const auto& [name, value] =
        JsonOf(node).get_ref<const Json::object_t&>().begin()[static_cast<std::ptrdiff_t>(place)];
    return JsonValue(&value, this, name, 0);
}

// An item's key has no data, by which Way tells it from a member. The place must be below
// ItemCount().
JsonValue JsonValue::ItemAt(std::size_t place) const { return JsonValue(&JsonOf(node)[place], this, {}, place); }

std::int64_t JsonValue::KeyAsNumber(std::int64_t least, std::int64_t most,
                                    const std::vector<std::string_view>& names) const {
    std::int64_t number = 0;
    const char* end = key.data() + key.size();
    // The whole key has to be the number: 12 passes, while 12a is refused because reading stops
    // before its end.
    const auto [last, problem] = std::from_chars(key.data(), end, number);
    if (problem != std::errc() || last != end || number < least || number > most)
        throw UnknownJsonKey(Place() + ": the key is not known" + (StrictReading::IsOn() ? InPlaceOf(key, names) : ""));
    return number;
}

std::string JsonValue::Written() const {
    if (!IsNestedWithin(JsonOf(node), MostLevels)) Fail("the value is nested too deeply");
    return TextOfJson(JsonOf(node));
}

void JsonValue::Fail(std::string_view problem) const { throw JsonError(fmt::format("{}: {}", Place(), problem)); }

// Throws at the first unknown member or, where faults are gathered, notes each one and goes on, so
// that one reading can tell them together.
void JsonValue::ExpectOnly(const std::vector<std::string_view>& members) const {
    for (std::size_t i = 0; i < MemberCount(); ++i) {
        const JsonValue member = MemberAt(i);
        if (std::ranges::count(members, member.key) > 0) continue;
        const UnknownJsonKey fault(member.Place() + ": nobody reads this word" + InPlaceOf(member.key, members));
        if (!faults) throw fault;
        faults->unknownKeys.emplace_back(fault.what());
    }
}

// With the line in the file, where it is known.
std::string JsonValue::Place() const {
    // The root has no name, so its key carries the document's text, put there by
    // JsonDocument::Root. LineOf parses that text anew, a cost paid only when a fault is put into
    // words.
    const JsonValue* root = this;
    while (root->parent) root = root->parent;
    const std::string way = Way();
    const int line = LineOf(way, root->key);
    return line > 0 ? fmt::format("line {}: {}", line, way) : way;
}

// LineOf compares this with the ways that WayFinder builds, so both must spell them alike, as in
// shop.items[2].price.
std::string JsonValue::Way() const {
    if (!parent) return "the document";
    const std::string before = parent->parent ? parent->Way() : "";
    if (key.data() == nullptr) return fmt::format("{}[{}]", before, index);
    return fmt::format("{}{}{}", before, before.empty() ? "" : ".", key);
}

struct JsonDocument::Tree {
    Json root;
    std::string text;  // to name lines, in a strict reading
};

JsonDocument::JsonDocument(std::string_view text) : tree(std::make_unique<Tree>()) {
    try {
        if (StrictReading::IsOn()) {
            tree->root = ParseOwnJson(text);
            tree->text = text;
        } else {
            tree->root = ParseJson<Json>(text);
        }
    } catch (const Json::exception& error) {
        throw JsonError(fmt::format("not a JSON document: {}", error.what()));
    }
}

JsonDocument::JsonDocument(Json value) : tree(std::make_unique<Tree>(Tree{std::move(value), ""})) {}

// Handles point into the tree on the heap, so they stay good when the document is moved. This
// stands here because unique_ptr needs the complete Tree to delete it.
JsonDocument::JsonDocument(JsonDocument&&) noexcept = default;
JsonDocument::~JsonDocument() = default;

JsonValue JsonDocument::Root(JsonFaults* faults) const {
    JsonValue root(&tree->root, nullptr, tree->text, 0);
    root.faults = faults;
    return root;
}

void WriteJsonText(std::string& out, std::string_view text) { out += TextOfJson(Json(text)); }

void WriteJsonNumber(std::string& out, float number) { WriteWithPoint(out, number); }

void WriteJsonNumber(std::string& out, double number) { WriteWithPoint(out, number); }

}  // namespace platform
