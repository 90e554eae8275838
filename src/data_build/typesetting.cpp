/*
 * Swaps straight quotes for curly ones in English and some blanks for unbreakable ones in Russian,
 * in one walk through the UTF-8 text.
 */
#include "data_build/typesetting.h"

#include <algorithm>
#include <iterator>

namespace data_build {
namespace {

constexpr std::string_view Unbroken = "\u00A0";

// Leaves out the bytes 0x80 to 0xBF, which continue a letter in UTF-8: "не" has four bytes and
// counts as 2.
std::size_t Letters(std::string_view word) {
    return static_cast<std::size_t>(
        std::ranges::count_if(word, [](unsigned char byte) { return byte < 0x80 || byte > 0xBF; }));
}

bool IsNumber(std::string_view word) { return word.find_first_not_of("0123456789") == word.npos; }

// "в", "не", but not "я," and no mark or placeholder: Russian letters have two bytes.
bool IsShort(std::string_view word) {
    constexpr std::size_t Short = 2;
    constexpr std::string_view OfWordBefore[]{"же", "ли", "бы"};
    return Letters(word) <= Short && word.size() == 2 * Letters(word) &&
           std::ranges::find(OfWordBefore, word) == std::end(OfWordBefore);
}

}  // namespace

std::string TypesetEnglish(std::string_view text) {
    std::string set;
    bool isMark = false;  // as <b>, which nobody reads
    char before = ' ';
    for (const char letter : text) {
        // Set before the quotes are looked at and cleared after the closing bracket, so both
        // brackets belong to the mark. Meanwhile before keeps the letter ahead of the mark, so a
        // quote right behind a bold tag at the start of a text still opens.
        isMark = isMark || letter == '<';
        const bool opens = before == ' ' || before == '\n' || before == '(';
        if (letter == '"' && !isMark)
            set += opens ? "“" : "”";
        else if (letter == '\'' && !isMark)
            set += "’";
        else
            set += letter;
        if (!isMark) before = letter;
        isMark = isMark && letter != '>';
    }
    return set;
}

std::string TypesetRussian(std::string_view text) {
    constexpr int BlanksInTitle = 3;
    constexpr std::size_t Longest = 14;  // of what is held together, or narrow windows would need smaller letters
    if (std::ranges::count(text, ' ') <= BlanksInTitle) return std::string(text);
    std::string set;
    std::size_t held = 0;
    while (!text.empty()) {
        const std::string_view word = text.substr(0, text.find(' '));
        set += word;
        text.remove_prefix(word.size());
        if (text.empty()) break;
        text.remove_prefix(1);
        // Sums the letters of the words that are tied together. For "в 100 метрах" within a longer
        // text, 1 + 3 fits and then 4 + 6 fits, so all three stay on one line.
        held += Letters(word);
        const std::size_t next = Letters(text.substr(0, text.find(' ')));
        // An empty word, which two blanks in a row give, would pass as a number.
        const bool isHeld = !word.empty() && (IsShort(word) || IsNumber(word)) && held + next <= Longest;
        set += isHeld ? Unbroken : " ";
        if (!isHeld) held = 0;
    }
    return set;
}

}  // namespace data_build
