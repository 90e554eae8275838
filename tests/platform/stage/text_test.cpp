/*
 * Checks how texts are broken into lines, measured, marked up and drawn. Most tests ask
 * TextLayout::Of for a layout and look at its lines, size and pieces, with no object in the world;
 * the others place a TextView and look at its answers or at a picture of the screen. The source of
 * Texts and the pages of letters are shared by all texts, so a test that changes the source puts
 * it back, and the last two watch Glyphs::Edition to know whether the pages were begun anew.
 */
#include "platform/stage/text_view.h"

#include <algorithm>
#include <cstdlib>

#include "platform/stage/camera.h"
#include "platform/stage/canvas.h"
#include "platform/stage/glyphs.h"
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
        // With a height to fit, the text is made smaller until its lines go in.
        EXPECT_LE(TextLayout::Of(words, {.size = 1, .wrapWidth = 9, .fitHeight = 1.5}).size.y, 1.5);
        EXPECT_NEAR(TextLayout::Of(words, {.size = 2}).size.x, 2 * wide.size.x, 1e-9);
    }
    // The break at the end opens a third line, though it is empty.
    EXPECT_EQ(TextLayout::Of("a\nb\n", {}).lines, 3);
}

TEST_F(Text, LeavesNoWordAloneInTheMiddle) {
    TextStyle style{.size = 1, .wrapWidth = 12};
    // No alignX is given here, so this is the default, which evens out its lines. Aligned to the
    // left, each line takes as many words as it can; the number of lines is the same, but the
    // widest is longer.
    const TextLayout middle = TextLayout::Of("one two three four five six", style);
    style.alignX = AlignX::Left;
    const TextLayout left = TextLayout::Of("one two three four five six", style);
    EXPECT_EQ(middle.lines, left.lines);
    EXPECT_LT(middle.size.x, 0.8 * left.size.x);
}

TEST_F(Text, KeepsLettersAsCloseAsTheirFontWants) {
    // A widest of 0 means no wrapping.
    const auto width = [](const char* text, double widest = 0) {
        return TextLayout::Of(text, {.size = 1, .wrapWidth = widest}).size.x;
    };
    for (const auto& [pair, left, right] : {std::array{"To", "T", "o"}, {"Го", "Г", "о"}})
        EXPECT_LT(width(pair), width(left) + width(right) - 0.05) << pair;
    // The text breaks before "To", and that line must be as wide as "To" alone: the pair is drawn
    // together there too, and the space before it adds nothing.
    EXPECT_EQ(width("so To", width("To")), width("To"));  // also where a line begins
}

TEST_F(Text, ShrinksRatherThanBreakAWord) {
    const std::string word = "Поблагодарить";
    TextStyle button{.size = 1, .wrapWidth = 4};
    EXPECT_EQ(TextLayout::Of(word, button).lines, 1);
    // The word is made smaller until it just fills the 4 units. Two words get a line each instead
    // of shrinking further.
    EXPECT_NEAR(TextLayout::Of(word, button).size.x, 4, 1e-6);
    EXPECT_EQ(TextLayout::Of(word + " " + word, button).lines, 2);
    TextLayout endless = TextLayout::Of(word + word + word + word, button);  // would be too small to read
    // The four words without a space are broken over lines at their full size.
    EXPECT_GT(endless.lines, 4);
    EXPECT_EQ(endless.pieces.front().size, 1);
}

TEST_F(Text, TakesMarksAndPictures) {
    auto pieces = TextLayout::Of("<sprite=white> 5<B>x</b><color=#FF0000>y</color>z<u>", {}).pieces;
    // The picture, 5, x, y, z and then the three letters of "<u>", which is no known mark and
    // stays as text. Spaces make no piece, and marks may be in capitals.
    ASSERT_EQ(pieces.size(), 8u);
    EXPECT_EQ(pieces[0].picture, Sprites::Find("white"));
    EXPECT_EQ(pieces[3].ink.color, Red);
    EXPECT_FALSE(pieces[4].ink.color);
    EXPECT_EQ(pieces[5].letter, U'<');
    // The first byte of a two-byte letter with nothing after it becomes the replacement character.
    EXPECT_EQ(TextLayout::Of("\xD0", {}).pieces.at(0).letter, 0xFFFDu);
    EXPECT_TRUE(TextLayout::Of("<i>a</i>b", {}).pieces[0].ink.isSlanted);
    EXPECT_FALSE(TextLayout::Of("<i>a</i>b", {}).pieces[1].ink.isSlanted);
}

TEST_F(Text, ShowsWhatPlayersTypeAsItStands) {
    for (const std::string name : {"<b>Ann</b>", "<<color=#FF0000>", "<sprite=white>", "a < b"}) {
        std::string shown;
        // AsTyped shields the name alone; the bold marks around it still work and leave no
        // letters.
        for (const TextPiece& piece : TextLayout::Of("<b>" + AsTyped(name) + "</b>", {}).pieces)
            shown += static_cast<char>(piece.letter);
        std::string letters = name;
        // Spaces have no pieces, so they are taken out of what is expected too.
        std::erase(letters, ' ');
        EXPECT_EQ(shown, letters);
    }
}

