/*
 * Turns a long press on an object into `onHold`. A press starts the Hold routine, which waits,
 * shows the filling circle and waits again; lifting the finger stops it at whichever stage it is.
 */
#include "meta/room/items/sprite_detector.h"

#include "meta/room/hud/room_hud.h"
#include "meta/room/items/edit_mode_progress_circle.h"
#include "meta/room/room_manager.h"
#include "meta/windows/ui_manager.h"

namespace meta {

void SpriteDetector::Created() {
    onTouch = Happened.Subscribe([this](const stage::PointerEvent& event) {
        if (event.phase == stage::PointerPhase::Down) Press();
        if (event.phase == stage::PointerPhase::Up) StopHoldCor();
    });
}

// Nothing starts with a second finger down, over an active chat or in picture mode.
void SpriteDetector::Press() {
    const Object* chat = UIManager::CreateChatPopup.Current();
    const bool isTakingPicture = RoomManager::Instance().Parts().scene.hud.IsInPictureMode();
    if (stage::Pointer::DownCount() > 1 || (chat && chat->IsActive()) || isTakingPicture) return;
    UIManager::Instance().RemoveEditProgressCircle();
    holdCor = Start(Hold());
}

platform::Routine SpriteDetector::Hold() {
    constexpr double ShortestHold = 0.25;
    // A tap shorter than this shows no circle. With the default `holdTime`, `onHold` comes 0.75
    // seconds after the press.
    co_await platform::Seconds(ShortestHold);
    UIManager& windows = UIManager::Instance();
    const std::function<void()> stop = [this] { holdCor.Stop(); };
    const Spawned<> circle = windows.CreateEditProgressCircle(GetObject(), stop);
    if (!circle) co_return;
    circle->FindBelow<EditModeProgressCircle>(true)->Show(holdTime);
    co_await platform::Seconds(holdTime);
    // Another object may have become the current one during the wait.
    if (windows.IsCurrentSpriteDetector(GetObject())) onHold.Raise();
}

void SpriteDetector::StopHoldCor() {
    holdCor.Stop();
    UIManager::Instance().RemoveEditProgressCircle();
}

}  // namespace meta
