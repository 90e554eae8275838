#pragma once

#include <string>
#include <string_view>

#include "meta/windows/window_table.h"

namespace meta {

// What shows the player where to look and what to press: tooltips, a finger, and a highlight that leaves only one thing
// bright. There is one of each at a time. Finger and highlight are only seen while their thing can be pressed.
class TutorialAids {
public:
    // None while there is a highlight or the chat can be seen, unless isHardShow is set.
    Spawned<> CreateTooltipDialog(const std::string& locKey, bool isHardShow, bool needToHide, double timeToShow);
    Spawned<> CreateTutorialTooltipDialog(const std::string& locKey, bool isHardShow, bool needToHide,
                                          TooltipPosition position, double hideInterval);
    void HideTooltipDialog();
    void HideTooltip();  // at once when nobody sees it

    void ShowClickEffect(const Object& target, bool isHold);
    void HideClickEffect();

    Spawned<> CreateTutorialPanel(Object& unmaskRect, TutorialMaskType type, double startScale, double endScale);
    void HideTutorialPanel();

    // Each highlights a thing: in a window while that is open, or in the room's own screen.
    static void HighlightMenuInDialogs();
    static void HighlightTaskBtnInMenu();
    static void HighlightMessagesBtnInMenu();
    static void HighlightTaskBtnInTasksWindow();
    static void HighlightMenuInInstagram();
    static void HighlightCommentInInstagram();
    static void HighlightFirstPostInInstagram();
    static void HighlightMenuInDialog();
    static void HighlightDialogBottomCloseBtn();
    static void HighlightInstagramBtn();
    static void HighlightMenuInRoom();
    static void HighlightSelectRoomNextBtn();
    void HighlightPlayButton();
    void HighlightThing(Object& thing);

private:
    Spawned<> curClickEffect;
};

}  // namespace meta
