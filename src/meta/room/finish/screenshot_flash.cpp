/*
 * Runs one sequence for both flashes: the sprite fades in, the callback runs once it covers the
 * room, the sprite fades out, and the view goes back to the pool.
 */
#include "meta/room/finish/screenshot_flash.h"

#include "meta/windows/ui_manager.h"

namespace meta {

// White starts opaque, so the fade to 1 changes nothing to see and the cover is there at once.
void ScreenshotFlash::Show(const Callback& onFlashScreen) { Play({1, 1, 1, 1}, 0.25, 0, onFlashScreen); }

void ScreenshotFlash::ShowEndRoom(const Callback& onFlashScreen) { Play({0, 0, 0, 0}, 1.25, 0.2, onFlashScreen); }

void ScreenshotFlash::Play(platform::Color color, double closing, double closed, const Callback& onFlashScreen) {
    constexpr double Opening = 1.5;
    playing.Kill();
    flash->SetColor(color);
    playing = {};
    playing.Insert(0, platform::Fade(*flash, 1).Over(closing));
    if (onFlashScreen) playing.Insert(closing, onFlashScreen);
    // At the end of a room the cover holds from 1.25 to 1.45 seconds and has cleared at 2.95.
    playing.Insert(closing + closed, platform::Fade(*flash, 0).Over(Opening));
    playing.OnComplete([this] { UIManager::UIPool().Despawn(GetObject()); });
    playing.Play();
}

}  // namespace meta
