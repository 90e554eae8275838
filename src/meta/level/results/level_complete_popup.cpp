/*
 * Starts a banner with its sound and tells its caller when it has hidden.
 */
#include "meta/level/results/level_complete_popup.h"

#include <utility>

#include "platform/asked_names.h"
#include "ui/sounds/sound_manager.h"

namespace meta {

void LevelCompletePopup::Show(OnCancel onClosed) {
    mOnClosed = std::move(onClosed);
    animator->Play("start"_movement);
    animator->Play("show"_movement);
    ui::SoundManager::Instance().PlaySound("sfx_start_game_tasks"_sound);
}

void LevelCompletePopup::Hide() {
    ReturnToPool();
    // Emptied before the call, so a callback set during it is kept.
    if (const OnCancel closed = std::exchange(mOnClosed, {})) closed();
}

}  // namespace meta
