/*
 * Tests how records are written to JSON, read, repaired and read strictly. The JsonMembers tables
 * tie JSON names to members, while JsonText and JsonChoice cover types that are kept as text or
 * chosen by a number. Market brings many kinds of members together, so one record serves all the
 * tests. ReadJson merges a text into an existing record and throws JsonError at what it cannot
 * read; RepairJson drops such parts and reports them. The specialisations must stand before the
 * tests, because a template has to be specialised before its first use.
 */
#include "platform/json_record.h"

#include <gmock/gmock.h>

#include <list>

namespace {

using platform::JsonError;
using platform::JsonMember;
using platform::JsonNeed;
using platform::JsonStyle;

// Sweet follows None and so is 0. With the negative number and the gap before 7, a value cannot be
// mistaken for its position in the list.
NAMED_ENUM(Taste, None = -1, Sweet, Sour = 7);

struct Day {
    int number = 0;
    bool operator==(const Day&) const = default;
};

struct Crate {
    int weight = 3;
    // An empty text means that the crate is in order; any other text becomes the error message in
    // a strict reading.
    std::string Fault() const { return weight > 99 ? "nobody could lift it" : ""; }
    bool operator==(const Crate&) const = default;
};

struct Apple {
    int worms = 0;
    bool operator==(const Apple&) const = default;
};
struct Pear {
    bool isSoft = false;
    bool operator==(const Pear&) const = default;
};
using Fruit = std::variant<Apple, Pear>;

// The default values matter to the tests: compact writing leaves out simple members that equal
// those of a new Market, and a member missing from a text keeps what it had.
struct Market {
    int stalls = 1;
    std::int64_t visitors = 0;
    Taste taste = Taste::None;
    float price = -1;
    bool isOpen = false;
    std::optional<std::string> owner;
    std::string street = "Main";
    Day opened;
    Crate crate;
    std::optional<Crate> spare;
    std::list<Crate> crates;
    // Sour stands before Sweet although its number is larger, which shows that the map is written
    // in the order of insertion.
    platform::OrderedMap<Taste, int> sold{{Taste::Sour, 0}, {Taste::Sweet, 1}};
    platform::OrderedMap<int, std::vector<int>> rows;
    std::vector<Fruit> fruits;
    platform::FreeValues notes;
};

}  // namespace

template <>
struct platform::JsonText<Day> {
    static std::string Write(const Day& day) { return "day " + std::to_string(day.number); }
    static std::optional<Day> Read(const std::string& text) {
        // An empty result makes the reader report that the text is not understood.
        if (!text.starts_with("day ")) return std::nullopt;
        return Day{std::stoi(text.substr(4))};
    }
};

template <>
struct platform::JsonChoice<Fruit> {
    // The member of the JSON object whose number decides which fruit is made.
    static constexpr std::string_view key = "k";
    // Each number but 2 gives an apple, so "k":5 is read as one.
    static Fruit Make(int number) { return number == 2 ? Fruit(Pear()) : Fruit(Apple()); }
};

template <>
constexpr auto platform::JsonMembers<Crate> = std::tuple{JsonMember{"weight", &Crate::weight}};
// Required works both ways: reading fails without "w", and compact writing keeps it even at its
// default, as in {"w":0}. The pear below has no such mark and shrinks to {}.
template <>
constexpr auto platform::JsonMembers<Apple> = std::tuple{JsonMember{"w", &Apple::worms, JsonNeed::Required}};
template <>
constexpr auto platform::JsonMembers<Pear> = std::tuple{JsonMember{"s", &Pear::isSoft}};
// Members are written in the order of this table.
template <>
constexpr auto platform::JsonMembers<Market> = std::tuple{
    JsonMember{"stalls", &Market::stalls}, JsonMember{"visitors", &Market::visitors},
    JsonMember{"taste", &Market::taste},   JsonMember{"price", &Market::price},
    JsonMember{"isOpen", &Market::isOpen}, JsonMember{"owner", &Market::owner},
    JsonMember{"street", &Market::street}, JsonMember{"opened", &Market::opened},
    JsonMember{"crate", &Market::crate},   JsonMember{"spare", &Market::spare},
    JsonMember{"crates", &Market::crates}, JsonMember{"sold", &Market::sold},
    JsonMember{"rows", &Market::rows},     JsonMember{"fruits", &Market::fruits},
    JsonMember{"notes", &Market::notes},
};

namespace {

TEST(JsonRecord, WritesEveryMemberInOrder) {
    Market market;
    market.price = 4.99F;
    market.street = "Größe \"A\"\n";
    market.crates.emplace_back();
    // Ensure makes the missing row. JSON keys are texts, so the number -2 comes out as "-2".
    market.rows.Ensure(-2) = {5, 6};
    // The whole style writes unset optionals as null. An enum is a number as a value but a name as
    // a key: "taste":-1 against "Sour":0.
    EXPECT_EQ(platform::WriteJson(market, JsonStyle::Whole),
              R"({"stalls":1,"visitors":0,"taste":-1,"price":4.99,"isOpen":false,"owner":null,)"
              R"("street":"Größe \"A\"\n","opened":"day 0","crate":{"weight":3},"spare":null,)"
              R"("crates":[{"weight":3}],"sold":{"Sour":0,"Sweet":1},"rows":{"-2":[5,6]},"fruits":[],"notes":{}})");
}

