/*
 * Turns a folder of JSON files into rows for the localization table, two for each text. ReadTexts
 * goes through the files in order and sends each text to AddText, which throws on the first rule
 * that the text breaks. The checks look at what is put into a text, such as {0}, apart from its
 * words, by way of Inserted and BesideInserted. Typesetting comes last, so the checks see the
 * texts as they were written.
 */
#include "data_build/texts.h"

#include <algorithm>
#include <cctype>
#include <map>
#include <set>
#include <stdexcept>
#include <string_view>

#include "data_build/slips.h"
#include "data_build/typesetting.h"
#include "platform/files.h"

namespace data_build {
namespace {

namespace fs = std::filesystem;

// "{0}", "<sprite=3>", "%username%"
std::set<std::string> Inserted(const std::string& text) {
    // An opening sign and its closing one stand at the same index: { is at 0, and so is }.
    constexpr std::string_view opening = "{<%", closing = "}>%";
    std::set<std::string> inserted;
    for (std::size_t at = text.find_first_of(opening); at != text.npos; at = text.find_first_of(opening, at + 1)) {
        const std::size_t end = text.find(closing[opening.find(text[at])], at + 1);
        if (end == text.npos) continue;
        const std::string found = text.substr(at, end + 1 - at);
        if (found.find(' ') != found.npos) continue;  // as in "50 % of 20 %"
        inserted.insert(found);
        // Going on behind the closing sign keeps it from opening the next find: %a%b% gives %a%
        // but not %b%.
        at = end;
    }
    return inserted;
}

// Russian letters begin with one of two bytes.
bool IsRussian(const std::string& text) { return text.find_first_of("\xD0\xD1") != text.npos; }

std::string BesideInserted(std::string text) {
    for (const std::string& word : Inserted(text))
        for (std::size_t at = text.find(word); at != text.npos; at = text.find(word)) text.erase(at, word.size());
    return text;
}

// Without its inserts {0}/{1} is a mere slash, so such a text may be the same in both languages.
bool HasWords(const std::string& text) {
    return std::ranges::any_of(BesideInserted(text), [](unsigned char letter) { return std::isalpha(letter); });
}

// A window that puts a value into a text with such a brace would not open.
bool HasLooseBrace(const std::string& text) { return BesideInserted(text).find_first_of("{}") != text.npos; }

bool IsBlank(const std::string& text) { return text.find_first_not_of(' ') == text.npos; }

}  // namespace

void AddText(std::vector<game::DBLocalization>& rows, const std::string& key, const game::WrittenText& text) {
    if (key.empty()) throw std::runtime_error("the text \"" + text.en + "\" has no key");
    // Goes first, so that the two checks below can quote the language that is there.
    if (IsBlank(text.en) && IsBlank(text.ru)) throw std::runtime_error("the text " + key + " is empty");
    if (IsBlank(text.en)) throw std::runtime_error("the text \"" + text.ru + "\" has no English one, \"en\"");
    if (IsBlank(text.ru)) throw std::runtime_error("the text \"" + text.en + "\" has no Russian one, \"ru\"");
    if (IsRussian(text.en)) throw std::runtime_error("the English text " + key + " has Russian letters");
    if (text.en == text.ru && HasWords(text.en)) throw std::runtime_error("the text " + key + " isn't translated");
    // Sets are compared, so a language may put its values in another order or repeat one.
    if (Inserted(text.en) != Inserted(text.ru))
        throw std::runtime_error("what is put into the text " + key + " differs between its languages");
    if (HasLooseBrace(text.en) || HasLooseBrace(text.ru))
        throw std::runtime_error("the text " + key + " has a brace too many or too few; a value is written as in {0}");
    // The set is sorted, so {0} comes before {1}. The counter moves on for a word with a brace
    // alone: with {0} and {2}, the second is held against {1} and refused.
    int values = 0;
    for (const std::string& word : Inserted(text.en))
        if ((word.front() == '%' && word != "%username%") ||
            (word.front() == '{' && word != "{" + std::to_string(values++) + "}"))
            throw std::runtime_error("nothing is put into the text " + key + " for " + word +
                                     "; there are %username%, and {0}, {1} one after the other");
    rows.push_back({.key = key, .lang = "en", .val = TypesetEnglish(text.en), .keyHint = text.hint});
    rows.push_back({.key = key, .lang = "ru", .val = TypesetRussian(text.ru), .keyHint = text.hint});
}

std::vector<game::DBLocalization> ReadTexts(const fs::path& folder) {
    std::vector<fs::path> files{fs::directory_iterator(folder), {}};
    // A directory is listed in no fixed order. Sorting makes the order of the rows, and the file
    // that is named for a double key, the same on each run.
    std::ranges::sort(files);
    std::vector<game::DBLocalization> rows;
    std::map<std::string, fs::path> keys;
    Slips slips;
    for (const fs::path& file : files) {
        if (file.extension() != ".json") continue;
        platform::OrderedMap<std::string, game::WrittenText> texts;
        slips.In(file, [&] { platform::ReadJson(platform::Files::Read(file).value(), texts); });
        for (const auto& entry : texts)
            slips.In(file, [&] {
                const auto& [key, text] = entry;
                // When the key is known, emplace changes nothing, and other leads to the file that
                // had it before.
                const auto [other, isNew] = keys.emplace(key, file);
                if (!isNew) throw std::runtime_error(key + " stands in " + other->second.string() + ", too");
                AddText(rows, key, text);
            });
    }
    slips.Throw();
    return rows;
}

}  // namespace data_build
