/*
 * Moves marbles through the named states of an optional clip player. PlayState tells whether a
 * clip has started, and PlayStateUntil uses that answer to end a view state with the clip, or at
 * once without one. The generic marble builds on the native one and takes its bonus sign and room
 * object along when layers, orders or visibility change.
 */
#include "board_view/pieces/marble_views.h"

#include "platform/random.h"

namespace board_view {

bool M3NativeMarbleView::PlayState(std::string_view name) {
    marble->GetObject().SetActive(true);
    if (!animator) return false;
    if (animator->HasState(name)) return animator->Replay(name);
    // A missing state stops the player, so that the clip before it does not run on into a state
    // that it does not belong to.
    animator->Stop();
    return false;
}

void M3NativeMarbleView::PlayStateUntil(ViewState state, std::string_view name) {
    if (PlayState(name))
        WaitForClipEnd(*animator, name, state);
    else
        WaitForStateDelay(state, 0);
}

// A marble from the pool may still carry the tint, fade or scale of its last use, so it starts
// again from idle with the default colour and scale 1.
void M3NativeMarbleView::PreshowConfig() {
    SquashedMarble::PreshowConfig();
    PlayState(MarbleAnimator::_idleName);
    marble->SetColor({});
    marble->GetObject().SetScale(1);
}

void M3NativeMarbleView::SetSortOrder(int order) {
    SquashedMarble::SetSortOrder(order);
    marble->SetOrder(order);
}

void M3NativeMarbleView::ChangeLayerToBonusMergeTarget() { ChangeSpriteLayerTo(*marble, BonusMergeTargetLayer); }

bool M3NativeMarbleView::TryChangeLayerTo(std::string_view layer) {
    ChangeSpriteLayerTo(*marble, layer);
    return true;
}

// Marbles that come to rest together idle out of step.
void M3NativeMarbleView::AnimateIdle(bool fromStart) {
    constexpr std::string_view idle = MarbleAnimator::_idleName;
    SquashedMarble::AnimateIdle(fromStart);
    // A true result means that the player exists and has the state, so both can be used here. A
    // forced idle keeps to the start of the clip instead of a random point.
    if (PlayState(idle) && !fromStart)
        animator->GetState(idle)->SetNormalizedTime(platform::Random::ForLooks().Real(0, 1));
    ComeToRest();
}

void M3NativeMarbleView::ChangeSelection(bool selected) {
    SquashedMarble::ChangeSelection(selected);
    if (selected)
        PlayStateUntil(ViewState::IdleToSelect, MarbleAnimator::_idleToSelectName);
    else
        PlayStateUntil(ViewState::SelectToIdle, MarbleAnimator::_selectToIdleName);
}

void M3NativeMarbleView::AnimateSelected() {
    SquashedMarble::AnimateSelected();
    PlayState(MarbleAnimator::_selectedName);
}

void M3NativeMarbleView::AnimateFall() {
    SquashedMarble::AnimateFall();
    ResetScaleTween();
    PlayState(MarbleAnimator::_staticName);
}

void M3NativeMarbleView::AnimateSideBounce(bool left, bool end, bool big) {
    SquashedMarble::AnimateSideBounce(left, end, big);
    const std::string_view skew = left ? MarbleAnimator::_skewLeftName : MarbleAnimator::_skewRightName;
    // Only the last bounce waits for its clip and so ends the slide state. The bounces before it
    // just play.
    if (end)
        PlayStateUntil(left ? ViewState::SlideLeft : ViewState::SlideRight, skew);
    else
        PlayState(skew);
}

void M3NativeMarbleView::AnimateDestroy(double duration) {
    SquashedMarble::AnimateDestroy(duration);
    // The clip's own length decides here when the destruction is over. The duration serves as the
    // wait only where there is no such clip, and then the sprite is hidden at once.
    if (PlayState(MarbleAnimator::DestroyName))
        return WaitForClipEnd(*animator, MarbleAnimator::DestroyName, ViewState::Destroy);
    marble->GetObject().SetActive(false);
    WaitForStateDelay(ViewState::Destroy, duration);
}

void M3NativeMarbleView::AnimateDarklight(Color color, double duration) { AddTintTween(*marble, duration, color); }

void M3NativeMarbleView::AnimateSpawn(double duration) {
    SquashedMarble::AnimateSpawn(duration);
    // The state is looked up first because PlayState would stop the running clip if there were no
    // spawn state.
    if (animator && animator->HasState(MarbleAnimator::SpawnName)) PlayState(MarbleAnimator::SpawnName);
}

void M3NativeMarbleView::AnimateFade(double alpha, double duration, platform::Ease ease) {
    AddTween(platform::Fade(*marble, alpha).Over(duration).With(ease));
}

void M3NativeMarbleView::AnimateEmotion(double duration) {
    if (face) face->Sleep(duration);
}

void M3NativeMarbleView::AnimateNoAction() {
    SquashedMarble::AnimateNoAction();
    // A refused action wakes the face, even if the sleep begun in AnimateEmotion has time left.
    if (face) face->Wake();
}

M3BaseView::Sounds M3GenericMarbleView::SoundsOfIt() const {
    return {.touch = "Marbles tap"_sound, .damage = "Marbles destroyed"_sound};
}

void M3GenericMarbleView::SetRoomObject(bool active, std::string_view sprite) {
    if (!roomObject) return;
    roomObject->GetObject().SetActive(active);
    // The sprite name is read only when switching on, so AnimateDestroy can pass an empty one.
    if (active) roomObject->SetSprite(sprite);
}

// The native version moves the marble's sprite alone. Going through TryChangeLayerTo brings the
// bonus sign and the room object to the same layer.
void M3GenericMarbleView::ChangeLayerToBonusMergeTarget() { TryChangeLayerTo(BonusMergeTargetLayer); }

bool M3GenericMarbleView::TryChangeLayerTo(std::string_view layer) {
    if (BonusIcon)
        for (SpriteView* part : BonusIcon->Renderers()) ChangeSpriteLayerTo(*part, layer);
    if (roomObject) ChangeSpriteLayerTo(*roomObject, layer);
    return M3NativeMarbleView::TryChangeLayerTo(layer);
}

void M3GenericMarbleView::SetSortOrder(int order) {
    M3NativeMarbleView::SetSortOrder(order);
    if (BonusIcon) BonusIcon->SetSortOrder(order);
    // The room object lies one step above the rest: for order 10 the marble and the bonus sign get
    // 10 and the room object 11.
    if (roomObject) roomObject->SetOrder(order + 1);
}

void M3GenericMarbleView::ShowBonusIcon(M3ElementKind bonus, bool isHorizontal) {
    if (BonusIcon) BonusIcon->ShowBonusIcon(bonus, isHorizontal);
    // The refusal is ended before the scales are set, so whatever scale it leaves behind is
    // overwritten.
    EndRefusal();
    ScaleContainer().SetScale(1);
    GetObject().SetScale(1);
}

// While it merges into a bonus it shows no sign.
void M3GenericMarbleView::AnimateFade(double alpha, double duration, platform::Ease ease) {
    if (BonusIcon) BonusIcon->ShowBonusIcon(M3ElementKind::None, false);
    M3NativeMarbleView::AnimateFade(alpha, duration, ease);
}

void M3GenericMarbleView::AnimateDestroy(double duration) {
    // The room object and the bonus sign go before the destroy clip starts, so they do not stay
    // visible over it.
    SetRoomObject(false, {});
    if (BonusIcon) BonusIcon->ShowBonusIcon(M3ElementKind::None, false);
    M3NativeMarbleView::AnimateDestroy(duration);
}

void M3MarbleRandomView::SetSortOrder(int order) {
    M3BaseView::SetSortOrder(order);
    body->SetOrder(order);
}

void M3MarbleRandomView::AnimateIdle(bool fromStart) {
    M3BaseView::AnimateIdle(fromStart);
    body->GetObject().SetActive(true);
}

}  // namespace board_view
