/*
 * Gives the default motion, timing and layering that views of pieces build on. An Animate method
 * records a name in curAnimName and may start a tween or a wait. When a wait runs out,
 * AnimationCompleted looks at the state, and for some states at that name, then informs the
 * listener or moves on to the next animation, often idle. While idle, ProcessAnimation counts down
 * the delays that AnimateIdle has drawn. Despawning puts changed layers back and stops the held
 * tweens, the scale sequence and the wait.
 */
#include "board_view/pieces/m3_base_view.h"

#include <algorithm>

#include "board_view/clip_player/element_animator.h"
#include "board_view/view_sounds.h"
#include "platform/clock.h"
#include "platform/random.h"
#include "platform/stage/sheet_animator.h"

namespace board_view {
namespace {

constexpr int RaisedWhileSelected = 50;

double Draw(std::pair<double, double> range) { return platform::Random::ForLooks().Real(range.first, range.second); }

}  // namespace

// Without a "Scale" child the whole object is scaled and turned instead.
Object& M3BaseView::ScaleContainer() const { return scaleContainer ? *scaleContainer : GetObject(); }

void M3BaseView::SetHome(Vector2 place) {
    home = place;
    GetObject().SetPosition(home);
}

void M3BaseView::PreshowConfig() {
    ResetHighlight();
    GetObject().SetActive(false);
    UpdateShadowPosition();
}

void M3BaseView::ResetHighlight() {
    curAnimName.clear();
    for (Object* moved : {&ScaleContainer(), &GetObject()}) {
        // Running tweens go first, or they would overwrite the scale and angle set next.
        platform::KillTweensOf(*moved);
        moved->SetScale(1);
        moved->SetAngle(0);
    }
    GetObject().SetPosition(home);  // a landing that was cut short may have moved both
    // Checked on the part itself, not through ScaleContainer(): its fallback is the whole object,
    // which has just been put at home.
    if (scaleContainer) scaleContainer->SetPosition({});
}

void M3BaseView::ResetSortLayerToDefault() {
    for (const auto& [sprite, layer] : defaultSortingLayers) sprite->SetLayer(layer);
    // Emptied so that the next change of layer records the defaults afresh.
    defaultSortingLayers.clear();
}

void M3BaseView::ChangeSpriteLayerTo(SpriteView& sprite, std::string_view layer) {
    const bool isRemembered =
        std::ranges::any_of(defaultSortingLayers, [&](const auto& entry) { return entry.first == &sprite; });
    // Just the first layer is remembered. A sprite moved from A to B and then to C still returns
    // to A.
    if (!isRemembered) defaultSortingLayers.emplace_back(&sprite, sprite.Layer());
    sprite.SetLayer(layer);
}

void M3BaseView::PlaySFX(engine::ViewSound sound) const {
    const Sounds sounds = SoundsOfIt();
    const char* heard = sound == engine::ViewSound::Touch    ? sounds.touch
                        : sound == engine::ViewSound::Damage ? sounds.damage
                                                             : sounds.activate;
    if (heard) PlayViewSound(heard);
}

void M3BaseView::SetAdditionalScale(Vector2 added) {
    // Counted from a scale of 1, not from the present one: adding 0.1 twice gives 1.1 both times.
    if (additionalScaleContainer) additionalScaleContainer->SetScale(Vector2{1, 1} + added);
}

void M3BaseView::UpdateShadowPosition() {
    if (!shadowTransform) return;
    shadowTransform->SetPosition(ShadowPosition());
    shadowTransform->SetScale(ShadowScale());
}

void M3BaseView::AnimateIdle(bool) {
    // Both delays are drawn anew at each return to idle, so the countdowns in ProcessAnimation
    // start over.
    curIdleDelay = Draw(IdleDelays());
    curEmoDelay = Draw(EmoDelays());
    SetAnimName(IdleAnimName);
}

void M3BaseView::AnimateIdleAction() {
    // A wait left from an earlier state would otherwise end during the action. No new one is
    // started here: a view that plays a clip for the action waits with ViewState::Idle, and
    // AnimationCompleted then returns it to idle.
    CancelClipWaiting();
    SetAnimName(IdleActionAnimName);
}

void M3BaseView::ForceIdleAction() {
    if (HaveIdleAction()) AnimateIdleAction();
}

void M3BaseView::AnimateFall() {
    CancelClipWaiting();
    SetAnimName(FallAnimName);
}

void M3BaseView::AnimateFallEnd() {
    CancelClipWaiting();
    SetAnimName(FallEndAnimName);
}

void M3BaseView::AnimateFallBounce(Vector2 scale, double duration) {
    if (disableTransformTweens || !HaveFallBounce()) return;
    // One leg of the bounce: it ends at the given scale, and another call has to bring the piece
    // back.
    AddTween(platform::ScaleTo(GetObject(), scale).Over(duration).With(platform::Ease::InOutSine));
}

// A view that plays no clip for its closing bounce is done with it at once.
void M3BaseView::AnimateSideBounce(bool left, bool end, bool) {
    // The name has to be set before the wait, since a hidden view completes at once and
    // AnimationCompleted ends a slide only under the bounce's name.
    SetAnimName(end ? SlideBounceAnimName : left ? SlideLeftAnimName : SlideRightAnimName);
    if (end) WaitForStateDelay(left ? ViewState::SlideLeft : ViewState::SlideRight, 0);
}

void M3BaseView::AnimateSlideRotation(double angle, double duration) {
    if (disableTransformTweens || !HaveSlideRotation()) return;
    AddTween(platform::TurnTo(GetObject(), angle).Over(duration));
}

// Additive, since the piece may be scaled or turned already.
void M3BaseView::AnimateNoAction() {
    // The last refusal is finished before a new one starts, so that quick touches don't pile up
    // relative changes.
    EndRefusal();
    Object& moved = ScaleContainer();
    refusal = {};
    refusal.Insert(0, platform::ScaleBy(moved, {-0.2, -0.2}).Over(0.12));
    refusal.Insert(0.12, platform::ScaleBy(moved, {0.2, 0.2}).Over(0.12));
    double at = 0;
    // The turns add up to zero, passing through -7.5, 7.5, -7.5, 7.5 and 0 degrees. They last 0.24
    // seconds in all, as long as the shrinking and growing above.
    for (const auto& [degrees, duration] :
         {std::pair(-7.5, 0.03), {15.0, 0.06}, {-15.0, 0.06}, {15.0, 0.06}, {-7.5, 0.03}})
        at = refusal.Insert(at, platform::TurnBy(moved, degrees).Over(duration));
    refusal.Play();
}

// A view that plays no clip for it is done with it at once.
void M3BaseView::ChangeSelection(bool selected) {
    CancelClipWaiting();
    SetAnimName(selected ? IdleToSelectAnimName : SelectToIdleAnimName);
    if (selected) {
        // Kept before SetSortOrder overwrites it: an order of 10 becomes 60 while selected and 10
        // again afterwards.
        sortOrderBeforeSelection = currectSortOrder;
        AnimateSelectionScale();
        SetSortOrder(currectSortOrder + RaisedWhileSelected);
    } else {
        AnimateNormalScale();
        SetSortOrder(sortOrderBeforeSelection);
    }
    WaitForStateDelay(selected ? ViewState::IdleToSelect : ViewState::SelectToIdle, 0);
}

void M3BaseView::AnimateSelected() {
    SetAnimName(SelectedAnimName);
    AnimateSelectedScale();
}

void M3BaseView::AnimateSelectionScale() {
    if (disableTransformTweens || !HaveSelectionScale()) return;
    Object& moved = ScaleContainer();
    platform::Sequence squash;
    // Narrow and tall first, then wide and low, then back to 1, in 0.15 + 0.3 + 0.15 = 0.6 seconds
    // with the default scales.
    squash.Append(platform::ScaleTo(moved, scales.selectionBot).Over(scales.selectionNormalTime));
    squash.Append(platform::ScaleTo(moved, scales.selectionTop).Over(scales.selectionMaxTime));
    squash.Append(platform::ScaleTo(moved, 1).Over(scales.selectionNormalTime));
    ReplaceScaleSequence(squash);
}

void M3BaseView::AnimateSelectedScale() {
    if (disableTransformTweens || !HaveSelectionScale()) return;
    using platform::Ease;
    Object& moved = ScaleContainer();
    // The breath starts from rest and each round ends at a scale of 1, so the loop closes without
    // a jump. With the default times a round takes 0.12 + 3 * 0.24 + 0.12 = 0.96 seconds.
    moved.SetPosition({});
    moved.SetScale(1);
    platform::Sequence breath;
    breath.Append(platform::ScaleTo(moved, scales.selectionBot).Over(scales.smallSpike).With(Ease::OutSine));
    breath.Append(platform::ScaleTo(moved, scales.selectionTop).Over(scales.spike).With(Ease::InOutSine));
    breath.Append(platform::ScaleTo(moved, scales.selectionBot2).Over(scales.spike).With(Ease::InOutCubic));
    breath.Append(platform::ScaleTo(moved, scales.selectionTop2).Over(scales.spike).With(Ease::InOutSine));
    breath.Append(platform::ScaleTo(moved, 1).Over(scales.smallSpike).With(Ease::InSine));
    breath.Loop(platform::Endless);
    ReplaceScaleSequence(breath);
}

void M3BaseView::AnimateNormalScale() {
    if (disableTransformTweens || !HaveSelectionScale()) return;
    Object& moved = ScaleContainer();
    platform::Sequence back;
    // Both start at 0, so size and place return together.
    back.Insert(0, platform::ScaleTo(moved, 1).Over(scales.selectionNormalTime));
    back.Insert(0, platform::MoveTo(moved, {}).Over(scales.selectionNormalTime));
    ReplaceScaleSequence(back);
}

void M3BaseView::ReplaceScaleSequence(platform::Sequence next) {
    // The old sequence is killed first, or two would drive the same scale. An endless breath ends
    // here too.
    scaleSequence.Kill();
    scaleSequence = std::move(next);
    scaleSequence.Play();
}

void M3BaseView::AddTween(platform::Tween tween, std::function<void()> onDone) {
    // Finished tweens are dropped at each addition, which keeps the list from growing while the
    // view stays in use. StopAll kills those that remain.
    std::erase_if(tweens, [](const platform::Tween& held) { return !held.IsAlive(); });
    if (onDone) tween.OnComplete(std::move(onDone));
    tweens.push_back(tween.Play());
}

platform::Tween M3BaseView::Later(double delay, std::function<void()> deed) {
    AddTween(platform::After(delay, std::move(deed)));
    // AddTween puts the new tween last, so this is the one just started, and the caller can stop
    // it early.
    return tweens.back();
}

void M3BaseView::AddTintTween(SpriteView& sprite, double duration, Color tint, bool alphaOnly) {
    if (disableColorTweens) return;
    // With alphaOnly the sprite keeps its own colour and takes just the alpha of the tint.
    AddTween((alphaOnly ? platform::Fade(sprite, tint.a) : platform::ColorTo(sprite, tint)).Over(duration));
}

// Without a clip the state is over at once.
void M3BaseView::WaitForClipEnd(const stage::SheetAnimator& animator, ViewState state, int startFrame) {
    const stage::SheetClip* clip = animator.CurrentClip();
    // The frames skipped at the start are taken off as time: a clip of 3 seconds at 10 frames a
    // second, begun at frame 10, is waited for 2 seconds.
    WaitForStateDelay(state, clip ? clip->Length() - startFrame / clip->framesPerSecond : 0);
}

void M3BaseView::WaitForClipEnd(const ElementAnimator& animator, std::string_view stateName, ViewState state) {
    const auto played = animator.GetState(stateName);
    // Counts what is left of the state, so it may be called when the clip is already under way.
    WaitForStateDelay(state, played ? played->Length() - played->Time() : 0);
}

// A view that can't be seen keeps nobody waiting.
void M3BaseView::WaitForStateDelay(ViewState state, double delay) {
    // Completes inside this call, so callers must have set their name and other state beforehand.
    if (!GetObject().IsActive()) return AnimationCompleted(state);
    // One wait at a time: a view that plays a clip replaces the zero wait of the base by starting
    // its own.
    CancelClipWaiting();
    waitRoutine = Start(Wait(state, delay));
}

platform::Routine M3BaseView::Wait(ViewState state, double delay) {
    co_await platform::Seconds(delay);
    AnimationCompleted(state);
}

void M3BaseView::AnimationCompleted(ViewState state) {
    switch (state) {
        case ViewState::Idle:
            // A plain idle has nothing to complete; only the action leads back to it.
            if (curAnimName == IdleActionAnimName) AnimateIdle(true);
            break;
        case ViewState::IdleToSelect:
            ViewSelectionFinished(true);
            AnimateSelected();
            break;
        case ViewState::SelectToIdle:
            ViewSelectionFinished(false);
            AnimateIdleAfterDeselection();
            break;
        case ViewState::SlideRight:
        case ViewState::SlideLeft:
            // A slide that has been renamed since, or that has not reached its closing bounce, is
            // not reported as finished.
            if (curAnimName != SlideBounceAnimName) break;
            if (listener) listener->On_ViewSlideBounceFinished(*this);
            AnimateIdle(true);
            break;
        case ViewState::FallEnd:
        case ViewState::Damage:
            AnimateIdle(true);
            break;
        case ViewState::Destroy:
            if (listener) listener->On_ViewDestroyFinished(*this);
            break;
        case ViewState::None:
        case ViewState::Show:
        case ViewState::Selected:
        case ViewState::Fall:
            break;
    }
}

void M3BaseView::ViewSelectionFinished(bool selected) {
    if (listener) listener->On_ViewSelectionFinished(*this, selected);
}

void M3BaseView::ProcessAnimation(ViewState state) {
    if (state != ViewState::Idle) return;
    const double passed = platform::Clock::Delta();
    // The delay runs down only under the plain idle name. A delay of 3 with steps of 0.5 runs out
    // on the sixth step, and the action's new name then stops the countdown.
    if (curAnimName == IdleAnimName && HaveIdleAction() && (curIdleDelay -= passed) <= 0) AnimateIdleAction();
    // While the listener forbids emotions their delay stands still, and it resumes where it was.
    if (!HaveEmotions() || !listener || !listener->Check_CanPlayEmotion()) return;
    if ((curEmoDelay -= passed) > 0) return;
    const std::string emotion = RandomEmotionName();
    const double length = listener->On_PlayEmotion(emotion, EmotionPosition(emotion));
    AnimateEmotion(length);
    // The emotion's own length is added, so the pause counts from its end: a length of 2 and a
    // draw of 5 give 7 seconds.
    curEmoDelay = length + Draw(EmoDelays());
}

void M3BaseView::OnDespawned() {
    ResetSortLayerToDefault();
    StopAll();
}

void M3BaseView::StopAll() {
    scaleSequence.Kill();
    CancelClipWaiting();
    // The member is emptied before the kills, so whatever they set off can't alter the list being
    // walked.
    for (const platform::Tween& tween : std::exchange(tweens, {})) tween.Kill();
}

}  // namespace board_view
