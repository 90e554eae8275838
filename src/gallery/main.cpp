#include <CLI/CLI.hpp>

#include "gallery/gallery.h"
#include "platform/frame_loop.h"
#include "platform/random.h"
#include "platform/stage/content.h"
#include "platform/stage/screen.h"
#include "platform/stage/sounds.h"

// Shows what the stage can do, in a window or as a picture.
int main(int count, char** arguments) {
    CLI::App options{"Shows what the stage can do"};
    std::string picture;
    stage::ScreenOptions screen{.title = "Gallery"};
    double seconds = 3;
    bool inWindow = false;
    bool isTimed = false;
    options.add_option("--picture", picture, "Write a picture to this file instead of opening a window");
    options.add_option("--after", seconds, "The moment of the picture, in seconds");
    options.add_option("--width", screen.width, "In pixels");
    options.add_option("--height", screen.height, "In pixels");
    options.add_flag("--window", inWindow, "Take the picture from a window");
    options.add_flag("--first", isTimed, "End after the first picture, to see how long a start takes");
    CLI11_PARSE(options, count, arguments);

    screen.hasWindow = picture.empty() || inWindow;
    stage::Screen::Open(screen);
    stage::Sounds::OpenDevice();
    stage::LoadContent();
    platform::Random::Seed(7);
    gallery::Hang();
    stage::Sounds::Play("Win jingle");
    if (isTimed) {
        platform::FrameLoop::RunFrame(1.0 / 60);
        stage::Screen::TakePicture();
    } else if (picture.empty()) {
        stage::Screen::Run();
    } else {
        platform::FrameLoop::RunFor(seconds);
        stage::Screen::TakePicture().Save(picture);
    }
    platform::FrameLoop::Reset();
    stage::Sounds::CloseDevice();
    stage::Screen::Close();
}
