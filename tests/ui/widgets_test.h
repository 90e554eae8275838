/*
 * Sets up both sets of widgets and drives them as a player would. On makes a layout and hands back
 * the component to test; Press, MoveTo, LetGo and Click then feed the pointer, and each runs a
 * frame, so that the input has been dealt with when the call returns. Heard reads the shared list
 * of sounds played.
 */
#pragma once

#include "framework/components.h"
#include "platform/stage/clip.h"
#include "platform/stage/sounds.h"
#include "ui/components.h"
#include "views/views_test.h"

namespace ui {

using platform::FrameLoop;
using platform::Object;
using platform::Vector2;
using stage::Pointer;

// A canvas of the reference size; places are from its middle.
class WidgetsTest : public views::ViewsTest {
protected:
    WidgetsTest() {
        AddWidgets();
        framework::AddWidgets();
        // The clips have lengths but move nothing, so a test waits for them with Play: hide is
        // over after 0.25 s.
        stage::ClipSet::Add("moves", {{"show", 0.5, stage::ClipWrap::Once, {}, {}},
                                      {"hide", 0.25, stage::ClipWrap::Once, {}, {}},
                                      {"press", 0.1, stage::ClipWrap::Once, {}, {}},
                                      {"released", 0.1, stage::ClipWrap::Once, {}, {}}});
        stage::Sounds::Reset();
        if (!stage::Sprites::Has("white")) stage::Sprites::Add("white", stage::Picture{1, 1, {255, 255, 255, 255}});
    }

    template <typename T>
    T& On(const std::string& root) {
        // The layout must hold a T, as what is found is dereferenced at once.
        T& made = *Make(root).FindBelow<T>(true);
        Frame();
        return made;
    }

    static void Frame() { FrameLoop::RunFrame(1.0 / 60); }
    static void Play(double seconds) { FrameLoop::RunFor(seconds); }
    static void Press(Vector2 at, int pointer = 0) {
        Pointer::FeedDown(Pixel(at), pointer);
        Frame();
    }
    static void MoveTo(Vector2 at) {
        Pointer::FeedMove(Pixel(at));
        Frame();
    }
    static void LetGo(Vector2 at, int pointer = 0) {
        Pointer::FeedUp(Pixel(at), pointer);
        Frame();
    }
    static void Click(Vector2 at) {
        Pointer::FeedClick(Pixel(at));
        Frame();
    }
    // {100, -40} from the middle is the pixel {1060, 500}; this holds while the screen is 1920 x
    // 1080, as ViewsTest sets it.
    static Vector2 Pixel(Vector2 fromMiddle) { return fromMiddle + Vector2{960, 540}; }
    static std::vector<std::string> Heard() {
        std::vector<std::string> names;
        for (const auto& played : stage::Sounds::Played()) names.push_back(played.name);
        return names;
    }
};

}  // namespace ui
