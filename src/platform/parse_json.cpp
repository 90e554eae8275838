/*
 * Parses JSON so that faults can be told by line and in plain words, and finds the line of a value
 * again later. Both parses feed the library through LineCounter, which counts into a variable of
 * the caller, and the callbacks read that variable as each piece arrives. ParseOwnJson also
 * refuses a name that stands twice in one object. LineOf lets WayFinder follow the parser and
 * notes the line where the wanted way first turns up.
 */
#include "platform/parse_json.h"

#include <fmt/format.h>

#include <iterator>
#include <nlohmann/json.hpp>
#include <set>
#include <string>
#include <vector>

#include "platform/json_error.h"

namespace platform {
namespace {

using Json = nlohmann::ordered_json;
using Event = Json::parse_event_t;

// Counts the lines while the parser goes on.
struct LineCounter {
    using iterator_category = std::input_iterator_tag;
    using value_type = char;
    using difference_type = std::ptrdiff_t;
    using pointer = const char*;
    using reference = const char&;

    reference operator*() const { return *at; }
    // A line break counts when the sign after it is passed. The parser sees that a number is over
    // by reading the break behind it, and the callback must still get the number's own line.
    LineCounter& operator++() {
        *lines += isEnd;  // only now, as the parser reads one sign ahead
        isEnd = *at++ == '\n';
        return *this;
    }
    bool operator==(const LineCounter& other) const { return at == other.at; }
    bool operator!=(const LineCounter& other) const { return at != other.at; }

    const char* at;
    // A pointer, because the parser works on copies of the iterator and the count has to reach the
    // caller.
    int* lines;
    bool isEnd = false;
};

// Knows the way to what the parser has just read.
class WayFinder {
public:
    // Gives the way of what has just begun, and nothing at an end. In {"shop":{"items":[5,7]}} the
    // 7 gives shop.items[1]. A name and its value give the same way, the name first.
    std::string Enter(Event event, const Json& value) {
        switch (event) {
            case Event::key:
                around.back().key = value.get<std::string>();
                return Here();
            case Event::object_start:
            case Event::array_start: {
                // Must come before the push: it counts the new container as an item of the one
                // around it.
                std::string way = Item();
                around.push_back({way, event == Event::array_start, -1, ""});
                return way;
            }
            case Event::object_end:
            case Event::array_end:
                around.pop_back();
                return "";
            case Event::value:
                return Item();
        }
        return "";
    }

private:
    // The index is used in a list only and starts at -1, as Item adds 1 before each item. The key
    // is used in an object only.
    struct Container {
        std::string way;
        bool isList;
        int index;
        std::string key;
    };
    std::string Item() {
        if (around.empty()) return "";
        if (around.back().isList) ++around.back().index;
        return Here();
    }
    std::string Here() const {
        const Container& in = around.back();
        if (in.isList) return fmt::format("{}[{}]", in.way, in.index);
        return in.way.empty() ? in.key : in.way + '.' + in.key;
    }

    std::vector<Container> around;
};

// The slips that are made most, by what the parser says of them.
struct Slip {
    std::string_view said, meant;
};
// The first that fits wins, so special ones stand before general ones: "object key - unexpected
// '}'" would also fit "object key". The pieces must match the library's wording, else InPlainWords
// falls back to its message.
constexpr Slip Slips[]{
    {"unexpected end of input", "a bracket or a brace isn't closed"},
    {"; expected end of input", "there is a bracket or a brace too many before this"},
    {"unexpected '}'; expected ']'", "it closes with } what begins with ["},
    {"unexpected ']'; expected '}'", "it closes with ] what begins with {"},
    {"object key - unexpected '}'", "there is a comma too many before this"},
    {"value - unexpected ']'", "there is a comma too many before this"},
    {"object - invalid literal; last read: '\"",
     "there is a \" too many or too few before this; inside a text it is written \\\""},
    {"array - invalid literal; last read: '\"",
     "there is a \" too many or too few before this; inside a text it is written \\\""},
    {"expected '}'", "a comma is missing before this"},
    {"expected ']'", "a comma is missing before this"},
    {"expected ':'", "a colon is missing before this"},
    {"must be escaped", "a text isn't closed with \", or holds a line break"},
    {"invalid literal", "a text needs \" around it"},
    {"object key", "a name needs \" around it"},
};

// A bracket too few or too many is often noticed only at the end. Then the message also names the outermost member that
// began last, where the slip probably is.
std::string InPlainWords(std::string_view said, const std::string& lastBegun) {
    constexpr std::string_view Before = "parse error at ";
    const std::size_t at = said.find(Before), end = said.find(": ", at);
    if (at != said.npos && end != said.npos)
        for (const Slip& slip : Slips)
            if (said.find(slip.said, end) != said.npos)
                return fmt::format(
                    "{}: {}{}", said.substr(at + Before.size(), end - at - Before.size()), slip.meant,
                    slip.said.ends_with("end of input") && !lastBegun.empty() ? ", in " + lastBegun : "");
    // Without a known slip the library's words stay, less the name of the error in brackets before
    // them.
    return std::string(said.substr(said.find("] ") + 2));
}

}  // namespace

Json ParseOwnJson(std::string_view text, Notes notes) {
    int line = 1;
    // One set for each object that is open, so the same name may stand in different objects but
    // not twice in one.
    std::vector<std::set<std::string>> names;
    std::string lastBegun;
    const auto notice = [&](int, Event event, Json& value) {
        if (event == Event::object_start) names.emplace_back();
        if (event == Event::object_end) names.pop_back();
        // The library alone would take a repeated name without a word.
        if (event == Event::key && !names.back().insert(value).second)
            throw JsonError(fmt::format("line {}: \"{}\" stands twice in one place", line, value.get<std::string>()));
        // Just one object is open, so this is a name in the outermost one.
        if (event == Event::key && names.size() == 1) lastBegun = value.get<std::string>();
        return true;
    };
    try {
        return Json::parse(LineCounter{text.data(), &line}, LineCounter{text.data() + text.size(), &line}, notice, true,
                           notes == Notes::ArePassedOver);
    } catch (const Json::exception& error) {
        throw JsonError(InPlainWords(error.what(), lastBegun));
    }
}

// Gives 0 for a text without line breaks and for a way that isn't found, and Place then leaves the
// line out.
int LineOf(std::string_view way, std::string_view text) {
    if (text.find('\n') == text.npos) return 0;
    int line = 1, found = 0;
    WayFinder finder;
    const auto notice = [&](int, Event event, Json& value) {
        // The first match is kept, so a member is placed at its name even when its value begins
        // some lines below.
        if (finder.Enter(event, value) == way && found == 0) found = line;
        return true;
    };
    // Runs for the callback's sake. Exceptions are off, so a broken text just ends the search, and
    // notes in the text are passed over.
    const Json all = Json::parse(LineCounter{text.data(), &line}, LineCounter{text.data() + text.size(), &line}, notice,
                                 false, true);
    return found;
}

}  // namespace platform
