/*
 * Builds small SVG drawings into sprite pages and reads them back through the stage's own loaders.
 * Each test writes its drawings to a temporary folder, runs BuildArt over it and looks at the
 * loaded sprites, the page files or the error. Several build again after a change, since the
 * builder keeps what it made before and must notice drawings that were altered, removed or
 * renamed.
 */
#include "content_build/art.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "platform/stage/sheet.h"
#include "platform/stage/sprite.h"
#include "test_folder.h"

namespace content_build {
namespace {

namespace fs = std::filesystem;
using stage::Sprites;
using stage::Vector2;

class Art : public testing::Test {
protected:
    void Write(const std::string& file, const std::string& root, const std::string& shapes) {
        fs::path path = folder / "art" / file;
        fs::create_directories(path.parent_path());
        // The stream is a temporary, so the file is closed and complete at the end of this
        // statement, before a build can read it.
        std::ofstream(path) << "<svg xmlns='http://www.w3.org/2000/svg' " << root << ">" << shapes << "</svg>";
    }
    void Build() { BuildArt(folder / "art", folder / "built"); }

    // A square of 8 units, for tests in which the look doesn't matter.
    static constexpr const char* Shape = "<path d='M0 0H8V8H0z'/>";
    TestFolder folder;
};

// A hundred units of a drawing make one unit on the stage, and y is turned upwards. The ring's
// viewBox begins at 0 0 and gets its pivot in the middle: the circle's right edge at 80 becomes
// (80 - 100) / 100 = -0.2. The flag's viewBox reaches below zero, and there the drawing's origin
// is the pivot.
TEST_F(Art, BecomesSpritesWithPivotBorderAndOutline) {
    Write("pieces/ring.svg", "viewBox='0 0 200 100'", "<circle cx='50' cy='50' r='30'/>");
    Write("pieces/flag.svg", "viewBox='-10 -100 110 110' data-border='1 2 3 4'", "<path d='M0 0V-90H90z'/>");
    Build();
    Sprites::Load(folder / "built");

    const stage::Sprite& ring = *Sprites::Find("ring");
    EXPECT_EQ(ring.bounds, (stage::Box{-1, -0.5, 1, 0.5}));
    EXPECT_NEAR(ring.drawn.right, -0.2, 0.02);
    // This is the point 50, 25 of the drawing, 25 from the circle's centre and so within its
    // radius of 30. The next one is 73, 25, about 34 away.
    EXPECT_TRUE(ring.Covers({-0.5, 0.25}));
    EXPECT_FALSE(ring.Covers({-0.27, 0.25}));  // beside the circle, inside its box
    EXPECT_FALSE(ring.Covers({0.5, 0}));

    const stage::Sprite& flag = *Sprites::Find("flag");
    EXPECT_EQ(flag.bounds, (stage::Box{-0.1, -0.1, 1, 1}));
    EXPECT_EQ(flag.border, (stage::Box{0.01, 0.02, 0.03, 0.04}));
    // The flag is the triangle above the diagonal, so swapping the two coordinates leads out of
    // it.
    EXPECT_TRUE(flag.Covers({0.2, 0.6}));
    EXPECT_FALSE(flag.Covers({0.6, 0.2}));
}

// The small pictures of a folder share a page. The two that are 700 wide must each get another
// one, though they are only 20 high.
TEST_F(Art, KeepsLargePicturesOnPagesOfTheirOwn) {
    for (const char* name : {"jug", "cup"}) Write("room/" + std::string(name) + ".svg", "viewBox='0 0 9 9'", Shape);
    for (const char* name : {"wall", "sky"})
        Write("room/" + std::string(name) + ".svg", "viewBox='0 0 700 20'", "<path d='M0 0H700V20H0z'/>");
    Build();
    Sprites::Load(folder / "built");
    const auto page = [](const char* name) { return Sprites::Find(name)->texture; };
    EXPECT_EQ(page("jug"), page("cup"));
    EXPECT_NE(page("wall"), page("cup"));
    EXPECT_NE(page("wall"), page("sky"));
}

// The three rings must lie together because of their common beginning. The hill is in the same
// folder and would fit beside them, but has to go elsewhere.
TEST_F(Art, LaysPicturesWhoseNamesBeginAlikeOnOnePage) {
    Write("room/hill.svg", "viewBox='0 0 400 240'", "<path d='M0 0H400V240H0z'/>");
    for (const char* name : {"ring_big", "ring_red", "ring_thin"})
        Write("room/" + std::string(name) + ".svg", "viewBox='0 0 250 250'", "<path d='M0 0H250V250H0z'/>");
    Build();
    Sprites::Load(folder / "built");
    const auto page = [](const char* name) { return Sprites::Find(name)->texture; };
    EXPECT_EQ(page("ring_big"), page("ring_thin"));
    EXPECT_EQ(page("ring_red"), page("ring_thin"));
    EXPECT_NE(page("hill"), page("ring_big")) << "although there was room beside it";
}

// Each folder of drawings has pages of its own, so a change in one must not touch the other's. An
// unchanged write time shows that the page wasn't written again, and a folder that is removed
// takes its page with it.
TEST_F(Art, IsMadeAnewOnlyWhereItChanged) {
    Write("pieces/ring.svg", "viewBox='0 0 9 9'", Shape);
    Write("board/cell.svg", "viewBox='0 0 9 9'", Shape);
    Build();
    auto before = fs::last_write_time(folder / "built/pieces_0@1.page");
    auto cellBefore = fs::last_write_time(folder / "built/board_0@1.page");
    Write("board/cell.svg", "viewBox='0 0 8 8'", Shape);
    Build();
    EXPECT_EQ(fs::last_write_time(folder / "built/pieces_0@1.page"), before);
    EXPECT_GT(fs::last_write_time(folder / "built/board_0@1.page"), cellBefore);
    fs::remove_all(folder / "art/pieces");
    Build();
    EXPECT_FALSE(fs::exists(folder / "built/pieces_0@1.page"));
}

// The build that throws may already have written the page with the larger cell. The drawing is
// then put back to what the last whole build saw, so a comparison with that build alone would find
// nothing to do and keep the wrong page. The size tells the two pages apart.
TEST_F(Art, ABuildThatBreaksOffLeavesNothingOfAChangeThatIsTakenBack) {
    const auto write = [&](const char* shape) { Write("board/cell.svg", "viewBox='0 0 60 60'", shape); };
    write(Shape);
    Build();
    const auto size = fs::file_size(folder / "built/board_0@1.page");
    write("<path d='M0 0H50V50H0z'/>");
    Write("pieces/ring.svg", "viewBox='0 0 9 9'", "<circle");
    EXPECT_THROW(Build(), std::runtime_error);
    write(Shape);
    fs::remove(folder / "art/pieces/ring.svg");
    Build();
    EXPECT_EQ(fs::file_size(folder / "built/board_0@1.page"), size);
}

TEST_F(Art, NamesWhatIsWrong) {
    // Gives the text of the error, or an empty string if the build succeeds, in which case the
    // expectation on it fails.
    auto message = [&]() -> std::string {
        try {
            Build();
        } catch (const std::exception& error) {
            return error.what();
        }
        return "";
    };
    Write("a/ring.svg", "viewBox='0 0 9 9'", "<circle");
    EXPECT_THAT(message(), testing::HasSubstr("ring.svg"));
    Write("a/ring.svg", "", "");
    EXPECT_THAT(message(), testing::HasSubstr("no viewBox"));
    // The square begins at 40, outside a picture that is 20 wide, so nothing of it is left to see.
    Write("a/ring.svg", "viewBox='0 0 20 20'", "<path d='M40 0H48V8H40z'/>");
    EXPECT_THAT(message(), testing::HasSubstr("nothing is drawn"));
    // The same drawing under another name must fail again, not pass because its content was met
    // before.
    fs::rename(folder / "art/a/ring.svg", folder / "art/a/ring_2.svg");
    EXPECT_THAT(message(), testing::HasSubstr("nothing is drawn"));
    fs::remove(folder / "art/a/ring_2.svg");
    // Left and right take 5 each, together 10 of a width of 9.
    Write("a/ring.svg", "viewBox='0 0 9 9' data-border='5 0 5 0'", Shape);
    EXPECT_THAT(message(), testing::HasSubstr("border is larger"));
    Write("a/ring.svg", "viewBox='0 0 9 9'", "<g id=\"glow\"/><path fill=\"url(#glaw)\" d='M0 0H8V8H0z'/>");
    EXPECT_THAT(message(), testing::HasSubstr("there is no glaw in it; there is glow"));
    // The drawing in "a" still asks for the missing glaw, so equal names must be found before the
    // drawings are read that far.
    Write("b/ring.svg", "viewBox='0 0 9 9'", Shape);
    EXPECT_THAT(message(), testing::HasSubstr("Two drawings have one name"));

    for (const char* drawings : {"art/a", "art/b"}) fs::remove_all(folder / drawings);
    fs::create_directories(folder / "clips");
    std::ofstream(folder / "clips/toy.json") << R"({"turn": {"length": 1, "tracks": {"Body": {}}}})";
    std::ofstream(folder / "art/poses.json") << R"([{"set": "toy", "part": "Body", "fps": 4,
        "clips": {"toy_turn": "turn"}, "sheets": {"toy": {"_red": "bar"}}}])";
    // The name in the message is put together from the clip toy_turn and the ending _red. The
    // whole text is compared, including the path relative to the root.
    EXPECT_EQ(message(), "art/poses.json: toy: toy_turn_red: there is no drawing bar");
}

