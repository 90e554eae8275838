#pragma once

#include <string>
#include <vector>

#include "meta/windows/hints/tutorial_aids.h"
#include "platform/content_names.h"
#include "platform/files.h"
#include "platform/named_enum.h"

namespace meta {

// What a step does when it is its turn.
NAMED_ENUM(TutorialStepType, Unset = -1, OpenDialogsWindow, WaitMessage, HighlightMenuInDialog, HighlightTaskMenu,
           HighlightTaskMenuButton, HighlightTask, IterationMaked, CloseDialogWindow, OpenDialogWindow,
           OpenDeliverPopup, ShowIterationsButtons, HighlightInstagramMenu, OpenCommingSoonPopup, CaptureScreenshot,
           OpenDialog, OpenWelcomeWindow, ClearDialogs, ShowDialogsItems, InstagramViewed, HighlightMessagesMenu,
           HighlightInstagramMenuBtn, StartCameraTutorialFlow, EnterName, HighlightMenuInRoom, ShowTooltip, SendMessage,
           HideCloseBtnInDialog, HighlightPlayBtn, HideIterationButtons, BouncePlayBtn, ShowTutorialTooltip,
           ShowPlayButtonClickEffect, WaitAction, ShowInstagramButton, ClickOnInstagramComment, ShowNewRoomBtnInDialog,
           HighlightDialogBottomCloseBtn, CallIterationMade, InstagramOpened, InstagramHighlightFirstPost, HidePlayBtn,
           ShowFinishAnimation, ShowRoomCompletedPopup, ShowSelectRoom, HighlightNextRoom, OpenInstagramPost);

// One step of a room's script. It ends when the screens tell its finish action; one without any never does.
struct TutorialStepModel {
    int id = -1;
    TutorialStepType type = TutorialStepType::Unset;
    platform::ActionName finishAction;
    int messageId = -1;
    std::vector<int> messageIds;  // these end it as well
    int prevStepId = -1;          // where a game that ended here goes on
    int rewindToStepId = -1;      // when the story has reached the message
    int iterationId = -1;         // so many choices end it
    int nextMessageId = -1;
    int dialogId = -1;
    double delay = 0;
    std::string screenshotName;
    bool isInstagramPost = false;
    platform::TextKey locKey;
    bool needToHide = true;
    TooltipPosition tooltipPosition = TooltipPosition::Bottom;
    bool callHideButtons = true;

    std::string Fault() const;
};

bool IsFinishingRoom(TutorialStepType step);   // from taking its picture up to the comments on that
bool KeepsChatsClosed(TutorialStepType step);  // none opens by itself meanwhile

std::string ScriptOfRoom(int roomIndex);  // its file

// In the order in which they are done. None when there is no such script.
std::vector<TutorialStepModel> ReadTutorialSteps(const platform::Files::Path& script);

}  // namespace meta
