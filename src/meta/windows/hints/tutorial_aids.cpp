#include "meta/windows/hints/tutorial_aids.h"

#include "meta/ports/action_bus.h"
#include "meta/windows/hints/pointing_finger.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/stage/clip_player.h"

namespace meta {
namespace {

constexpr double FirstScale = 1.1, SecondScale = 1.25;  // of a highlight around a thing, to the size of that

bool IsSeen(const AnyWindow& window) { return window.Current() && window.Current()->IsActive(); }

bool MayShowTooltip() { return !TutorialAids::TutorialPanel.Current() && !IsSeen(WindowTable::CreateChatPopup); }

Object* FindNamed(const Object& above, std::string_view name) {
    for (Object* child : above.Children()) {
        if (child->Name() == name) return child;
        if (Object* found = FindNamed(*child, name)) return found;
    }
    return nullptr;
}

}  // namespace

Spawned<> TutorialAids::CreateTooltipDialog(const std::string& locKey, bool isHardShow, bool needToHide,
                                            double timeToShow) {
    if (!isHardShow && !MayShowTooltip()) return {};
    HideTooltipDialog();
    return Tooltip(locKey, needToHide, timeToShow);
}

Spawned<> TutorialAids::CreateTutorialTooltipDialog(const std::string& locKey, bool isHardShow, bool needToHide,
                                                    TooltipPosition position, double hideInterval) {
    if (!isHardShow && !MayShowTooltip()) return {};
    HideTooltipDialog();
    return TutorialTooltip(position, locKey, needToHide, hideInterval);
}

void TutorialAids::HideTooltipDialog() {
    Tooltip.Hide();
    TutorialTooltip.Hide();
}

void TutorialAids::HideTooltip() {
    for (const AnyWindow* tooltip :
         {static_cast<const AnyWindow*>(&Tooltip), static_cast<const AnyWindow*>(&TutorialTooltip)})
        if (Object* shown = tooltip->Current(); shown && !shown->IsActive()) UIManager::UIPool().Despawn(*shown);
    HideTooltipDialog();
}

void TutorialAids::ShowClickEffect(const Object& target, bool isHold) {
    HideClickEffect();
    curClickEffect = UIManager::UIPool().Spawn("Click Effect"_template, &UIManager::Instance().WindowsParent());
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
    return TutorialPanel(unmaskRect, type, startScale, endScale);
}

void TutorialAids::HideTutorialPanel() { TutorialPanel.Hide(); }

void TutorialAids::Highlight::operator()() const {
    const Object* around = window ? window->Current() : UIManager::Instance().UIRoomParent();
    if (Object* found = around ? FindNamed(*around, target) : nullptr) UIManager::Instance().HighlightThing(*found);
}

void TutorialAids::HighlightThing(Object& thing) {
    CreateTutorialPanel(thing, TutorialMaskType::Square, FirstScale, SecondScale);
}

void TutorialAids::HighlightPlayButton() {
    const Object* room = UIManager::Instance().UIRoomParent();
    Object* button = room ? FindNamed(*room, "Play Button") : nullptr;
    if (!button) return;
    button->SetActive(true);
    CreateTutorialPanel(*button, TutorialMaskType::Circle, 0.7, 0.85);
    ActionBus::OnAction("onPlayBtnHighlighted"_action);
}

}  // namespace meta
