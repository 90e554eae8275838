/*
 * Turns the states of a marble into clips of its sheet. Each method first lets SquashedMarble do
 * its part, then plays a clip through Play. Changes that end by themselves also wait for the clip
 * or a delay, under the ViewState they belong to.
 */
#include "board_view/pieces/sheet_marble_view.h"

#include "board_view/pieces/sheet_clips.h"

namespace board_view {
namespace {

constexpr std::string_view IdleName = "unnamed_idle";
constexpr std::string_view IdleToSelectName = "unnamed_idle-to-select";
constexpr std::string_view SelectedName = "unnamed_selected";
constexpr std::string_view SelectToIdleName = "unnamed_select-to-idle";
constexpr std::string_view FallName = "unnamed_static";
constexpr std::string_view SkewName = "unnamed_skew";

}  // namespace

// Shows the body again, since AnimateDestroy hides it.
void M3MarbleView::Play(std::string_view clip, int frame) {
    body->GetObject().SetActive(true);
    bodyAnim->PlayFrom(clip, frame);
}

void M3MarbleView::PreshowConfig() {
    SquashedMarble::PreshowConfig();
    bodyAnim->Play(IdleName);
    body->SetColor({});
}

void M3MarbleView::SetSortOrder(int order) {
    SquashedMarble::SetSortOrder(order);
    body->SetOrder(order);
    if (BonusIcon) BonusIcon->SetSortOrder(order);
}

void M3MarbleView::ShowBonusIcon(M3ElementKind bonus, bool isHorizontal) {
    if (BonusIcon) BonusIcon->ShowBonusIcon(bonus, isHorizontal);
}

void M3MarbleView::AnimateIdle(bool fromStart) {
    SquashedMarble::AnimateIdle(fromStart);
    Play(IdleName);
    // Replaces the clip just started with one from a random frame; Play was still needed to show
    // the body.
    if (!fromStart) PlayFromAnywhere(*bodyAnim, IdleName);
    ComeToRest();
}

void M3MarbleView::ChangeSelection(bool selected) {
    SquashedMarble::ChangeSelection(selected);
    // A selection reversed midway continues from the matching frame of the other clip instead of
    // jumping.
    const int start = MirroredFrame(*bodyAnim, selected ? SelectToIdleName : IdleToSelectName);
    Play(selected ? IdleToSelectName : SelectToIdleName, start);
    // The start frame goes along because only the rest of the clip is still to play.
    WaitForClipEnd(*bodyAnim, selected ? ViewState::IdleToSelect : ViewState::SelectToIdle, start);
}

void M3MarbleView::AnimateSelected() {
    SquashedMarble::AnimateSelected();
    Play(SelectedName);
}

void M3MarbleView::AnimateFall() {
    SquashedMarble::AnimateFall();
    ResetScaleTween();
    Play(FallName);
}

void M3MarbleView::AnimateSideBounce(bool left, bool end, bool big) {
    SquashedMarble::AnimateSideBounce(left, end, big);
    // A hard stop to the left plays "unnamed_skew-left-bounce-1".
    Play(std::string(SkewName) + SkewEnding(left, end, big));
    // Only the bounce is waited for; a slide still under way has no end of its own.
    if (end) WaitForClipEnd(*bodyAnim, left ? ViewState::SlideLeft : ViewState::SlideRight);
}

void M3MarbleView::AnimateDestroy(double duration) {
    SquashedMarble::AnimateDestroy(duration);
    body->GetObject().SetActive(false);
    // The bonus icon is a separate part, so hiding the body alone would leave it on the board.
    ShowBonusIcon(M3ElementKind::None, false);
    WaitForStateDelay(ViewState::Destroy, duration);
}

void M3MarbleView::AnimateDarklight(Color color, double duration) { AddTintTween(*body, duration, color); }

}  // namespace board_view
