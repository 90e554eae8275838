#include "meta/level/results/level_complete_popup.h"

#include <utility>

#include "meta/sounds/sound_manager.h"
#include "platform/asked_names.h"

namespace meta {

void LevelCompletePopup::Show(OnCancel onClosed) {
    mOnClosed = std::move(onClosed);
    animator->Play("start"_movement);
    animator->Play("show"_movement);
    SoundManager::Instance().PlaySound("sfx_start_game_tasks"_sound);
}

void LevelCompletePopup::Hide() {
    ReturnToPool();
    if (const OnCancel closed = std::exchange(mOnClosed, {})) closed();
}

}  // namespace meta
