#include <CLI/CLI.hpp>

#include "platform/files.h"
#include "platform/frame_loop.h"
#include "platform/stage/camera.h"
#include "platform/stage/canvas.h"
#include "platform/stage/screen.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"

using namespace stage;

int main(int count, char** arguments) {
    CLI::App app{"Shows what the stage can do"};
    std::string picture;
    app.add_option("--picture", picture, "Writes a picture and ends");
    CLI11_PARSE(app, count, arguments);

    Screen::Open({.title = "Gallery", .hasWindow = picture.empty()});
    Sprites::Load(platform::Files::ContentFolder() / "art");
    auto& camera = Object::Make("camera").Add<Camera>();
    camera.SetHalfHeight(5.4);
    Object::Make("garden").Add<SpriteView>("garden");
    int i = 0;
    for (const std::string& name : Sprites::Names()) {
        if (name == "garden") continue;
        Object& cell = Object::Make("cell");
        cell.SetPosition({-6.4 + i % 11 * 1.28, 3.2 - i / 11 * 1.28});
        cell.Add<SpriteView>((i / 11 + i % 11) % 2 ? "cell_light" : "cell_dark");
        cell.Add<SpriteView>(name);
        ++i;
    }
    Object& text = Object::Make("text");
    text.SetPosition({0, 4.4});
    text.Add<TextView>("Welcome home! <sprite=marble_coin> 25  Добро пожаловать домой",
                       TextStyle{.size = 0.6, .edge = 0.05, .edgeColor = {0.3f, 0.2f, 0.4f, 1}});
    if (picture.empty()) {
        Screen::Run();
    } else {
        platform::FrameLoop::RunFor(0.5);
        Screen::TakePicture().Save(picture);
    }
    platform::FrameLoop::Reset();
    Screen::Close();
}
