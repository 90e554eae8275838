#include "meta/room/finish/room_screenshots.h"

#include <fmt/core.h>

#include <filesystem>

#include "game/profile/picture_feed.h"
#include "game/settings/player_folders.h"
#include "meta/ports/action_bus.h"
#include "meta/room/hud/room_hud.h"
#include "meta/room/iteration_buttons.h"
#include "meta/room/room_parts.h"
#include "meta/room/shown_room.h"
#include "meta/room/tutorial/tutorial_manager.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/log.h"
#include "ui/sounds/sound_manager.h"

namespace meta {
namespace {

// The story goes on even where no picture can be kept.
template <typename Deed>
void TryTo(const Deed& deed) {
    try {
        deed();
    } catch (const std::exception& error) {
        platform::LogWarning("The picture of the room can't be kept: {}", error.what());
    }
}

// On a full disk it tries again until there is space, unless an earlier picture of the room is there.
platform::Routine Keep(stage::Picture picture, std::string file) {
    constexpr double BetweenTries = 30;
    const auto save = [&] { picture.Save(file, stage::Picture::Alpha::None); };
    std::error_code isAway;
    for (TryTo(save); !std::filesystem::exists(file, isAway); TryTo(save)) co_await platform::RealSeconds(BetweenTries);
}

}  // namespace

void RoomScreenshots::CaptureRoomScreenshot() {
    if (capturing) return;
    UIManager::Instance().SetInteractionState(false);  // a window opened now would lie below those that end the room
    UIManager::CreateFlash.OpenIn(&parts.scene.flashParent, false, {});
    capturing = parts.scene.manager.Start(Capture());
}

platform::Routine RoomScreenshots::Capture() {
    ui::SoundManager::Instance().PlaySound("camera"_sound);
    parts.scene.hud.SetScreenshotButtonState(false);
    parts.scene.windowsParent.SetActive(false);
    parts.iterations.HideIterationButtons(true, true);
    co_await platform::NextStep();

    const std::string name = parts.tutorials.GetScreenshotName();
    const bool isPost = parts.tutorials.IsInstagramPost();
    stage::Picture picture;
    TryTo([&] { picture = parts.scene.cam.Camera().TakePicture(768, 470, {0, 0, 0, 1}); });
    co_await platform::NextStep();  // taking the picture and saving it each take most of a frame
    const std::string room = name.empty() ? std::to_string(parts.shown.currentRoomIndex) : name;
    const std::string file = game::UserData::ScreenshotCustomRoomPath(fmt::format("Room_{}.png", room));
    if (!picture.IsEmpty() && !file.empty()) platform::StartTask(Keep(std::move(picture), file));
    co_await platform::Seconds(1);

    parts.iterations.ShowIterationButtons();
    parts.scene.windowsParent.SetActive(true);
    UIManager::Instance().SetInteractionState(true);
    const std::string post = name.empty() ? fmt::format("Room_{}.png", parts.shown.currentRoomIndex) : name;
    if (isPost) game::UserData::AddInstagramPost(parts.shown.currentRoomIndex, post);
    ActionBus::OnAction("captureScreenShot"_action);
    parts.scene.hud.ShowInstagramButton();
}

}  // namespace meta
