/*
 * Takes a name from the player and doesn't accept a blank one. Show fills the field and begins the
 * typing; the field's Entered event and the "OnOkClicked" operation both lead to OnOkClicked,
 * which stores the name and lets the callback run through Close.
 */
#include "meta/story/player/enter_name_popup.h"

#include <utility>

#include "game/profile/identity.h"
#include "game/registry/data_manager.h"
#include "meta/ports/action_bus.h"
#include "meta/windows/ui_manager.h"

namespace meta {

void EnterNamePopup::Show(OnCancel onClosed) {
    mOnClosed = std::move(onClosed);
    const std::string name = game::UserData::UserName();
    nameField->SetText(name.empty() ? game::DataManager::GetUILocalization("player_name"_text) : name);
    if (const auto* hedgehog = game::DataManager::Instance().GetMainCharacter())
        who->SetSprite(hedgehog->GetEmotionSprite(game::DialogAuthorEmotion::Surprise));
    onEntered = nameField->Entered.Subscribe([this] { OnOkClicked(); });
    BaseShowAnim();
    nameField->Begin();
}

void EnterNamePopup::OnOkClicked() {
    // Two ways lead here, so a second call during the closing must not store and announce the name
    // again.
    if (IsClosing()) return;
    const std::string name = nameField->Text();
    // Spaces alone count as no name and the typing begins anew; other names are kept as typed,
    // outer spaces included.
    if (name.find_first_not_of(' ') == std::string::npos) return nameField->Begin();
    Close([this] {
        if (mOnClosed) mOnClosed();
    });
    nameField->End();
    game::UserData::UserName = name;
    ActionBus::OnAction("nameEntered"_action);
    UIManager::CreateChatPopup.Call("Reload");
}

}  // namespace meta
