#pragma once

#include <cstdint>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/json_error.h"

namespace platform {

// While one lives, what is read counts as our own content, in which a word that nobody reads is a slip. At other times
// such a word may come from a newer version, and is passed over.
class StrictReading {
public:
    StrictReading() { ++living; }
    ~StrictReading() { --living; }
    StrictReading(const StrictReading&) = delete;
    static bool IsOn() { return living > 0; }

private:
    static inline int living = 0;
};

// A place in a JSON document that is being read. It knows its way from the root, so that an error can name it. It must
// not outlive the value it was taken from.
class JsonValue {
public:
    bool IsNull() const;
    bool IsText() const;
    bool Bool() const;
    std::int64_t Whole(std::int64_t least, std::int64_t most) const;
    double Number() const;
    std::string Text() const;

    std::optional<JsonValue> Member(std::string_view name) const;  // none when it is missing
    std::size_t MemberCount() const;
    std::size_t ItemCount() const;
    JsonValue MemberAt(std::size_t index) const;
    JsonValue ItemAt(std::size_t index) const;
    std::string_view Key() const { return key; }                     // of a member
    std::int64_t KeyAsNumber(std::int64_t least, std::int64_t most,  // of a member; a fault may suggest these names
                             const std::vector<std::string_view>& names = {}) const;
    std::string Written() const;  // as JSON, in one line

    [[noreturn]] void Fail(std::string_view problem) const;
    void ExpectOnly(const std::vector<std::string_view>& members) const;
    JsonFaults* Faults() const { return faults; }  // where they are gathered; none when they are thrown

private:
    friend class JsonDocument;
    JsonValue(const void* value, const JsonValue* container, std::string_view name, std::size_t place)
        : node(value), parent(container), key(name), index(place), faults(container ? container->faults : nullptr) {}
    std::string Way() const;
    std::string Place() const;

    const void* node;
    const JsonValue* parent;
    std::string_view key;
    std::size_t index;
    JsonFaults* faults;
};

// Throws JsonError when the text is not JSON.
class JsonDocument {
public:
    explicit JsonDocument(std::string_view text);
    explicit JsonDocument(nlohmann::ordered_json value);
    JsonDocument(JsonDocument&&) noexcept;
    ~JsonDocument();

    JsonValue Root(JsonFaults* faults = nullptr) const;

private:
    struct Tree;
    std::unique_ptr<Tree> tree;
};

void WriteJsonText(std::string& out, std::string_view text);
void WriteJsonNumber(std::string& out, float number);  // the shortest form that reads back as the same, with a point
void WriteJsonNumber(std::string& out, double number);

}  // namespace platform
