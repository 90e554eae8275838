/*
 * Fills the card of one author with picture, name and description, clears away tooltip, tutorial
 * panel and click effect, and then plays the opening animation.
 */
#include "meta/story/conversations/dialog_author_info_window.h"

#include "meta/windows/ui_manager.h"

namespace meta {

void DialogAuthorInfoWindow::Show(const game::DialogAuthorScriptableObject& author) {
    authorImg->SetSprite(author.authorSprite);
    authorNameLbl->SetKey(author.authorNameKey);
    authorDescLbl->SetKey(author.authorDescKey);
    UIManager& windows = UIManager::Instance();
    windows.HideTooltip();
    windows.HideTutorialPanel();
    windows.HideClickEffect();
    BaseShowAnim();
}

}  // namespace meta
