#pragma once

#include <optional>

#include "meta/story/bubbles/dialog_message_variants_panel.h"
#include "meta/story/story_end.h"
#include "meta/story/talk/dialog_characters_controller.h"
#include "meta/windows/rewards/coins_counter.h"
#include "platform/stage/group.h"
#include "platform/stage/pointer_target.h"
#include "platform/stage/text_view.h"
#include "ui/popups/base_popup.h"

namespace meta {

using views::Operation;
using views::Part;

// Two who talk in the room itself, a line at a time: a tap leads to the next one. When it closes, all that this dialog
// says after the latest choice in the room counts as read.
class MetaDialogWindow : public ui::BasePopup {
public:
    void ShowChat(int dialog);
    void Hide() { HideAnim({}); }

protected:
    void Update() override;
    void Disabled() override;

private:
    using Message = game::DBMessage;
    using Answer = game::DBVariantMessage;

    void ShowSpeakers();
    void HearNarrator();

    void ShowNextMessage(bool fromNarrative);
    std::optional<Message> FindNext();  // none when there is none to tell now
    void Narrate(const Message& message);
    void Ask(const Message& question, const std::vector<Answer>& answers);
    void Choose(const Message& question, Answer& answer);
    void GoOnAfter(const Message& shown, int nextMessageId) const;
    bool TakeBranch(const Message& question, std::vector<Answer> answers);
    void ShowMessage(const Message& message);
    void SetCharacterName(bool isOwn);

    void ShowDialogEndedPanel();
    void OnBottomCloseClicked();
    void SkipDialog();
    void HideAnim(Callback onHide);

    Part<stage::Group> bodyGroup{*this, "Body"};
    Part<DialogCharactersController> characters{*this, "Characters"};
    Part<DialogMessageVariantsPanel> variantsPanel{*this, "Answers Panel"};
    Part<> messagesObject{*this, "Speech"};
    Part<stage::TextView> messageLbl{*this, "Words"};
    Part<views::Rect> authorNameRect{*this, "Name Plate"};
    Part<stage::TextView> authorNameLbl{*this, "Name"};
    Part<CoinsCounter> crystalsCounter{*this, "Crystals"};
    Part<stage::PointerTarget> skipBtn{*this, "Skip"};
    Operation closes{*this, "OnBottomCloseClicked", [this] { OnBottomCloseClicked(); }};
    Operation skips{*this, "SkipDialog", [this] { SkipDialog(); }};

    int curDialog = -1;
    std::optional<Message> curMsg;  // the one handled last
    const game::DialogAuthorScriptableObject* curCharacter = nullptr;
    bool isSwitchingRoom = false;  // the story is over in this room
    bool needToSkip = true;        // the rest is still to be marked as shown
    bool waitNextMessage = false;  // for a tap
    bool isNameOnRight = false;
    AnswerCount answerCount;
    platform::Tween typing, rising, waiting;
    platform::Subscription onNarrativeShown, onNarrativeHidden;
};

}  // namespace meta