// At 4 frames a second the clip of one second gets four frames. The first two fall into the half
// in which the bar lies still, the last comes after its turn at 0.51. The bar reaches 0.4 along
// and 0.1 across, so 0.3 to the side is covered while it lies and 0.3 above once it stands.
TEST_F(Art, MakesSheetsOfDrawingsAndClips) {
    Write("pieces/bar.svg", "viewBox='-50 -50 100 100'", "<path d='M-40-10H40V10H-40z'/>");
    fs::create_directories(folder / "clips");
    std::ofstream(folder / "clips/toy.json")
        << R"({"turn": {"length": 1, "tracks": {"Body": {"angle": [[0, 0], [0.5, 0], [0.51, 90], [1, 90]]}}}})";
    std::ofstream(folder / "art/poses.json") << R"([{"set": "toy", "part": "Body", "fps": 4,
        "clips": {"toy_turn": "turn"}, "sheets": {"toy": {"_red": "bar"}}}])";
    Build();
    Sprites::Load(folder / "built");
    stage::Sheet::Load(folder / "built/sheets");

    const stage::SheetClip* clip = stage::Sheet::Find("toy")->Clip("toy_turn_red");
    ASSERT_TRUE(clip);
    EXPECT_EQ(clip->Length(), 1);
    ASSERT_EQ(clip->frames.size(), 4);
    EXPECT_EQ(clip->frames[0], clip->frames[1]) << "the same pose is drawn once";
    EXPECT_TRUE(clip->frames[0]->Covers({0.3, 0}));
    EXPECT_FALSE(clip->frames[3]->Covers({0.3, 0}));
    EXPECT_TRUE(clip->frames[3]->Covers({0, 0.3}));

    // The poses are drawn from another file now, and their sprites must be named after it in the
    // next build.
    fs::rename(folder / "art/pieces/bar.svg", folder / "art/pieces/rod.svg");
    std::ofstream(folder / "art/poses.json") << R"([{"set": "toy", "part": "Body", "fps": 4,
        "clips": {"toy_turn": "turn"}, "sheets": {"toy": {"_red": "rod"}}}])";
    Build();
    Sprites::Load(folder / "built");
    EXPECT_TRUE(Sprites::Find("rod_pose_0"));
}

}  // namespace
}  // namespace content_build
