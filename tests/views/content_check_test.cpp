/*
 * Spoils a small, sound set of content in one place at a time and looks in the log for the line
 * that names the fault. The fixture writes the files into a folder of its own and makes that the
 * content folder; Check then loads it afresh and returns the number of faults, while the log
 * gathers in the lines of ViewsTest. Till and Prices play a window's class and a settings file, so
 * that words and values in the content can be held against code. The first two tests pin down what
 * must pass, the other three what must be reported.
 */
#include "views/content_check.h"

#include "platform/content_names.h"
#include "platform/shared_settings.h"
#include "platform/stage/text_view.h"
#include "views/asked_view.h"
#include "views/content.h"
#include "views_test.h"

namespace views {
namespace {

// What Shop's layout is held against. The operations do nothing, as the tests look at their names
// and at the kind of value they take: OnTaken wants a number, so a button that hands it "all" is a
// fault.
class Till : public View {
public:
    // A wrong picture is reported with its key: "gems" set to "tyle" is named as goods.gems.
    platform::OrderedMap<std::string, platform::PictureName> goods;

private:
    Part<stage::TextView> price{*this, "Price"};
    // Bell may be missing, so a part misspelt as Bel leaves no gap to report; the test expects the
    // near miss itself to be named.
    Part<> bell{*this, "Bell", Missing::IsAllowed};
    Operation buy{*this, "OnBuyClicked", [] {}};
    Operation take{*this, "OnTaken", [](int) {}};
    Operation leave{*this, "OnCloseClicked", [] {}};
};

// The shape of settings/prices.json. Entries are reported by index from 0, so a bad second name is
// names[1].
struct Prices {
    std::vector<platform::TextKey> names;
    std::vector<platform::PictureName> pictures;
};

}  // namespace
}  // namespace views

// A template has to be specialised in a namespace that encloses it, so views is closed here and
// opened again below.
template <>
constexpr auto platform::JsonMembers<views::Till> = std::tuple{JsonMember{"goods", &views::Till::goods}};
// The strings are the words the file may use: "picture" is reported as unread, with "pictures"
// offered instead.
template <>
constexpr auto platform::JsonMembers<views::Prices> =
    std::tuple{JsonMember{"names", &views::Prices::names}, JsonMember{"pictures", &views::Prices::pictures}};

namespace views {
namespace {

// Content without a fault, for tests to spoil.
class ContentCheckTest : public ViewsTest {
protected:
    ContentCheckTest() {
        platform::ComponentTypes::Add<Till>();
        // Static, so it is made once however many tests run, and outlives each fixture.
        static AskedView till("Shop");
        till.Is<Till>();
        platform::FrameLoop::Reset();
        platform::Files::SetContentFolder(folder);
        Write("art/sprites.txt", "");
        Write("sounds/button-press.wav", "");
        Write("texts/shop.json", R"({"buy": {"ru": "Беру", "en": "Take it"}})");
        // This ties two files together: whoever plays spin needs a part called Face to squash and,
        // at 0.5 s, somebody who knows OnBuyClicked. Renaming Face in Shop is therefore reported
        // as a fault of spin.
        Write(
            "clips/coin.json",
            R"({"spin": {"length": 1, "tracks": {"Face": {"scaleX": [[0, 1], [1, 0]]}}, "markers": [[0.5, "OnBuyClicked"]]}})");
        Write("templates/widgets.json", R"({"Drop Down List": {}, "Drop Down Option": {}})");
        Write("templates/shop.json", Shop);
        Write("settings/prices.json", "{}");
    }
    // This runs before the member folder is destroyed, so the content folder is back to the usual
    // one by the time the test's own goes.
    ~ContentCheckTest() override { platform::Files::SetContentFolder(usual); }

    void Write(const std::string& file, const std::string& content) { platform::Files::Write(folder / file, content); }

    int Check() {
        // Emptied first, so that a test sees what this run has logged, loading included, and
        // nothing of the run before.
        lines.clear();
        ContentCheck check;
        LoadContent();
        return check.Run();
    }

    static constexpr const char* Shop = R"({
        "Shop": {"Till": {}, "ClipPlayer": {"clips": "coin"}, "parts": {
            "Face": {"SpriteView": {"sprite": "tile"}},
            "Buy": {"Rect": {"size": [200, 80]}, "Button": {"calls": "OnBuyClicked"}, "parts": {
                "Price": {"TextView": {"text": "buy", "size": 40}}}}}}})";

    // Members are initialised before the constructor's body runs, so this still gets the folder
    // that was set before the test changed it.
    const std::filesystem::path usual = platform::Files::ContentFolder();
    TestFolder folder;
};