TEST(JsonRecord, LeavesOutWhatANewRecordHoldsAnyway) {
    Market market;
    // Zero is not the default here, which is 1, so it has to be written.
    market.stalls = 0;
    market.fruits = {Apple{}, Pear{}};
    // Unchanged numbers, texts, optionals and notes are left out, but records, lists and maps
    // stay, if need be as {} or [].
    EXPECT_EQ(platform::WriteJson(market, JsonStyle::Compact),
              R"({"stalls":0,"crate":{},"crates":[],"sold":{"Sour":0,"Sweet":1},"rows":{},"fruits":[{"w":0},{}]})");
}

TEST(JsonRecord, MergesADocumentIntoTheRecord) {
    Market market;
    // An empty object for the crate must leave this 8 alone.
    market.crate.weight = 8;
    // The list from the text is added behind this crate: {} becomes a new crate with the default
    // weight 3, and then comes the one with 2.
    market.crates = {{1}};
    platform::ReadJson(R"({"unknown":[{}],"visitors":5000000000,"taste":7,"owner":"Ann","opened":"day 4","crate":{},
                           "spare":{"weight":9},"crates":[{},{"weight":2}],"sold":{"7":4,"None":2},
                           "rows":{"3":null},"fruits":[{"k":2,"s":true},{"w":1,"k":5}],
                           "notes":{"low":0.25,"one":1,"on":true,"deep":{"a":[1,"x"]}}})",
                       market);
    // Five thousand million does not fit into 32 bits, so this shows that the full 64 are read.
    EXPECT_EQ(market.visitors, 5000000000);
    EXPECT_EQ(market.taste, Taste::Sour);
    EXPECT_EQ(market.owner, "Ann");
    EXPECT_EQ(market.opened.number, 4);
    EXPECT_EQ(market.crate.weight, 8);
    EXPECT_EQ(market.spare, Crate{9});
    EXPECT_EQ(market.crates, (std::list<Crate>{{1}, {3}, {2}}));
    // Keys may be numbers or names. "7" finds Sour and replaces its 0, Sweet keeps its 1, and None
    // is added at the end.
    EXPECT_EQ(market.sold, (platform::OrderedMap<Taste, int>{{Taste::Sour, 4}, {Taste::Sweet, 1}, {Taste::None, 2}}));
    // A row that is null leaves no entry, not even an empty one.
    EXPECT_TRUE(market.rows.empty());
    EXPECT_THAT(market.fruits, testing::ElementsAre(Fruit(Pear{true}), Fruit(Apple{1})));
    EXPECT_EQ(market.notes.Number("low", 7), 0.25);
    EXPECT_EQ(market.notes.Number("one", 7), 1);
    // True is not taken for the number 1, so the fallback comes back.
    EXPECT_EQ(market.notes.Number("on", 7), 7);
    EXPECT_TRUE(market.notes.Bool("on", false));
    // A nested value is kept as its JSON text, without blanks.
    EXPECT_EQ(*market.notes.texts.Find("deep"), R"({"a":[1,"x"]})");
}

TEST(JsonRecord, KeepsEveryFloat) {
    // Each number is written with just enough digits to give the same float again, and with a
    // decimal point even when it is whole. The last one is about the smallest normal float.
    for (const auto& [number, text] : std::vector<std::pair<float, std::string>>{{-1, "-1.0"},
                                                                                 {0.1F, "0.1"},
                                                                                 {16777216, "16777216.0"},
                                                                                 {1e30F, "1.0e+30"},
                                                                                 {1.17549435e-38F, "1.1754944e-38"}}) {
        Market market;
        market.price = number;
        const std::string written = platform::WriteJson(market, JsonStyle::Whole);
        // The comma after the number makes sure that no further digits follow.
        EXPECT_THAT(written, testing::HasSubstr("\"price\":" + text + ","));
        Market read;
        platform::ReadJson(written, read);
        EXPECT_EQ(read.price, number);
    }
}

