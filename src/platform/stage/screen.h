#pragma once

#include <string>
#include <string_view>

#include "platform/event.h"
#include "platform/routine.h"
#include "platform/stage/picture.h"
#include "platform/stage/place.h"

namespace stage {

struct ScreenOptions {
    std::string title = "Game";
    int width = 1920;
    int height = 1080;
    bool fillsDisplay = false;  // as large as a display has room for, in the shape of 16:9; else as above
    bool hasWindow = true;      // without one it draws only when a picture is taken
};

// What everything is drawn on, in the draw phase. There is one; while none is open, its size still holds for cameras
// and canvases.
class Screen {
public:
    static void Open(const ScreenOptions& options = {});
    static void Close();
    static bool IsOpen();
    static bool HasWindow();

    static void Run();   // frames, at most 60 a second unless hurried, until the window is closed or Quit is called
    static void Quit();  // once the present frame is done
    // To await in place of EndOfFrame while loading: the next frame comes at once, with a picture only if one is due.
    static platform::EndOfFrame Hurry();
    static bool IsAway();                // from any thread
    static void PutAway(bool isAway);    // what the window system reports; the game is also put away when it quits
    static platform::Event<>& Paused();  // the game was put away
    static platform::Event<>& Resumed();

    static Vector2 Size();                      // in pixels
    static void Resize(int width, int height);  // in pixels
    static platform::Event<>& Resized();
    static double DotsPerInch();
    static void SetBackground(Color color);
    static void SetIcon(std::string_view picture);  // of the window, where the desktop lists those that are open

    static Picture TakePicture();  // what a frame shows now
};

}  // namespace stage