TEST_F(ContentCheckTest, PassesSoundContent) {
    // An empty file will do: the settings ask for rug, the bare name without folder or ending. The
    // empty picture name beside it must pass too.
    Write("downloads/room_1/rug.png", "");
    Write("settings/prices.json", R"({"names": ["buy"], "pictures": ["tile", "rug", ""]})");
    // The inner brackets keep the macro from taking the comma between the template arguments for
    // one of its own.
    EXPECT_TRUE((platform::ShippedSettings<Prices, "prices">().names.size() == 1));
    EXPECT_EQ(Check(), 0);
    EXPECT_TRUE(lines.empty());
}

// One is as large as its text, one is tilted, and the last one is still to be scrolled into sight.
TEST_F(ContentCheckTest, PassesButtonsThatCanBePressed) {
    // Shade covers the whole shelf but comes first, so the buttons after it lie above it and can
    // be pressed. In List two rows of 290 make 580 in a frame 300 high, so they can't both be in
    // sight at once. A button that calls nothing is a fault in Shop but must pass here.
    Write("templates/shelf.json", R"({"Shelf": {"Rect": {"fill": 0}, "parts": {
        "Shade": {"Rect": {"fill": 0}, "PointerTarget": {}},
        "More": {"at": [0, 400], "TextView": {"text": "buy", "size": 40}, "Button": {}},
        "Label": {"at": [500, 0], "angle": 45, "Rect": {"size": [100, 100]}, "Button": {}},
        "List": {"Rect": {"size": [600, 300]}, "Mask": {}, "Scroll": {}, "parts": {"Rows": {"Column": {}, "parts": {
            "1": {"Rect": {"size": [500, 290]}, "Button": {}}, "2": {"Rect": {"size": [500, 290]}, "Button": {}}}}}}}}})");
    EXPECT_EQ(Check(), 0);
    EXPECT_THAT(lines, testing::IsEmpty());
}

