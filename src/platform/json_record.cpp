/*
 * Fills a record from a JSON object, or writes it as one, by walking a table of its members. The
 * table sets the order, not the document.
 */
#include "platform/json_record.h"

namespace platform {

bool TryJson(const JsonValue& from, const std::function<void()>& read) {
    if (!from.Faults()) return read(), true;
    // UnknownJsonKey is a JsonError too, so it has to be caught first.
    try {
        read();
        return true;
    } catch (const UnknownJsonKey& fault) {
        from.Faults()->unknownKeys.emplace_back(fault.what());
    } catch (const JsonError& fault) {
        from.Faults()->wrongValues.emplace_back(fault.what());
    }
    return false;
}

void ReadJsonMembers(const JsonValue& from, void* record, std::span<const JsonReader> members,
                     std::string_view choice) {
    for (const JsonReader& member : members) {
        const std::optional<JsonValue> value = from.Member(member.key);
        // Checked outside TryJson, so a missing member fails this whole record and not just the
        // one value.
        if (member.need == JsonNeed::Required && (!value || value->IsNull()))
            from.Fail("\"" + std::string(member.key) + "\" is missing");
        const auto read = [&] { member.read(*value, record); };
        if (value) TryJson(*value, std::ref(read));
    }
    if (!StrictReading::IsOn()) return;
    std::vector<std::string_view> keys;
    for (const JsonReader& member : members) keys.push_back(member.key);
    // The caller has already read the choice key, which is in no member table.
    if (!choice.empty()) keys.push_back(choice);
    from.ExpectOnly(keys);
}

void WriteJsonMembers(std::string& out, const void* record, const void* fresh, std::span<const JsonWriter> members,
                      JsonStyle style) {
    char before = '{';
    for (const JsonWriter& member : members) {
        if (member.isLeftOut(record, fresh, style)) continue;
        // Gives '{' before the first member written and ',' before later ones; still '{' at the
        // end means none was written.
        out += std::exchange(before, ',');
        out += '"';
        out += member.key;
        out += "\":";
        member.write(out, record, style);
    }
    out += before == '{' ? "{}" : "}";
}

}  // namespace platform
