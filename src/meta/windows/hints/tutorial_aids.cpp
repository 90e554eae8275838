/*
 * Puts up and takes down the tooltips, the finger and the highlight of the tutorial. Tooltips and
 * highlight are opened through WindowTable, which also knows the current one, while the finger
 * comes from the pool and is kept in curClickEffect. Whatever is created first hides its
 * predecessor. The named highlights search an open window or the room's screen for an object by
 * its name and quietly do nothing when either is absent.
 */
#include "meta/windows/hints/tutorial_aids.h"

#include "meta/ports/action_bus.h"
#include "meta/windows/hints/pointing_finger.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/stage/clip_player.h"

namespace meta {
namespace {

constexpr double FirstScale = 1.1, SecondScale = 1.25;  // of a highlight's hole, to the size of the thing in it

// A window can be open and yet inactive, which doesn't count as seen.
bool IsSeen(const AnyWindow& window) { return window.Current() && window.Current()->IsActive(); }

bool MayShowTooltip() { return !WindowTable::TutorialPanel.Current() && !IsSeen(WindowTable::CreateChatPopup); }

// Searches depth first: a child is compared before what lies below it, and all of that before the
// next sibling. With two objects of one name, the first in this order is found; the starting
// object itself isn't compared.
Object* FindNamed(const Object& above, std::string_view name) {
    for (Object* child : above.Children()) {
        if (child->Name() == name) return child;
        if (Object* found = FindNamed(*child, name)) return found;
    }
    return nullptr;
}

// The callers are static and have no TutorialAids at hand, so the request goes through the
// UIManager.
void Highlight(const Object* around, std::string_view name) {
    if (Object* found = around ? FindNamed(*around, name) : nullptr) UIManager::Instance().HighlightThing(*found);
}

}  // namespace

Spawned<> TutorialAids::CreateTooltipDialog(const std::string& locKey, bool isHardShow, bool needToHide,
                                            double timeToShow) {
    // Refused before anything is hidden, so a tooltip that is already up stays.
    if (!isHardShow && !MayShowTooltip()) return {};
    HideTooltipDialog();
    return WindowTable::Tooltip(locKey, needToHide, timeToShow);
}

Spawned<> TutorialAids::CreateTutorialTooltipDialog(const std::string& locKey, bool isHardShow, bool needToHide,
                                                    TooltipPosition position, double hideInterval) {
    if (!isHardShow && !MayShowTooltip()) return {};
    HideTooltipDialog();
    return WindowTable::TutorialTooltip(position, locKey, needToHide, hideInterval);
}

void TutorialAids::HideTooltipDialog() {
    WindowTable::Tooltip.Hide();
    WindowTable::TutorialTooltip.Hide();
}

void TutorialAids::HideTooltip() {
    // An inactive tooltip goes straight back to the pool, without the exit that Hide would play.
    // The casts give both entries the one type that a braced list needs.
    for (const AnyWindow* tooltip : {static_cast<const AnyWindow*>(&WindowTable::Tooltip),
                                     static_cast<const AnyWindow*>(&WindowTable::TutorialTooltip)})
        if (Object* shown = tooltip->Current(); shown && !shown->IsActive()) UIManager::UIPool().Despawn(*shown);
    HideTooltipDialog();
}

void TutorialAids::ShowClickEffect(const Object& target, bool isHold) {
    // The handle holds a single effect, so the old one has to go back to the pool before it is
    // overwritten.
    HideClickEffect();
    curClickEffect = UIManager::UIPool().Spawn("Click Effect"_template, &UIManager::Instance().WindowsParent());
    // Both components are expected on the root of the template.
    curClickEffect->Find<PointingFinger>()->PointAt(target);
    curClickEffect->Find<stage::ClipPlayer>()->Play(isHold ? "palec_dolgoe" : "palec_standart");
    ActionBus::OnAction("clickEffectShowed"_action);
}

void TutorialAids::HideClickEffect() {
    if (curClickEffect) UIManager::UIPool().Despawn(*curClickEffect);
}

Spawned<> TutorialAids::CreateTutorialPanel(Object& unmaskRect, TutorialMaskType type, double startScale,
                                            double endScale) {
    HideTutorialPanel();
    return WindowTable::TutorialPanel(unmaskRect, type, startScale, endScale);
}

void TutorialAids::HideTutorialPanel() { WindowTable::TutorialPanel.Hide(); }

// These names have to match the objects in the layouts; after a rename there, the highlight just
// doesn't appear.
void TutorialAids::HighlightMenuInDialogs() { Highlight(WindowTable::CreateDialogsWindow.Current(), "Close Button"); }
void TutorialAids::HighlightTaskBtnInMenu() { Highlight(WindowTable::CreateSideMenu.Current(), "Tasks Button"); }
void TutorialAids::HighlightMessagesBtnInMenu() { Highlight(WindowTable::CreateSideMenu.Current(), "Messages Button"); }
void TutorialAids::HighlightTaskBtnInTasksWindow() { Highlight(WindowTable::CreateTasksWindow.Current(), "room 0"); }
void TutorialAids::HighlightMenuInInstagram() {
    Highlight(WindowTable::CreateInstagramWindow.Current(), "Menu Button");
}
void TutorialAids::HighlightCommentInInstagram() {
    Highlight(WindowTable::CreateInstagramWindow.Current(), "Last Comment");
}
void TutorialAids::HighlightFirstPostInInstagram() {
    Highlight(WindowTable::CreateInstagramMainWindow.Current(), "First Post");
}
void TutorialAids::HighlightMenuInDialog() { Highlight(WindowTable::CreateChatPopup.Current(), "Bottom Message"); }
void TutorialAids::HighlightDialogBottomCloseBtn() {
    Highlight(WindowTable::CreateChatPopup.Current(), "Bottom Message");
}
void TutorialAids::HighlightInstagramBtn() { Highlight(UIManager::Instance().UIRoomParent(), "Instagram Button"); }
void TutorialAids::HighlightMenuInRoom() { Highlight(UIManager::Instance().UIRoomParent(), "Menu Button"); }
// Here the window is asked by the name of an operation, instead of being searched for an object.
void TutorialAids::HighlightSelectRoomNextBtn() { WindowTable::CreateSelectRoomWindow.Call("HighlightCentred"); }

// The hole swings between 1.1 and 1.25 times the thing: for one 200 wide, between 220 and 250.
void TutorialAids::HighlightThing(Object& thing) {
    CreateTutorialPanel(thing, TutorialMaskType::Square, FirstScale, SecondScale);
}

void TutorialAids::HighlightPlayButton() {
    const Object* room = UIManager::Instance().UIRoomParent();
    Object* button = room ? FindNamed(*room, "Play Button") : nullptr;
    if (!button) return;
    // Must come before the panel, since an inactive thing is out of reach and the panel wouldn't
    // darken around it.
    button->SetActive(true);
    // Factors below 1 make the hole smaller than the button's box: 200 wide gives 140 to 170.
    CreateTutorialPanel(*button, TutorialMaskType::Circle, 0.7, 0.85);
    ActionBus::OnAction("onPlayBtnHighlighted"_action);
}

}  // namespace meta