TEST_F(ContentCheckTest, NamesEachFaultWithItsFileTemplateAndPart) {
    struct Case {
        // The first place where "from" stands is replaced by "to", so "from" must be long enough
        // to hit the right one.
        std::string from, to;  // in the template
        // Just the start of the line, so that what follows, such as measurements, may change
        // freely.
        std::string line;
    };
    // The number of braces in "from" decides where a new part lands. After "size": 40 the four
    // braces close TextView, Price, the parts of Buy and Buy itself, so Glass, Veil and Sell
    // become later neighbours that lie over the button. Shine goes in after two braces and is thus
    // a part of Buy, yet still takes the press. Scaling Buy by 0.1 turns 200 x 80 into 20 x 8, too
    // small for a finger.
    const Case cases[]{
        {R"("Face": {)", R"("Price": {"TextView": {}}, "Face": {)", "shop.json: Screen/Shop: 2 parts are called Price"},
        {R"("Price": {)", R"("Cost": {)", "shop.json: Screen/Shop: there is no part called Price"},
        {R"("Face": {)", R"("Bel": {}, "Face": {)",
         "shop.json: Screen/Shop: the part Bel is nearly Bell, which its class would take"},
        {R"("Buy": {)", R"("Buy": {"at": [2000, 0], )",
         "shop.json: Screen/Shop/Buy: this button lies beside the screen"},
        {R"("size": 40}}}})", R"("size": 40}}}}, "Glass": {"Rect": {"size": [300, 200]}, "PointerTarget": {}})",
         "shop.json: Screen/Shop/Buy: nobody can press this button, as Glass lies over it"},
        {R"("size": 40}}}})", R"("size": 40}}}}, "Veil": {"Rect": {"fill": 0}, "PointerTarget": {}})",
         "shop.json: Screen/Shop/Buy: nobody can press this button, as Veil lies over it"},
        {R"("size": 40}}}})",
         R"("size": 40}}}}, "Sell": {"Rect": {"size": [300, 200]}, "Button": {"calls": "OnTaken"}})",
         "shop.json: Screen/Shop/Buy: nobody can press this button, as Sell lies over it"},
        {R"("size": 40}}}})", R"("size": 40}}, "Shine": {"Rect": {"fill": 0}, "PointerTarget": {}}}})",
         "shop.json: Screen/Shop/Buy: nobody can press this button, as Shine lies over it"},
        {R"("Rect": {"size": [200, 80]}, "Button": {)", R"("at": [2000, 0], "Button": {"box": [200, 80], )",
         "shop.json: Screen/Shop/Buy: this button lies beside the screen"},
        {"[200, 80]", "[2, 0.8]", "shop.json: Screen/Shop/Buy: no finger hits this button, as its box is 2 x 0.8"},
        {R"("Buy": {"Rect": {"size": [200, 80]}, "Button": {"calls": "OnBuyClicked"},)",
         R"("Blocker": {"SpriteView": {"sprite": "tile"}}, "Buy": {"Rect": {"size": [200, 80]},)",
         "shop.json: Screen/Shop: nobody gets out of this window, as it has no button"},
        {R"("Face": {)", R"("Blocker": {"SpriteView": {"sprite": "tile"}}, "Face": {)",
         "shop.json: Screen/Shop: nobody gets out of this window, as no button of it calls OnCloseClicked"},
        {R"("Buy": {)", R"("Buy": {"active": false, )",
         "shop.json: Screen/Shop/Buy: nobody ever sees this button, as it isn't active"},
        {R"("Buy": {)", R"("Buy": {"scale": 0.1, )",
         "shop.json: Screen/Shop/Buy: no finger hits this button, as its box is 20 x 8"},
        {R"("sprite": "tile")", R"("sprite": "tile", "color": "FF8800")",
         "templates/shop.json: line 3: FF8800 is no colour, which is written as in #FF8800"},
        {R"("sprite": "tile")", R"("sprite": "a "tile"")",
         R"(shop.json: line 3, column 52: there is a " too many or too few before this; inside a text it is written \")"},
        {R"("sprite": "tile"}},)", R"("sprite": "tile"}}},)",
         "shop.json: line 5, column 71: there is a bracket or a brace too many before this, in Shop"},
        {R"("SpriteView": {)", R"("Glow": {}, "SpriteView": {)",
         "shop.json: Screen/Shop/Face: Glow: there is no such component"},
        {R"("Till": {}, )", "", "shop.json: Screen/Shop: it has no Till, as which the code opens it"},
        {R"("Till": {)", R"("Till": {"goods": {"coins": "tile", "gems": "tyle"})",
         "shop.json: Screen/Shop: Till: goods.gems: there is no picture tyle; there is tile"},
        {R"("tile")", R"("tyle")", "shop.json: Screen/Shop/Face: SpriteView: sprite: there is no picture tyle"},
        {R"("calls": "OnBuyClicked")", R"("calls": "OnBuyClick")",
         "shop.json: Screen/Shop/Buy: it calls OnBuyClick, which nobody there knows"},
        {R"("calls": "OnBuyClicked")", "", "shop.json: Screen/Shop/Buy: this button calls nothing"},
        {R"("calls": "OnBuyClicked")", R"("calls": "OnTaken", "with": "all")",
         "shop.json: Screen/Shop/Buy: it calls OnTaken, which needs another kind of value"},
        {R"("calls": "OnBuyClicked")", R"("calls": "Shop.OnBuyClicked")",
         "shop.json: Screen/Shop/Buy: it calls Shop.OnBuyClicked, which nobody there knows"},
        {R"("text": "buy")", R"("text": "buy_btn")",
         "shop.json: Screen/Shop/Buy/Price: TextView: text: there is no text buy_btn"},
        {R"("Face": {)", R"("Face": {"like": "Popop", )", "shop.json: Shop: there is no template Popop to be like"},
        {R"("Face": {)", R"("Face": {"att": [0, 1], )", "shop.json: Shop: Face: \"att\" is not understood"},
        {R"("Face")", R"("Back")", "shop.json: spin: Screen/Shop: a clip moves Face, which is not there"},
        {R"("clips": "coin")", R"("clips": "coins")",
         "shop.json: Screen/Shop: ClipPlayer: clips: there is no set of clips coins"},
        {R"("sprite": "tile")", R"("sprite": "tile", "layer": "Frunt")",
         "shop.json: Screen/Shop/Face: SpriteView: layer: there is no layer Frunt"},
        {R"("Button": {)", R"("Button": {"sound": "click", )",
         "shop.json: Screen/Shop/Buy: Button: sound: there is no sound click"},
        {R"("size": 40)", R"("size": 90)", "shop.json: Screen/Shop/Buy/Price: \"Беру\""},
    };
    for (const Case& fault : cases) {
        // A new copy for each case, so that faults don't add up.
        std::string spoilt = Shop;
        const std::size_t at = spoilt.find(fault.from);
        // Ends the test when Shop no longer holds the piece; replace would throw at such a
        // position.
        ASSERT_NE(at, spoilt.npos) << fault.from;
        Write("templates/shop.json", spoilt.replace(at, fault.from.size(), fault.to));
        // The count is left open, since one change may bring more than one line; the next check
        // finds the expected one among them.
        EXPECT_GT(Check(), 0) << fault.to;
        EXPECT_THAT(lines, testing::Contains(testing::StartsWith(fault.line)));
    }
}

