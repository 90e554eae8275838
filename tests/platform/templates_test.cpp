/*
 * Writes small JSON template files into a test folder, has them read, and checks the objects made
 * from them or the faults logged. Reading and making share one template store, so each test reads
 * its file before it calls Make. Faults reach the tests through the log, whose lines the fixture
 * gathers in a list that must be empty after good input.
 */
#include "platform/templates.h"

#include "platform/component_types.h"
#include "play.h"
#include "test_folder.h"

namespace platform {

struct Flame : Component {
    // Counts the children at the moment of creation, so a component created before its object's
    // parts exist would show too few.
    void Created() override { neighbours = GetObject().Children().size(); }
    std::string colour = "red";
    double size = 1;
    std::size_t neighbours = 0;
};
// Only these two members can be named in a template; neighbours is left out and stays what Created
// counted.
template <>
constexpr auto JsonMembers<Flame> = std::tuple{JsonMember{"colour", &Flame::colour}, JsonMember{"size", &Flame::size}};

namespace {

class TemplateFiles : public testing::Test {
protected:
    // Flame has to be registered by the time a template names it, or it would be as unknown as
    // Smoke is below.
    TemplateFiles() { ComponentTypes::Add<Flame>(); }
    ~TemplateFiles() override { FrameLoop::Reset(); }

    void Read(const std::string& content) {
        Files::Write(folder / "lights" / "lamps.json", content);
        Templates::ReadFolder(folder);
    }

    TestFolder folder;
    std::vector<std::string> errors;
    // Declared after errors, so it is destroyed first and the callback can't push into a list that
    // is gone.
    Subscription log = Log::Written().Subscribe([this](const LogLine& line) { errors.push_back(line.text); });
};

TEST_F(TemplateFiles, HoldTreesOfNamedParts) {
    Read(R"({
        // As it hangs in the hall.
        "Lamp": {"at": [1, -2.5], "angle": 90, "scale": [2, 1], "depth": 3,
                 "Flame": {"colour": "blue"},
                 "parts": {"Shade": {"active": false}, "Foot": {"scale": 0.5}}}})");
    const Object& lamp = Templates::Make("Lamp");
    EXPECT_EQ(lamp.Position(), (Vector2{1, -2.5}));
    EXPECT_EQ(lamp.Scale(), (Vector2{2, 1}));
    EXPECT_EQ(lamp.Angle(), 90);
    EXPECT_EQ(lamp.Depth(), 3);
    EXPECT_FALSE(lamp.Child("Shade")->IsActive());
    // A single number stands for both axes: 0.5 gives (0.5, 0.5).
    EXPECT_EQ(lamp.Child("Foot")->Scale(), (Vector2{0.5, 0.5}));
    EXPECT_EQ(lamp.Find<Flame>()->colour, "blue");
    EXPECT_EQ(lamp.Find<Flame>()->neighbours, 2U);  // the tree is whole when the first component is created
    EXPECT_EQ(Templates::FileOf("Lamp"), "lamps.json");
    EXPECT_TRUE(errors.empty());
}

TEST_F(TemplateFiles, ChangeWhatTheyAreLike) {
    Read(R"({
        "Candle": {"Flame": {"size": 2}, "parts": {"Wick": {}, "Plate": {"Flame": {}}}},
        "Torch": {"like": "Candle", "Flame": {"size": 9, "colour": "white"}, "parts": {"Wick": null}},
        "Pair": {"parts": {"Left": {"like": "Torch", "Flame": {"size": null}}, "Right": {"like": "Candle"}}},
        "Strange Pair": {"like": "Pair", "parts": {
            "Left": {"parts": {"Plate": null}}, "Right": {"like": "Torch", "Flame": {"colour": "green"}}}}})");
    const Object& pair = Templates::Make("Strange Pair");
    // Left takes white from Torch. Pair's null drops Torch's size 9, so Flame's own 1 is back.
    // Torch has removed Wick and Strange Pair removes Plate, which leaves no children.
    const Object& left = *pair.Child("Left");
    EXPECT_TRUE(left.Children().empty());
    EXPECT_EQ(left.Find<Flame>()->colour, "white");
    EXPECT_EQ(left.Find<Flame>()->size, 1);
    // Strange Pair turns Right from a Candle into a Torch, so size 9 and the missing Wick come
    // with it, while green overrides white. Plate is the one child left.
    const Object& right = *pair.Child("Right");
    EXPECT_EQ(right.Children().size(), 1U);
    EXPECT_EQ(right.Find<Flame>()->colour, "green");
    EXPECT_EQ(right.Find<Flame>()->size, 9);
    EXPECT_TRUE(errors.empty());
}

TEST_F(TemplateFiles, NameEachFault) {
    // Toe in the third case closes a circle through nested parts: each Lamp would hold another
    // Lamp without end.
    const std::pair<std::string, std::string> faults[]{
        {R"({"Lamp": {"like": "Lampe"}})", "lamps.json: Lamp: there is no template Lampe to be like"},
        {R"({"Lamp": {"like": "Lamp"}})", "lamps.json: Lamp: Lamp would be like itself"},
        {R"({"Lamp": {"parts": {"Foot": {"parts": {"Toe": {"like": "Lamp"}}}}}})",
         "lamps.json: Lamp: Lamp would be like itself"},
        {R"({"Lamp": {"parts": {"Foot": {"att": [1, 2]}}}})",
         "lamps.json: Lamp: Foot: \"att\" is not understood; there is at"},
        {R"({"Lamp": {"at": [1]}})", "lamps.json: Lamp: Lamp: \"at\" can't be [1]"},
        {R"({"Lamp": {"parts": {"Foot": {}, "Foot": {}}}})", "lamps.json: line 1: \"Foot\" stands twice in one place"},
        {R"({"Lamp": {"parts": {"Foot": {"Smoke": {}}}}})", "lamps.json: Lamp/Foot: Smoke: there is no such component"},
        {R"({"Lamp": {"Flame": {"size": "big"}}})", "lamps.json: Lamp: Flame: size: a number is expected"},
        {R"({"Lamp": {"Flame": {"sise": 1}}})",
         "lamps.json: Lamp: Flame: sise: this word is not understood; there is size"},
    };
    for (const auto& [content, fault] : faults) {
        errors.clear();
        // An empty Lamp is put in first, so the name is known to Make even where the file's own
        // Lamp is refused. The comparison below allows exactly one fault per case.
        Templates::Add("Lamp", [](Object&) {});
        Read(content);
        Templates::Make("Lamp");
        EXPECT_EQ(errors, std::vector{fault}) << content;
    }
    errors.clear();
    // The closing brace is missing. Only the file name at the front of the message is compared,
    // not the wording behind it.
    Read("{\"Lamp\": {}");
    ASSERT_EQ(errors.size(), 1U);
    EXPECT_TRUE(errors.front().starts_with("lamps.json: ")) << errors.front();
}

}  // namespace
}  // namespace platform
