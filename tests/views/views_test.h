/*
 * Gives each test a 1920 x 1080 screen, a canvas, and a log that gathers in lines. Make wraps a
 * piece of JSON as the template Root and puts it on the canvas, by way of Read, which loads it
 * from a test.json that it writes. The destructor resets the frame loop, so that the next test
 * starts afresh.
 */
#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "platform/component_types.h"
#include "platform/frame_loop.h"
#include "platform/log.h"
#include "platform/stage/canvas.h"
#include "platform/stage/pointer.h"
#include "platform/stage/screen.h"
#include "platform/templates.h"
#include "test_folder.h"
#include "views/components.h"
#include "views/view.h"

namespace views {

// A fresh world with a canvas of the reference size, and templates written in the test.
class ViewsTest : public testing::Test {
protected:
    ViewsTest() {
        stage::Pointer::Reset();
        stage::Screen::Resize(1920, 1080);
        AddComponents();
        canvas.Add<stage::Canvas>();
        // Sprites may still be there from an earlier test. 40 x 20 pixels of 4 bytes make 3200.
        if (!stage::Sprites::Has("tile"))
            stage::Sprites::Add("tile", stage::Picture{40, 20, std::vector<std::uint8_t>(3200, 255)});
    }
    ~ViewsTest() override { platform::FrameLoop::Reset(); }

    void Read(const std::string& templates) {
        TestFolder folder;
        platform::Files::Write(folder / "test.json", templates);
        platform::Templates::ReadFolder(folder);
    }
    Object& Make(const std::string& root) {
        Read("{\"Root\": " + root + "}");
        return platform::Templates::Make("Root", &canvas);
    }

    Object& canvas = Object::Make("Canvas");
    std::vector<std::string> lines;  // of the log
    // Declared after lines, as members are destroyed in reverse order and this one writes into
    // lines.
    platform::Subscription onLine =
        platform::Log::Written().Subscribe([this](const platform::LogLine& line) { lines.push_back(line.text); });
};

}  // namespace views