TEST_F(Text, KnowsWhereItsLinksLead) {
    auto& text = Place({3, 0}).Add<TextView>("<link=terms>our rules</link> and <link=care>what we keep</link>",
                                             TextStyle{.size = 1, .wrapWidth = 9, .alignX = AlignX::Left});
    // The places below count on two lines: y of 0.5 is on the upper one, -0.5 on the lower.
    ASSERT_EQ(text.Size().y, TextLayout::Of("a\nb", {.size = 1}).size.y);
    EXPECT_EQ(text.LinkAt({4, 0.5}), "terms");
    EXPECT_EQ(text.LinkAt({3.5, -0.5}), "care");
    EXPECT_EQ(text.LinkAt({2.9, 0.5}), "");
    EXPECT_EQ(text.LinkAt({3 + text.Size().x, 0.5}), "");
    // Bounds are in the text's own coordinates, from its left edge, while LinkAt takes places in
    // the world, where that edge is at 3.
    EXPECT_TRUE(text.Bounds().Holds({0.1, 0.5}));
    EXPECT_FALSE(text.Bounds().Holds({-0.1, 0.5}));
}

TEST_F(Text, ByKeyFollowsTheLanguage) {
    const auto speak = [](std::string word) {
        // The word is captured by value, as the source is still asked after speak has returned.
        Texts::SetSource([word](std::string_view key) { return key == "hello" ? std::optional(word) : std::nullopt; });
    };
    speak("hi");
    auto& text = Place({}).Add<TextView>();
    text.SetKey("hello");
    EXPECT_EQ(text.Text(), "hi");
    const double width = text.Size().x;
    // The text is not touched, yet shows and measures the new word at once.
    speak("привет");
    EXPECT_GT(text.Size().x, width);
    EXPECT_EQ(text.Text(), "привет");
    // Own words drop the key, so the next change of language passes them by.
    text.SetText("own words");
    speak("hi");
    EXPECT_EQ(text.Text(), "own words");
    text.SetKey("unknown");
    // A key without a word is shown itself, while Find reports that there is none.
    EXPECT_EQ(text.Text(), "unknown");
    EXPECT_FALSE(Texts::Find("unknown"));
    // The source outlives the test, so it is taken away again.
    Texts::SetSource(nullptr);
}

TEST_F(Text, IsSeen) {
    Place({}).Add<Camera>().SetHalfHeight(4.5);
    auto& text = Place({}).Add<TextView>("IШ", TextStyle{.size = 8});
    text.SetColor(Green);
    Picture picture = Screen::TakePicture();
    int inked = 0;
    // One row through the middle of the letters crosses only their strokes: enough green to be
    // seen, but no solid block.
    for (int x = 0; x < 160; ++x) inked += picture.At(x, 45) == Green;
    EXPECT_GT(inked, 20);
    EXPECT_LT(inked, 100);

    text.SetTyped(0.5);  // the first letter stays where it was, the second is still to come
    const Picture half = Screen::TakePicture();
    // Left of 55 the row is as before, so the first letter was not centred anew; right of it
    // nothing is drawn yet.
    for (int x = 0; x < 160; ++x) EXPECT_NEAR(half.At(x, 45).g, x < 55 ? picture.At(x, 45).g : 0, 0.01) << x;
}

// How a letter is rounded depends a little on where it lies on its page.
MATCHER_P(LooksLike, before, "") {
    constexpr int Rounding = 4;  // steps of a colour
    // Pictures of different length are unequal too.
    return std::ranges::equal(arg, before, [](int now, int then) { return std::abs(now - then) <= Rounding; });
}

// Letters of a new size in every frame would fill the pages, which are then begun anew.
TEST_F(Text, GrowsWithFewLettersAndWithoutAJumpAtItsEnd) {
    const TextStyle large{.size = 300 / Canvas::PixelsPerUnit()};
    auto& text = Place({}, &Place({}).Add<Canvas>().GetObject()).Add<TextView>("abcdefghijklmnopqrstuvwxyz", large);
    const auto show = [&](double scale) {
        text.GetObject().SetScale(scale);
        platform::FrameLoop::RunFrame(1.0 / 60);
        return Screen::TakePicture().pixels;
    };
    const auto atRest = show(1);
    const unsigned edition = Glyphs::Edition();
    for (double scale = 0.04; scale < 1; scale += 0.04) show(scale);
    // The first frame at full size must already look as at rest, and so must the one after it, or
    // the end of the growth would be seen as a jump.
    EXPECT_THAT(show(1), LooksLike(atRest));
    EXPECT_THAT(show(1), LooksLike(atRest));
    EXPECT_EQ(Glyphs::Edition(), edition);
}

// The letters of all texts share pages, which are begun anew when there are too many letters.
TEST_F(Text, KeepsItsLettersWhateverElseIsWritten) {
    Object& canvas = Place({}, &Place({}).Add<Canvas>().GetObject());
    const auto write = [&](const char* words, double pixels) -> Object& {
        Object& place = Place({}, &canvas);
        place.Add<TextView>(words, TextStyle{.size = pixels / Canvas::PixelsPerUnit()});
        return place;
    };
    const auto look = [] {
        platform::FrameLoop::RunFrame(1.0 / 60);
        return Screen::TakePicture().pixels;
    };
    write("glad (j)", 30);
    const auto alone = look();
    const unsigned edition = Glyphs::Edition();
    // Each turn adds 52 letters in a new size, until the pages are begun anew. The turn in which
    // that happens is still compared, and it is the one that matters.
    for (int pixels = 24; pixels <= 320 && Glyphs::Edition() == edition; pixels += 24) {
        Object& other = write("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz", pixels);
        look();
        // Hides the new letters, so that only the first text can differ from the picture taken
        // alone.
        other.SetActive(false);
        EXPECT_THAT(look(), LooksLike(alone)) << pixels;
    }
    // Had the pages never filled up, the comparisons above would have shown nothing.
    EXPECT_NE(Glyphs::Edition(), edition);
}

}  // namespace
}  // namespace stage
