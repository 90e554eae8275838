/*
 * Reads JSON step by step from the front of left, which shrinks as signs are taken. The caller
 * leads: it opens an object or list, asks NextKey or HasNextItem with a flag that starts as true,
 * and must read or skip each value before it asks again. Numbers, keys and raw texts are views
 * into the source, so that must outlive them. Bad input ends in a SavedError.
 */
#include "framework/profile/saved/saved_reader.h"

#include <fmt/core.h>

#include <algorithm>
#include <charconv>

namespace framework {
namespace {

// Encodes a letter in one to four bytes, the first of which shows the length. For 0x20AC the parts
// are 0x2, 0x02 and 0x2C, which gives E2 82 AC.
void AppendUtf8(std::string& text, std::uint32_t letter) {
    const auto add = [&](std::uint32_t byte) { text += static_cast<char>(byte); };
    if (letter < 0x80) return add(letter);
    if (letter < 0x800) {
        add(0xC0 | letter >> 6);
    } else {
        if (letter < 0x10000) {
            add(0xE0 | letter >> 12);
        } else {
            add(0xF0 | letter >> 18);
            add(0x80 | (letter >> 12 & 0x3F));
        }
        add(0x80 | (letter >> 6 & 0x3F));
    }
    add(0x80 | (letter & 0x3F));
}

// The four digits behind \u.
std::uint32_t TakeCode(std::string_view& written) {
    std::uint32_t code = 0;
    const std::string_view digits = written.substr(0, 4);
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), code, 16);
    // The conversion stops at the first sign that is no hex digit, so 12G4 is caught by the check
    // of end.
    if (digits.size() < 4 || error != std::errc() || end != digits.data() + 4)
        throw SavedError("an escape in a text has too few digits");
    written.remove_prefix(4);
    return code;
}

// Letters above 0xFFFF are written as two escapes. For D83D and DE00 the sum is 0x10000 + 0xF400 +
// 0x200, or 0x1F600.
std::uint32_t TakeLetter(std::string_view& written) {
    const std::uint32_t code = TakeCode(written);
    if (code < 0xD800 || code > 0xDFFF) return code;
    constexpr std::uint32_t NoLetter = 0xFFFD;  // for half a surrogate pair
    if (code > 0xDBFF || !written.starts_with("\\u")) return NoLetter;
    written.remove_prefix(2);
    const std::uint32_t second = TakeCode(written);
    return second < 0xDC00 || second > 0xDFFF ? NoLetter : 0x10000 + ((code - 0xD800) << 10) + (second - 0xDC00);
}

}  // namespace

void SavedReader::Fail(const char* problem) const {
    // What is no longer in left has been taken, so the difference is the position.
    throw SavedError(fmt::format("{} at byte {}", problem, length - left.size()));
}

// Skips white space and shows the next sign without taking it. At the end of the text it gives a
// zero sign.
char SavedReader::Next() {
    left.remove_prefix(std::min(left.find_first_not_of(" \t\r\n"), left.size()));
    return left.empty() ? '\0' : left.front();
}

bool SavedReader::TakeIf(char letter) {
    if (Next() != letter || left.empty()) return false;
    left.remove_prefix(1);
    return true;
}

void SavedReader::Take(char letter, const char* problem) {
    if (!TakeIf(letter)) Fail(problem);
}

// Checks only the start: after nullx the x stays in left, for the next step to refuse.
bool SavedReader::TakeWord(std::string_view word) {
    Next();
    if (!left.starts_with(word)) return false;
    left.remove_prefix(word.size());
    return true;
}

bool SavedReader::TakeNull() { return TakeWord("null"); }

bool SavedReader::Bool() {
    if (TakeWord("true")) return true;
    if (!TakeWord("false")) Fail("true or false is expected");
    return false;
}

// Takes a run of signs that can occur in a number. A run such as 1-2 passes here and is refused by
// the callers, which check that all of it was converted.
std::string_view SavedReader::Number() {
    Next();
    const std::string_view digits = left.substr(0, left.find_first_not_of("+-.0123456789eE"));
    if (digits.empty() || digits.front() == '+') Fail("a number is expected");
    left.remove_prefix(digits.size());
    return digits;
}

