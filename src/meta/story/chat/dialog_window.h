#pragma once

#include <functional>
#include <optional>

#include "game/registry/story_cast.h"
#include "meta/story/bubbles/dialog_message_variants_panel.h"
#include "meta/story/bubbles/scroller_controller.h"
#include "meta/story/chat/chat_rows.h"
#include "meta/story/chat/message_flow.h"
#include "meta/story/talk/dialog_characters_controller.h"
#include "meta/windows/rewards/coins_counter.h"
#include "platform/stage/group.h"
#include "platform/stage/text_view.h"
#include "ui/popups/growing_popup.h"

namespace meta {

using views::Operation;
using views::Part;

// A chat as on a telephone: what was said so far, then what is said now, and the player's answers. When the player
// closes it, all that this dialog says after the latest choice in the room counts as read.
class DialogWindow : public ui::GrowingPopup, public ChatScreen {
public:
    double delayBeforeAnimation = 0;  // seconds until the bars and the two who talk come in

    void ShowChat(int dialog, bool changeOffset);
    void Hide() { OnBackClicked(); }
    int Dialog() const { return curDialog; }

    DialogCharactersController& Characters() const override { return *characters; }
    DialogMessageVariantsPanel& VariantsPanel() const override { return *variantsPanel; }
    CoinsCounter& CrystalCounter() const override { return *crystalCounter; }
    void ShowDialogEndedPanel(double interval) override;
    void ShowEndDialogPanel() override;
    void EnableSwitchRoomFunctional() override;

protected:
    void Update() override;
    void Disabled() override;

private:
    void Reload() { ShowChat(curDialog, false); }
    void ShowSpeaker(bool changeOffset);
    void Tell();  // the history, and how it goes on
    bool IsTakenUpAgain() const;
    void MoveBarsIn();
    void HearNarrator();

    void ShowCloseButton();
    void HideCloseButton();
    void ShowNewRoomButton();

    void SkipDialog();
    void OnBottomCloseClicked();
    void OnBackClicked();
    void HideAnim(Callback onComplete = {});
    void TidyUp(const Callback& onComplete);

    Part<ScrollerController> scrollerController{*this, "Chat List"};
    Part<DialogMessageVariantsPanel> variantsPanel{*this, "Answers Panel"};
    Part<DialogCharactersController> characters{*this, "Characters"};
    Part<CoinsCounter> crystalCounter{*this, "Crystals"};
    Part<stage::Group> bodyGroup{*this, "Body"};
    Part<stage::TextView> titleLbl{*this, "Title"};
    Part<> topPanelRect{*this, "Top Bar"};
    Part<> bottomPanelRect{*this, "Bottom Bar"};
    Part<> closeBtnRect{*this, "Close"};

    Operation closes{*this, "OnBottomCloseClicked", [this] { OnBottomCloseClicked(); }};
    Operation goesBack{*this, "OnBackClicked", [this] { OnBackClicked(); }};
    Operation skips{*this, "SkipDialog", [this] { SkipDialog(); }};
    Operation stops{*this, "StopMessages", [this] { flow.Stop(); }};
    Operation reloads{*this, "Reload", [this] { Reload(); }};
    Operation showsClose{*this, "ShowCloseButton", [this] { ShowCloseButton(); }};
    Operation hidesClose{*this, "HideCloseButton", [this] { HideCloseButton(); }};
    Operation endsByTutorial{*this, "ShowCloseDialogBtn", [this] { variantsPanel->ShowCloseBtn(true, ""); }};
    Operation leadsOn{*this, "ShowNewRoomButton", [this] { ShowNewRoomButton(); }};

    ChatRows rows;
    MessageFlow flow{*this, rows};
    int curDialog = -1;
    int startMsgId = -1;  // the first one to play
    bool isDialogSkipped = false;
    bool isSkipping = false;
    bool needToSkip = true;  // the rest is still to be marked as shown
    bool isSwitchingRoom = false;
    platform::Tween ending, bars;
    platform::Subscription onNarrativeShown, onNarrativeHidden;
};

}  // namespace meta
