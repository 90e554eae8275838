/*
 * Reads and writes typed preferences that are all stored as text under "subject.key". The
 * constructor builds the map of declared keys, and each access by key goes through GetPrefsKey,
 * which throws for an undeclared one. Reads share one template that takes the fallback or parses
 * the text; the typed writes turn their value into text and end in WriteString.
 */
#include "framework/core/local_storage/player_prefs_connector.h"

#include <fmt/format.h>

#include <algorithm>
#include <cctype>
#include <charconv>
#include <stdexcept>

#include "platform/preferences.h"

namespace framework {
namespace {

using platform::Preferences;

// Needed because std::from_chars accepts no leading blanks. In "  12\n" the first other letter is
// at 2 and the last at 3, so 3 + 1 - 2 = 2 letters remain, "12". A text of blanks alone becomes
// empty.
std::string_view WithoutBlanks(std::string_view text) {
    constexpr const char* Blanks = " \t\r\n\v\f";
    const std::size_t first = text.find_first_not_of(Blanks);
    return first == text.npos ? "" : text.substr(first, text.find_last_not_of(Blanks) + 1 - first);
}

[[noreturn]] void FailToParse(const std::string& text) {
    throw std::runtime_error(fmt::format("the preference \"{}\" is of another kind", text));
}

template <typename Number>
Number ParseNumber(const std::string& text) {
    std::string_view digits = WithoutBlanks(text);
    // std::from_chars knows a minus but no plus, so "+5" has to lose its sign first.
    if (digits.starts_with('+')) digits.remove_prefix(1);
    Number number{};
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    // The whole text must be the number: "12abc" stops early at the letter, and a value too large
    // for the type sets an error; both throw.
    if (digits.empty() || error != std::errc() || end != digits.data() + digits.size()) FailToParse(text);
    return number;
}

bool ParseBool(const std::string& text) {
    std::string word(WithoutBlanks(text));
    // WriteBool writes "True" and "False", so the case must not matter here.
    std::ranges::transform(word, word.begin(), [](unsigned char letter) { return std::tolower(letter); });
    if (word != "true" && word != "false") FailToParse(text);
    return word == "true";
}

}  // namespace

PlayerPrefsConnector::PlayerPrefsConnector(const std::string& subject, const std::vector<std::string>& possibleKeys) {
    // A key that is declared twice gives one entry.
    for (const std::string& key : possibleKeys) keys[key] = ComposePrefsKey(subject, key);
}

// The reference points into the map, so it is valid no longer than this connector.
const std::string& PlayerPrefsConnector::GetPrefsKey(const std::string& key) const {
    const auto found = keys.find(key);
    if (found == keys.end()) throw std::out_of_range("nobody has declared the preference " + key);
    return found->second;
}

template <typename Value, typename Parse>
Value PlayerPrefsConnector::Read(const std::string& key, Value otherwise, Parse parse) const {
    // The fallback serves only a missing preference. One that is there but can't be parsed throws,
    // and so does an undeclared key, even though a fallback was given.
    return HasKey(key) ? parse(Preferences::Text(GetPrefsKey(key))) : otherwise;
}

std::string PlayerPrefsConnector::ReadString(const std::string& key, const std::string& otherwise) const {
    return Read(key, otherwise, [](const std::string& text) { return text; });
}
int PlayerPrefsConnector::ReadInt(const std::string& key, int otherwise) const {
    return Read(key, otherwise, &ParseNumber<int>);
}
std::int64_t PlayerPrefsConnector::ReadLong(const std::string& key, std::int64_t otherwise) const {
    return Read(key, otherwise, &ParseNumber<std::int64_t>);
}
float PlayerPrefsConnector::ReadFloat(const std::string& key, float otherwise) const {
    return Read(key, otherwise, &ParseNumber<float>);
}
double PlayerPrefsConnector::ReadDouble(const std::string& key, float otherwise) const {
    // The fallback is widened first, because Value is deduced from it; as a float it would cut the
    // parsed double down to float precision.
    return Read(key, double{otherwise}, &ParseNumber<double>);
}
bool PlayerPrefsConnector::ReadBool(const std::string& key, bool otherwise) const {
    return Read(key, otherwise, &ParseBool);
}

void PlayerPrefsConnector::WriteString(const std::string& key, const std::string& value) const {
    Preferences::SetText(GetPrefsKey(key), value);
}
void PlayerPrefsConnector::WriteInt(const std::string& key, int value) const {
    WriteString(key, std::to_string(value));
}
void PlayerPrefsConnector::WriteLong(const std::string& key, std::int64_t value) const {
    WriteString(key, std::to_string(value));
}
void PlayerPrefsConnector::WriteFloat(const std::string& key, float value) const {
    // fmt writes the shortest digits that read back as the same value, while std::to_string would
    // keep six decimals and turn 0.0000001 into zero.
    WriteString(key, fmt::format("{}", value));
}
void PlayerPrefsConnector::WriteDouble(const std::string& key, double value) const {
    WriteString(key, fmt::format("{}", value));
}
void PlayerPrefsConnector::WriteBool(const std::string& key, bool value) const {
    WriteString(key, value ? "True" : "False");
}

bool PlayerPrefsConnector::HasKey(const std::string& key) const { return Preferences::Has(GetPrefsKey(key)); }

void PlayerPrefsConnector::Clear() const {
    // Other preferences under the same subject stay, as only declared keys are in the map.
    for (const auto& [key, prefsKey] : keys) DeletePrefsKey(prefsKey);
}

void PlayerPrefsConnector::DeletePrefsKey(const std::string& prefsKey) { Preferences::Delete(prefsKey); }

}  // namespace framework
