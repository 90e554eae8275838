/*
 * Opens every window exhibit of the gallery and examines what it puts on the screen. One test runs
 * for each pair of screen size and language and measures the texts: they must lie within the
 * screen, keep clear of one another and, on buttons, fit on one line. The other opens and closes
 * all windows over and over and compares the names of the objects that exist. Both walk the object
 * tree with ForEach and need Play between the steps, as windows take time to come and go.
 */
#include <fmt/core.h>
#include <algorithm>

#include <cstdlib>

#include "gallery/exhibits/window_exhibits.h"
#include "game/registry/data_manager.h"
#include "meta_test.h"
#include "platform/stage/canvas.h"
#include "platform/stage/group.h"
#include "platform/stage/screen.h"
#include "platform/stage/text_view.h"
#include "views/button.h"
#include "views/scroll.h"
#include "views/text_files.h"

namespace meta {
namespace {

using gallery::WindowExhibit;
using gallery::WindowExhibits;
using platform::Object;
using platform::Vector2;
using stage::Box;

class AllWindowsTest : public MetaTest {
protected:
    AllWindowsTest() {
        // The room that the base fixture made has to go before the gallery opens its own.
        room.reset();
        gallery::OpenRoom();
        Play(1);
    }

    // Goes depth first, a parent before its children. A destroyed object is passed over together
    // with all that hangs below it.
    template <typename Visit>
    static void ForEach(const std::vector<Object*>& objects, const Visit& visit) {
        for (Object* object : objects) {
            if (object->IsDestroyed()) continue;
            visit(*object);
            ForEach(object->Children(), visit);
        }
    }
    static std::vector<Object*> LayersOfWindows() {  // all but the room's own buttons and counters, which lie behind
        std::vector<Object*> layers = Object::Roots();
        // Only the copied list shrinks; the layer itself stays where it is.
        std::erase_if(layers, [](const Object* layer) { return layer->Name() == "Room Screen"; });
        return layers;
    }
    static std::vector<std::string> NamesOfAll() {
        std::vector<std::string> names;
        ForEach(Object::Roots(), [&](const Object& object) { names.push_back(object.Name()); });
        // set_difference below needs sorted lists. A name stands here once for each object that
        // bears it, so one object too many shows even if its name is common.
        std::ranges::sort(names);
        return names;
    }
};

struct ShownText {
    std::string text;
    Box box;  // in pixels
};

// Turns two opposite corners into world coordinates, which are used as pixels. This gives the true
// box of a view that is moved or scaled, but not of one that is rotated.
Box BoxOnScreen(const stage::TextView& view) {
    const Box own = view.Bounds();
    const Vector2 low = view.GetObject().ToWorld({own.left, own.bottom});
    const Vector2 high = view.GetObject().ToWorld({own.right, own.top});
    return {low.x, low.y, high.x, high.y};
}

// The boxes must overlap by more than one pixel both across and upwards. Boxes from 0 to 100 and
// from 99.5 to 200 share half a pixel and do not touch.
bool Touch(const Box& one, const Box& other) {
    return std::min(one.right, other.right) - std::max(one.left, other.left) > 1 &&
           std::min(one.top, other.top) - std::max(one.bottom, other.bottom) > 1;
}

// What lies in a list may be half behind its edge.
bool Scrolls(const Object& object) {
    // The climb begins at the object itself and ends with null above the root.
    const Object* above = &object;
    while (above && !above->Find<views::Scroll>()) above = above->Parent();
    return above != nullptr;
}

// What characters say may take two lines, also on the button of an answer.
bool IsWordOnButton(const Object& object) {
    const Object* above = object.Parent();
    return object.Name() == "Label" && above && views::FindButton(*above) && !above->Name().starts_with("answer");
}

using Screen = std::tuple<std::pair<int, int>, std::string_view>;  // its size, and the language

class AllWindowsOn : public AllWindowsTest, public testing::WithParamInterface<Screen> {};

TEST_P(AllWindowsOn, ShowEveryTextWholeAndApart) {
    const auto [size, language] = GetParam();
    const auto [width, height] = size;
    // Null when the variable is not set; then no screen is opened and no picture saved.
    const char* pictures = std::getenv("WINDOW_PICTURES");  // a folder
    if (pictures) stage::Screen::Open({.hasWindow = false});
    stage::Screen::Resize(width, height);
    views::TextFiles::Speak(language);
    // The language is kept in two places, and both have to agree before a window opens.
    game::DataManager::Instance().localizationLanguage = language;
    for (const WindowExhibit& exhibit : WindowExhibits()) {
        const std::string name = fmt::format("{} {} {}", exhibit.name, language, width);
        exhibit.open();
        // Texts are measured only after the window has had time to arrive, for moving ones would
        // give passing boxes.
        Play(1.4);
        std::vector<ShownText> shown;
        // `width` gets a capture of its own because it is a structured binding, which not every
        // compiler lets a lambda capture by default.
        ForEach(LayersOfWindows(), [&, width = width](const Object& object) {
            const auto* text = object.Find<stage::TextView>();
            const bool isFlying = object.Name() == "One Move";  // they come in a stream, one over the other
            if (!text || !object.IsActive() || text->Text().empty() || isFlying) return;
            const Box box = BoxOnScreen(*text);
            const int lines = stage::TextLayout::Of(text->Text(), text->Style()).lines;
            EXPECT_FALSE(IsWordOnButton(object) && lines > 1) << name << ": " << text->Text();
            // Only a text wholly beyond the left or right edge is left out. At a width of 1024 a
            // box from 1030 to 1100 is skipped, while one from 1000 to 1060 stays and fails the
            // check below.
            const bool isStillToCome = box.left >= width || box.right <= 0;  // in a row that slides
            if (!isStillToCome && !Scrolls(object)) shown.push_back({text->Text(), box});
        });
        for (const ShownText& one : shown) {
            EXPECT_GE(std::min(one.box.left, one.box.bottom), 0) << name << ": " << one.text;
            EXPECT_LE(one.box.right, width) << name << ": " << one.text;
            EXPECT_LE(one.box.top, height) << name << ": " << one.text;
            // Comparing addresses takes each pair once and no text with itself; it is well defined
            // because all lie in one vector.
            for (const ShownText& other : shown)
                EXPECT_FALSE(&one < &other && Touch(one.box, other.box))
                    << name << ": " << one.text << " / " << other.text;
        }
        if (pictures) stage::Screen::TakePicture().Save(std::filesystem::path(pictures) / (name + ".png"));
        exhibit.close();
        Play(1.4);
    }
    EXPECT_THAT(errors, testing::IsEmpty());
    if (pictures) stage::Screen::Close();
    // The language outlives the test, so it is set back for those that follow.
    views::TextFiles::Speak("en");
}

INSTANTIATE_TEST_SUITE_P(Screens, AllWindowsOn,
                         testing::Combine(testing::Values(std::pair(1920, 1080), std::pair(1024, 768),
                                                          std::pair(2560, 1080)),
                                          testing::ValuesIn(views::TextFiles::Languages)));

TEST_F(AllWindowsTest, LeaveNothingBehind) {
    std::vector<std::string> before, left;
    for (int i = 0; i < 20; ++i) {
        for (const WindowExhibit& exhibit : WindowExhibits()) {
            exhibit.open();
            Play(0.2);
            exhibit.close();
            Play(0.2);
        }
        // The windows above follow each other after 0.2 seconds, so what is still leaving gets
        // time to finish before names are taken.
        Play(2);
        // The second round is the measure, when the pools have been filled. Eighteen more rounds
        // follow, in which even one object left per round would pile up.
        if (i == 1) before = NamesOfAll();  // the pool keeps what all have needed
    }
    // Repeated names are counted: three of a name now against two before leave one in `left`.
    std::ranges::set_difference(NamesOfAll(), before, std::back_inserter(left));
    EXPECT_THAT(left, testing::IsEmpty());
}

}  // namespace
}  // namespace meta
