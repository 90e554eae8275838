/*
 * Checks how a view finds its parts, reports a layout that lacks them, and is called by name. Slot
 * sits inside Shelf, so the tests can see where one view's parts end and the other's begin. Their
 * operations write into the shared list heard, set a member or change a text, and the tests read
 * these back. Calls come from code and from the markers of a clip, and also reach a view that a
 * pool has handed out again.
 */
#include "views/view.h"

#include "platform/pool.h"
#include "platform/stage/clip_player.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "views_test.h"

namespace views {
namespace {

// Shared by the tests of this file; the fixture empties it before each one.
std::vector<std::string> heard;

class Slot : public View {
public:
    Part<stage::TextView> count{*this, "Count"};

protected:
    // Runs before Made of the Shelf around it, which is why "1" and not this "0" is left in Count.
    void Made() override { count->SetText("0"); }

private:
    Operation tap{*this, "OnTapped", [] { heard.push_back("slot"); }};
};

class Shelf : public View {
public:
    Part<stage::TextView> title{*this, "Title"};
    Part<Slot> first{*this, "First"};
    Part<> hint{*this, "Hint", Missing::IsAllowed};
    // Without a name the part is looked for on the view's own object.
    Part<stage::SpriteView> plate{*this};
    int price = 0;

protected:
    void Made() override { first->count->SetText("1"); }  // its parts are there already

private:
    Operation close{*this, "OnClosed", [] { heard.push_back("closed"); }};
    // The kind of value comes from the parameter: a call with 7.0 arrives as 7, one with the text
    // "7" throws.
    Operation choose{*this, "OnChosen", [this](int index) { price = index; }};
    Operation rename{*this, "OnNamed", [this](const std::string& name) { title->SetText(name); }};
    Operation turn{*this, "OnTurned", [](bool on) { heard.push_back(on ? "on" : "off"); }};
};

class ViewTest : public ViewsTest {
protected:
    ViewTest() {
        platform::ComponentTypes::Add<Shelf, Slot>();
        heard.clear();
    }
    // There are two parts called Title. The one below First belongs to Slot, a view of its own, so
    // Shelf takes the one under Head and reports no double.
    static constexpr const char* Whole = R"({
        "Shelf": {}, "SpriteView": {"sprite": "tile"}, "parts": {
            "Head": {"parts": {"Title": {"TextView": {"plain": "Shop"}}}},
            "First": {"Slot": {}, "parts": {
                "Count": {"TextView": {}},
                "Title": {"TextView": {"plain": "not the shelf's"}},
                "Button": {}}}}})";
};

TEST_F(ViewTest, TakesItsPartsHoweverDeepTheyLie) {
    const Object& root = Make(Whole);
    const Shelf& shelf = *root.Find<Shelf>();
    EXPECT_EQ(shelf.title->Text(), "Shop");
    EXPECT_EQ(shelf.first->count->Text(), "1");
    EXPECT_EQ(shelf.plate->GetSprite()->name, "tile");
    EXPECT_FALSE(shelf.hint);
    // A part that may be missing must be tested before use, as reaching through an empty one
    // throws.
    EXPECT_THROW(shelf.hint->SetActive(true), std::logic_error);
    EXPECT_TRUE(lines.empty());
}

TEST_F(ViewTest, NamesWhatItsLayoutLacks) {
    // Hint may be missing, but two of them are still a fault, as it isn't clear which one is
    // meant. Left and Right are no views, so both are found.
    Make(R"({"Shelf": {}, "parts": {
        "Title": {}, "First": {"Slot": {}, "parts": {"Count": {"TextView": {}}}},
        "Left": {"parts": {"Hint": {}}}, "Right": {"parts": {"Hint": {}}}}})");
    EXPECT_THAT(lines, testing::UnorderedElementsAre("test.json: Canvas/Root: Title has no TextView",
                                                     "test.json: Canvas/Root: it has no SpriteView",
                                                     "test.json: Canvas/Root: 2 parts are called Hint"));
    lines.clear();
    Make(R"({"Slot": {}})");
    ASSERT_EQ(lines.size(), 2U);
    EXPECT_EQ(lines[0], "test.json: Canvas/Root: there is no part called Count");
}

TEST_F(ViewTest, IsCalledByName) {
    Object& root = Make(Whole);
    const Shelf& shelf = *root.Find<Shelf>();
    // Calls start here and climb: Slot answers OnTapped, while OnClosed goes past it to Shelf.
    const Object& inside = *root.Child("First")->Child("Button");
    Operation::Call(inside, "OnTapped");
    Operation::Call(inside, "OnClosed");
    Operation::Call(inside, "OnChosen", 7.0);
    Operation::Call(inside, "OnNamed", std::string("Sale"));
    Operation::Call(inside, "OnTurned", true);
    // Canvas is above the Slot, so climbing wouldn't find it; with the class in front of the name
    // it is found all the same.
    Operation::Call(canvas, "Slot.OnTapped");
    EXPECT_THAT(heard, testing::ElementsAre("slot", "closed", "on", "slot"));
    EXPECT_EQ(shelf.price, 7);
    EXPECT_EQ(shelf.title->Text(), "Sale");
    EXPECT_TRUE(lines.empty());

    // A bare name isn't looked for further down, and naming Slot doesn't help where Slot has no
    // such operation. Both are logged and don't throw.
    Operation::Call(canvas, "OnClosed");
    Operation::Call(canvas, "Slot.OnClosed");
    EXPECT_THAT(lines, testing::ElementsAre("Canvas: nothing above it knows OnClosed",
                                            "Canvas: nothing above it knows Slot.OnClosed"));
    EXPECT_THROW(Operation::Call(inside, "OnChosen", std::string("7")), std::logic_error);
}

TEST_F(ViewTest, IsCalledByClips) {
    stage::ClipSet::Add(
        "wave", {{.name = "wave", .length = 1, .tracks = {}, .markers = {{0.2, "OnClosed"}, {0.4, "Slot.OnTapped"}}}});
    Object& root = Make(Whole);
    // The player sits on Head, below Shelf but beside the Slot. OnClosed is found by climbing;
    // OnTapped needs the class in front.
    auto& player = root.Child("Head")->Add<stage::ClipPlayer>("wave");
    player.Play("wave");
    // One second runs past both markers, at 0.2 and 0.4, in that order.
    platform::FrameLoop::RunFor(1);
    EXPECT_THAT(heard, testing::ElementsAre("closed", "slot"));
}

TEST_F(ViewTest, ComesFromAPool) {
    Read(std::string("{\"Pooled\": ") + Whole + "}");
    platform::Pool& pool = platform::Pool::Named("Shelves");
    const auto first = pool.Spawn<Shelf>("Pooled", &canvas);
    first->title->SetText("kept");
    pool.Despawn(*first.GetObject());
    const auto second = pool.Spawn<Shelf>("Pooled", &canvas);
    // What was set before Despawn is still there after the next Spawn, so whoever takes a view
    // from a pool must set its texts anew.
    EXPECT_EQ(second->title->Text(), "kept");
    Operation::Call(second->title->GetObject(), "OnClosed");
    EXPECT_THAT(heard, testing::ElementsAre("closed"));
}

}  // namespace
}  // namespace views