std::int64_t SavedReader::Whole(std::int64_t least, std::int64_t most) {
    const std::string_view digits = Number();
    std::int64_t number = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    // Refuses 1.5 and 1e3, where the conversion stops early, and numbers beyond 64 bits.
    if (error != std::errc() || end != digits.data() + digits.size()) Fail("a whole number is expected");
    if (number < least || number > most) Fail("the number is too large");
    return number;
}

float SavedReader::Float() {
    const std::string_view digits = Number();
    float number = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    if (error != std::errc() || end != digits.data() + digits.size()) Fail("a number is expected");
    return number;
}

std::string_view SavedReader::Raw() {
    Take('"', "a text is expected");
    // A backslash counts together with the sign after it, so an escaped quote does not end the
    // text. A backslash at the very end moves end past the size, which the check below covers.
    std::size_t end = 0;
    while (end < left.size() && left[end] != '"') end += left[end] == '\\' ? 2 : 1;
    if (end >= left.size()) Fail("a text has no end");
    const std::string_view raw = left.substr(0, end);
    left.remove_prefix(end + 1);
    return raw;
}

std::string SavedReader::Text() { return Unescape(Raw()); }

std::string SavedReader::Unescape(std::string_view written) {
    // The two strings go together by position: n is at 5 in Signs, and Meant has the line break at
    // 5.
    constexpr std::string_view Signs = "\"\\/btnfr", Meant = "\"\\/\b\t\n\f\r";
    std::string text;
    while (!written.empty()) {
        const std::size_t plain = std::min(written.find('\\'), written.size());
        text += written.substr(0, plain);
        written.remove_prefix(plain);
        if (written.empty()) break;
        const char sign = written.size() > 1 ? written[1] : '\0';
        written.remove_prefix(std::min<std::size_t>(2, written.size()));
        if (const std::size_t known = Signs.find(sign); sign && known != Signs.npos)
            text += Meant[known];
        else if (sign == 'u')
            AppendUtf8(text, TakeLetter(written));
        else
            throw SavedError("there is an unknown escape in a text");
    }
    return text;
}

// The key is returned as written, with its escapes. A comma before the closing brace fails, as Raw
// then finds no quote.
std::optional<std::string_view> SavedReader::NextKey(bool& isFirst) {
    if (TakeIf('}')) return std::nullopt;
    if (!isFirst) Take(',', "a comma or the end of the object is expected");
    isFirst = false;
    const std::string_view key = Raw();
    Take(':', "a colon is expected");
    return key;
}

// After a comma the item itself is not checked, so in [1,] it is the next read that fails.
bool SavedReader::HasNextItem(bool& isFirst) {
    if (TakeIf(']')) return false;
    if (!isFirst) Take(',', "a comma or the end of the list is expected");
    isFirst = false;
    return true;
}

void SavedReader::SkipPlain() {
    if (Next() == '"') return void(Raw());
    if (TakeWord("true") || TakeWord("false") || TakeNull()) return;
    const std::string_view digits = Number();
    double number = 0;  // of any size
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    // A number out of range, such as 1e999, is accepted, since it is only skipped.
    if (error == std::errc::invalid_argument || end != digits.data() + digits.size()) Fail("a value is expected");
}

// Without recursion, so that no depth is too deep for it.
void SavedReader::Skip() {
    std::string open;  // the brackets that wait for their ends
    bool isFirst = true;
    do {
        if (!open.empty()) {
            const bool goesOn = open.back() == '{' ? NextKey(isFirst).has_value() : HasNextItem(isFirst);
            if (!goesOn) {
                open.pop_back();
                // The list or object around the closed one has now had a value, so a comma or its
                // end must follow. In [{"a":1}] the brace is popped first, then the bracket, and
                // the loop ends.
                isFirst = false;
                continue;
            }
        }
        if (const char next = Next(); next == '{' || next == '[') {
            left.remove_prefix(1);
            open += next;
            isFirst = true;
        } else {
            SkipPlain();
        }
    } while (!open.empty());
}

void SavedReader::End() {
    // White space may follow the value, but nothing else.
    if (Next(); !left.empty()) Fail("the end is expected");
}

}  // namespace framework
