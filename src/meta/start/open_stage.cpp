/*
 * Opens the screen, makes the views known and loads the content, with sound and icon just for a
 * real window. The destructor resets the frame loop before it closes the devices.
 */
#include "meta/start/open_stage.h"

#include "meta/start/game_process.h"
#include "platform/asked_names.h"
#include "platform/frame_loop.h"
#include "platform/stage/sounds.h"
#include "views/content.h"

namespace meta {

OpenStage::OpenStage(const stage::ScreenOptions& options) {
    stage::Screen::Open(options);
    if (options.hasWindow) stage::Sounds::OpenDevice();
    GameProcess::AddViews();
    views::LoadContent();
    if (options.hasWindow) stage::Screen::SetIcon("sun"_picture);
}

OpenStage::~OpenStage() {
    platform::FrameLoop::Reset();
    stage::Sounds::CloseDevice();
    stage::Screen::Close();
}

}  // namespace meta
