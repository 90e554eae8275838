#include "platform/stage/text_view.h"

#include "platform/stage/camera.h"
#include "platform/stage/stage_test.h"
#include "platform/stage/texts.h"

namespace stage {
namespace {

class Text : public DrawingTest {};

TEST_F(Text, WrapsAndMeasuresInBothAlphabets) {
    for (const char* words : {"good morning dear neighbour", "доброе утро дорогая соседка"}) {
        TextLayout wide = TextLayout::Of(words, {.size = 1});
        TextLayout narrow = TextLayout::Of(words, {.size = 1, .wrapWidth = 9});
        EXPECT_EQ(wide.lines, 1);
        EXPECT_GT(narrow.lines, 1);
        EXPECT_LE(narrow.size.x, 9);
        EXPECT_NEAR(narrow.size.y, wide.size.y * narrow.lines, wide.size.y * 0.1);
        EXPECT_LE(TextLayout::Of(words, {.size = 1, .wrapWidth = 9, .fitHeight = 1.5}).size.y, 1.5);
        EXPECT_NEAR(TextLayout::Of(words, {.size = 2}).size.x, 2 * wide.size.x, 1e-9);
    }
    EXPECT_EQ(TextLayout::Of("a\nb\n", {}).lines, 3);
    EXPECT_GT(TextLayout::Of("unbreakable", {.size = 1, .wrapWidth = 2}).lines, 2);
}

TEST_F(Text, TakesMarksAndPictures) {
    auto pieces = TextLayout::Of("<sprite=white> 5<B>x</b><color=#FF0000>y</color>z<i>", {}).pieces;
    ASSERT_EQ(pieces.size(), 8u);
    EXPECT_EQ(pieces[0].picture, Sprites::Find("white"));
    EXPECT_EQ(pieces[3].color, Red);
    EXPECT_FALSE(pieces[4].color);
    EXPECT_EQ(pieces[5].letter, U'<');
    EXPECT_EQ(TextLayout::Of("\xD0", {}).pieces.at(0).letter, 0xFFFDu);
}

TEST_F(Text, ByKeyFollowsTheLanguage) {
    const auto speak = [](std::string word) {
        Texts::SetSource([word](std::string_view key) { return key == "hello" ? std::optional(word) : std::nullopt; });
    };
    speak("hi");
    auto& text = Place({}).Add<TextView>();
    text.SetKey("hello");
    EXPECT_EQ(text.Text(), "hi");
    const double width = text.Size().x;
    speak("привет");
    EXPECT_GT(text.Size().x, width);
    EXPECT_EQ(text.Text(), "привет");
    text.SetText("own words");
    speak("hi");
    EXPECT_EQ(text.Text(), "own words");
    text.SetKey("unknown");
    EXPECT_EQ(text.Text(), "unknown");
    EXPECT_FALSE(Texts::Find("unknown"));
    Texts::SetSource(nullptr);
}

TEST_F(Text, IsSeen) {
    Place({}).Add<Camera>().SetHalfHeight(4.5);
    auto& text = Place({}).Add<TextView>("IШ", TextStyle{.size = 8});
    text.SetColor(Green);
    Picture picture = Screen::TakePicture();
    int inked = 0;
    for (int x = 0; x < 160; ++x) inked += picture.At(x, 45) == Green;
    EXPECT_GT(inked, 20);
    EXPECT_LT(inked, 100);
}

}  // namespace
}  // namespace stage
