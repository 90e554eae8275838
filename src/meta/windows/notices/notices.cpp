/*
 * Fills and shows the notice windows, and lets the button of the update and restore windows work
 * once per showing, by means of canClick.
 */
#include "meta/windows/notices/notices.h"

#include <utility>

#include "game/registry/data_manager.h"
#include "meta/windows/notices/update_app_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "platform/scenes.h"

namespace meta {

void UpdateAppWindow::Show() {
    // Set anew at each showing, since the last press left it false.
    canClick = true;
    BaseShowAnim();
}

void UpdateAppWindow::OnRestoreClicked() {
    if (std::exchange(canClick, false)) UpdateAppManager::Instance().StartUpdate();
}

void RestoreProgressWindow::Show() {
    canClick = true;
    // Without a main character the picture stays as it is.
    if (const auto* hedgehog = game::DataManager::Instance().GetMainCharacter())
        who->SetSprite(hedgehog->GetEmotionSprite(game::DialogAuthorEmotion::Joy));
    BaseShowAnim();
}

void RestoreProgressWindow::OnRestoreClicked() {
    // The exchange reads and clears the flag in one step, so a second press neither loads the
    // scene nor empties the queue again.
    if (!std::exchange(canClick, false)) return;
    platform::Scenes::Load("StartupScene");
    WindowQueueManager::Instance().RemoveWindowFromQueueByType(WindowKind::RestoreProgressPopup, false);
    WindowQueueManager::Instance().ClearAllQueue();
}

void AttentionPopup::Show(const std::string& titleKey, const std::string& bodyKey) {
    titleLbl->SetKey(titleKey);
    bodyLbl->SetKey(bodyKey);
    BaseShowAnim();
}

}  // namespace meta