TEST(JsonRecord, NamesThePlaceThatCannotBeRead) {
    // The path in a message leads to the exact place, such as crates[1].weight. 3000000000 is too
    // large for the int `stalls`, whose limit is 2147483647, and 18446744073709551615 is beyond
    // the signed 64 bits of `visitors`.
    for (const auto& [text, problem] : std::vector<std::pair<std::string, std::string>>{
             {"", "not a JSON document"},
             {"{\"stalls\":1", "not a JSON document"},
             {"[]", "the document: an object is expected"},
             {"null", "the document: an object is expected"},
             {R"({"stalls":"1"})", "stalls: a whole number is expected"},
             {R"({"stalls":null})", "stalls: a whole number is expected"},
             {R"({"stalls":3000000000})", "stalls: the number is too large"},
             {R"({"visitors":18446744073709551615})", "visitors: the number is too large"},
             {R"({"isOpen":1})", "isOpen: true or false is expected"},
             {R"({"crates":[{},{"weight":1.5}]})", "crates[1].weight: a whole number is expected"},
             {R"({"crates":{}})", "crates: a list is expected"},
             {R"({"sold":{"Bitter":1}})", "sold.Bitter: the key is not known"},
             {R"({"opened":"1 May"})", "opened: the text is not understood"},
             {R"({"fruits":[{"w":1}]})", "fruits[0]: \"k\" is missing"},
             {R"({"fruits":[{"k":1}]})", "fruits[0]: \"w\" is missing"},
             {R"({"notes":{"a":)" + std::string(9999, '[') + std::string(9999, ']') + "}}",
              "notes.a: the value is nested"},
         }) {
        Market market;
        try {
            platform::ReadJson(text, market);
            // Reached only if nothing was thrown. The text is cut because the nested case is
            // almost 20000 characters long.
            ADD_FAILURE() << text.substr(0, 99) << " was read";
        } catch (const JsonError& error) {
            EXPECT_THAT(error.what(), testing::StartsWith(problem));
        }
    }
}

TEST(JsonRecord, IsRepairedWithoutWhatCannotBeRead) {
    Market market;
    const platform::JsonFaults faults =
        platform::RepairJson(R"({"stalls":"1","visitors":7,"owner":[],"opened":"1 May","crate":{"weight":{}},
                                 "spare":{"weight":null},"crates":[{},7,{"weight":2}],
                                 "sold":{"Sour":null,"Bitter":1,"Sweet":5},"rows":{"3":[1,"2",3]},"fruits":[{}]})",
                             market);
    // What cannot be read costs only itself. `stalls` keeps its default and is left out, the 7
    // vanishes from the crates and "2" from the row, Sour stays 0 after the null, and the fruit
    // without "k" is dropped.
    EXPECT_EQ(platform::WriteJson(market, JsonStyle::Compact),
              R"({"visitors":7,"crate":{},"spare":{},"crates":[{},{"weight":2}],)"
              R"("sold":{"Sour":0,"Sweet":5},"rows":{"3":[1,3]},"fruits":[]})");
    EXPECT_THAT(faults.unknownKeys, testing::ElementsAre("sold.Bitter: the key is not known"));
    // The nine are stalls, owner, opened, crate.weight, spare.weight, crates[1], sold.Sour, the
    // "2" in the row and fruits[0].
    EXPECT_THAT(faults.wrongValues, testing::SizeIs(9));
    // A document that is not an object leaves nothing to repair, so even RepairJson throws.
    EXPECT_THROW(platform::RepairJson("[]", market), JsonError);
}

TEST(JsonRecord, NamesEachWordThatNobodyReadsInAStrictReading) {
    const auto read = [](const std::string& text) -> std::string {
        Market market;
        try {
            platform::ReadJson(text, market);
            return "";
        } catch (const JsonError& error) {
            return error.what();
        }
    };
    // The line breaks are part of the test, as the messages name the lines.
    const std::string slips =
        "{\"stals\": 2,\n \"crates\": [{},\n  {\"wheight\": 1}],\n \"sold\": {\"Sweat\": 1}, "
        "\"taste\": 3,\n \"fruits\": [{\"k\": 2, \"w\": 1}]}";
    EXPECT_EQ(read(R"({"stals": 2, "crates": [{"wheight": 1}]})"), "") << "it may come from a newer version";
    // Readings are strict while this object lives, also those made through the lambda defined
    // before it.
    const platform::StrictReading strict;
    EXPECT_EQ(read(slips),
              "line 3: crates[1].wheight: nobody reads this word; there is weight\n"
              "line 4: sold.Sweat: the key is not known; there is Sweet\n"
              "line 5: fruits[0].w: nobody reads this word; there are s, k\n"
              "line 1: stals: nobody reads this word; there is stalls\n"
              "line 4: taste: the number is not known");
    // The word and the number are fine, but 100 is above the 99 that Fault allows.
    EXPECT_EQ(read(R"({"crates": [{}, {"weight": 100}]})"), "crates[1]: nobody could lift it");
    EXPECT_EQ(read("{\"stalls\": 1,\n \"stalls\": 2}"), "line 2: \"stalls\" stands twice in one place");
    // Free notes may hold any name, "k" counts as read, and null is allowed for an optional.
    EXPECT_EQ(read(R"({"notes": {"free": 1}, "fruits": [{"k": 2, "s": true}], "spare": null})"), "");
}

}  // namespace