TEST_F(ContentCheckTest, ReadsWhateverElseNamesSomething) {
    struct Case {
        std::string file, content, line;
    };
    const Case cases[]{
        {"sheets/box.json", R"({"break": {"frames": ["box_{1..3}"]}})",
         "sheets/box.json: break: No sprite named box_2"},
        {"clips/coin.json", R"({"spin": {"length": 1, "tracks": {"Face": {"sprite": [[0, "face_1"]]}}}})",
         "clips/coin.json: spin: No sprite named face_1"},
        {"clips/coin.json", R"({"spin": {"length": 1, "tracks": {}, "markers": [[0.5, "Jump"]]}})",
         "shop.json: spin: Screen/Shop: it calls Jump, which nobody there knows"},
        {"settings/prices.json", R"({"names": ["buy", "sell"]})",
         "settings/prices.json: names[1]: there is no text sell"},
        {"settings/prices.json", "{\"names\": [],\n \"picture\": []}",
         "settings/prices.json: line 2: picture: nobody reads this word; there is pictures"},
        {"settings/price.json", "{}", "settings/price.json: nobody reads this file"},
        {"particles/dust.json", R"({"sprites": ["speck"]})", "particles/dust.json: No sprite named speck"},
        {"particles/dust.json", R"({"sprites": ["tile"], "live": 2})",
         "particles/dust.json: left out: nobody reads the word live; there is life"},
        {"particles/dust.json", R"({"sprites": ["tile"], "burst": 3, "life": 0})",
         "particles/dust.json: left out: \"life\" must be longer than 0"},
        {"sheets/box.json", R"({"break": {"frames": ["tile"], "fsp": 9}})",
         "sheets/box.json: left out: break: nobody reads the word fsp; there is fps"},
        {"clips/coin.json", R"({"spin": {"length": 1, "next": "stop", "tracks": {}}})",
         "clips/coin.json: left out: spin: it goes on with stop, which isn't there"},
        {"texts/shop.json", "{\"buy\": {\"ru\": \"Беру\",\n \"en\": \"Take ☃\"}}",
         "texts/shop.json: line 2: the font lacks a letter (U+2603)"},
        {"texts/shop.json", R"({"buy": {"ru": "\u0411\u0435\u0440\u0443", "en": "Take \u2603"}})",
         "texts/shop.json: line 1: the font lacks a letter (U+2603)"},
        {"texts/shop.json", R"({"buy": {"ru": "{0} руб.", "en": "{0} rub."}})",
         "shop.json: Screen/Shop/Buy/Price: players would see {0}"},
        {"texts/shop.json", R"({"buy": {"ru": "Беру"}})",
         "shop.json: Screen/Shop/Buy/Price: TextView: text: there is no text buy"},
        {"texts/shop.json", R"({"buy": {"ru": "Ok", "en": "I'll take all of it at once"}})",
         "shop.json: Screen/Shop/Buy/Price: \"I'll take all of it at once\""},
    };
    for (const Case& fault : cases) {
        // Some cases make a file that wasn't there, such as sheets/box.json; then this is empty.
        const auto before = platform::Files::Read(folder / fault.file);
        Write(fault.file, fault.content);
        EXPECT_GT(Check(), 0) << fault.content;
        EXPECT_THAT(lines, testing::Contains(testing::StartsWith(fault.line)));
        // Puts the old file back or deletes the new one, so that the next case starts from sound
        // content again.
        before ? Write(fault.file, *before) : platform::Files::Delete(folder / fault.file);
    }
    // Shows that the loop has left nothing spoilt behind.
    EXPECT_EQ(Check(), 0);
}

TEST_F(ContentCheckTest, LooksForNamesThatCodeAsksFor) {
    // The list is shared by the whole program, so it is copied, replaced for this test and put
    // back at the end.
    auto& all = platform::AskedName::All();
    const auto before = all;
    all = {{platform::AskedName::Kind::Template, "Shop"},       {platform::AskedName::Kind::Template, "Kite Hit"},
           {platform::AskedName::Kind::Sound, "bounce_{1..2}"}, {platform::AskedName::Kind::Movement, "spin"},
           {platform::AskedName::Kind::Movement, "leap"},       {platform::AskedName::Kind::Text, "sell"}};
    // Shop and spin are there. Kite Hit, leap and sell are missing, and bounce_{1..2} counts as
    // two sounds, which makes 3 + 2 = 5.
    EXPECT_EQ(Check(), 5);
    EXPECT_THAT(lines, testing::Contains(testing::StartsWith("the code: there is no movement leap")));
    EXPECT_THAT(lines, testing::Contains(testing::StartsWith("the code: there is no template Kite Hit")));
    EXPECT_THAT(lines, testing::Contains(testing::StartsWith("the code: there is no sound bounce_2")));
    EXPECT_THAT(lines, testing::Contains(testing::StartsWith("the code: there is no text sell")));
    // The checks above are EXPECT and not ASSERT, so a failed one still gets here.
    all = before;
}

}  // namespace
}  // namespace views
