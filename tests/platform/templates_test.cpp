#include "platform/templates.h"

#include "platform/component_types.h"
#include "play.h"
#include "test_folder.h"

namespace platform {

struct Flame : Component {
    void Created() override { neighbours = GetObject().Children().size(); }
    std::string colour = "red";
    double size = 1;
    std::size_t neighbours = 0;
};
template <>
constexpr auto JsonMembers<Flame> = std::tuple{JsonMember{"colour", &Flame::colour}, JsonMember{"size", &Flame::size}};

namespace {

TEST(Templates, AreReadFromFiles) {
    ComponentTypes::Add<Flame>("Flame");
    TestFolder folder;
    Files::Write(folder / "lights" / "lamps.json", R"([
        {"name": "Lamp", "position": [1, -2.5], "angle": 90, "scale": [2, 1], "tag": "light", "depth": 3,
         "components": [{"type": "Flame", "colour": "blue"}, {"type": "Smoke"}, {"type": "Flame", "size": "big"}],
         "children": [{"name": "Shade", "active": false}, {"position": [0, 0]}, {"name": "Foot", "scale": [1]}]},
        {"name": "Candle"}])");
    Files::Write(folder / "broken.json", "[{");
    std::vector<std::string> errors;
    const Subscription log = Log::Written().Subscribe([&](const LogLine& line) { errors.push_back(line.text); });
    Templates::ReadFolder(folder);
    const Object& lamp = Templates::Make("Lamp");
    EXPECT_TRUE(Templates::Has("Candle"));
    ASSERT_EQ(errors.size(), 5U);
    EXPECT_TRUE(errors[0].starts_with("broken.json: not a JSON document"));
    EXPECT_EQ(errors[1], "lamps.json: [0].components[1].type: there is no such component");
    EXPECT_EQ(errors[2], "lamps.json: [0].components[2].size: a number is expected");
    EXPECT_EQ(errors[3], "lamps.json: [0].children[1]: \"name\" is missing");
    EXPECT_EQ(errors[4], "lamps.json: [0].children[2].scale: two numbers are expected");

    EXPECT_EQ(lamp.Position(), (Vector2{1, -2.5}));
    EXPECT_EQ(lamp.Scale(), (Vector2{2, 1}));
    EXPECT_EQ(lamp.Angle(), 90);
    EXPECT_EQ(lamp.Depth(), 3);
    EXPECT_EQ(lamp.Tag(), "light");
    EXPECT_FALSE(lamp.Child("Shade")->IsActive());
    EXPECT_EQ(lamp.Find<Flame>()->colour, "blue");
    EXPECT_EQ(lamp.Find<Flame>()->neighbours, 2U);  // the tree is whole when the first is created
    FrameLoop::Reset();
}

}  // namespace
}  // namespace platform
