#pragma once

#include <gmock/gmock.h>

#include "platform/frame_loop.h"
#include "platform/stage/keys.h"
#include "platform/stage/pointer.h"
#include "platform/stage/screen.h"
#include "platform/stage/sprite_view.h"

namespace stage {

inline const Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1}, Blue{0, 0, 1, 1}, White{1, 1, 1, 1}, Black{0, 0, 0, 1},
    Clear{0, 0, 0, 0};

// A fresh world on a screen of 160 x 90 pixels. A camera with a half height of 4.5 shows a unit as ten pixels.
class StageTest : public testing::Test {
protected:
    void SetUp() override {
        platform::FrameLoop::Reset();
        Pointer::Reset();
        Keys::Reset();
        Screen::Resize(160, 90);
        Sprites::Add("white", Picture{10, 10, std::vector<std::uint8_t>(400, 255)}, 10);  // one unit wide
    }

    static Object& Place(Vector2 position, Object* parent = nullptr) {
        Object& object = Object::Make("thing", parent);
        object.SetPosition(position);
        return object;
    }

    static SpriteView& Show(Vector2 position, Color color, Object* parent = nullptr) {
        auto& view = Place(position, parent).Add<SpriteView>("white");
        view.SetColor(color);
        return view;
    }
};

// The same with a screen to draw on.
class DrawingTest : public StageTest {
protected:
    static void SetUpTestSuite() { Screen::Open({.width = 160, .height = 90, .hasWindow = false}); }
    static void TearDownTestSuite() {
        platform::FrameLoop::Reset();
        Screen::Close();
    }
};

}  // namespace stage
