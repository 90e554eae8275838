/*
 * Forwards each request for a board piece to the view it concerns: the cover's view where there is
 * one, else the piece's own, or both for layers, tints and teleports. Both views hang below the
 * push node, so tweens on that node carry them together while each view animates itself. The views
 * report back through the listener, and those reports, along with the calls made here, move the
 * state that selection and emotions consult. A pooled element is reset in OnSpawned, then gets its
 * views and is shown, and OnDespawned gives the views back to the pool.
 */
#include "board_view/pieces/m3_element_view.h"

#include "board_view/effects/m3_effect_view.h"
#include "board_view/match3_pool.h"

namespace board_view {

template <typename Deed>
void M3ElementView::Both(Deed deed) const {
    // An empty slot is skipped, so a deed also works on an uncovered piece or on an element that
    // has no views yet.
    if (M3BaseView* view = elemView.Get()) deed(*view);
    if (M3BaseView* view = blockerView.Get()) deed(*view);
}

M3BaseView* M3ElementView::Front() const { return blockerView ? blockerView.Get() : elemView.Get(); }

void M3ElementView::Made() {
    // Check_CanPlayEmotion refuses while the emotion's object is active, so the end of a clip has
    // to hide it before another emotion can start.
    if (emotion)
        onEmotionOver =
            emotion->Completed.Subscribe([this](stage::SheetAnimator&, const stage::SheetClip&) { HideEmotion(); });
}

void M3ElementView::Update() {
    if (M3BaseView* front = Front()) front->ProcessAnimation(state);
}

void M3ElementView::OnSpawned() {
    madeColors.Restore(GetObject());
    GetObject().SetScale(1);
    // Tweens go before the position and scale are reset, since one that still ran would write its
    // own values over them.
    platform::KillTweensOf(*push);
    push->SetPosition({});
    push->SetScale(1);
    if (shadow) {
        shadow->GetObject().SetActive(false);
        shadow->SetColor({});
    }
    HideEmotion();
}

void M3ElementView::OnDespawned() {
    if (auto* burst = GetObject().FindBelow<M3EffectView>())  // it outlives the piece
        burst->GetObject().SetParent(Surroundings(), Object::Keep::World);
    elementData = nullptr;
    state = ViewState::None;
    LetGo(blockerView);
    LetGo(elemView);
}

void M3ElementView::LetGo(Spawned<M3BaseView>& slot) {
    if (slot) {
        // The listener is cleared first, so nothing that the view reports on its way to the pool
        // can reach this element.
        slot->SetListener(nullptr);
        Match3Pool().Despawn(*slot.GetObject());
    }
    slot = {};
}

// The slot's earlier view returns to the pool first, so the view passed in must not be the one
// that the slot already holds. The listener is set last, which keeps reports raised during the
// set-up from changing the state.
void M3ElementView::Attach(Spawned<M3BaseView>& slot, Spawned<M3BaseView> view, double offset) {
    LetGo(slot);
    slot = view;
    slot->SetShadowTrans(shadow ? &shadow->GetObject() : nullptr);
    slot->PreshowConfig();
    Object& object = *slot.GetObject();
    object.SetParent(&*push);
    slot->SetHome({0, offset});
    object.SetScale(1);
    HideEmotion();
    slot->SetListener(this);
}

void M3ElementView::SetElemView(Spawned<M3BaseView> view, const std::string& name, double offset,
                                Vector2 additionalScale) {
    GetObject().SetName(name);
    Attach(elemView, view, offset);
    elemView->SetAdditionalScale(additionalScale);
}

void M3ElementView::SetBlockerView(Spawned<M3BaseView> view) { Attach(blockerView, view, 0); }

Spawned<M3BaseView> M3ElementView::ResetBlockerView() {
    // The slot is emptied before Show runs below, so that Show finds no cover and turns the
    // piece's own view on again. The caller now owns the cover's view and has to return it to the
    // pool.
    const Spawned<M3BaseView> released = std::exchange(blockerView, {});
    if (!released) return released;
    released->SetListener(nullptr);
    state = ViewState::Idle;  // a selection ends with the cover
    if (released->HidesElemViewOnBlockerStage()) Show(true);
    return released;
}

void M3ElementView::Show(bool forceIdle) {
    // A cover that hides the piece also takes over the shadow. Under one that leaves the piece
    // visible, the shadow still follows the piece.
    const bool isHidden = blockerView && blockerView->HidesElemViewOnBlockerStage();
    if (isHidden)
        elemView->GetObject().SetActive(false);
    else
        ShowView(*elemView, forceIdle);
    if (shadow) {
        M3BaseView& caster = isHidden ? *blockerView : *elemView;
        if (const std::string sprite = caster.ShadowSpriteName(); !sprite.empty()) shadow->SetSprite(sprite);
        caster.UpdateShadowPosition();
        shadow->GetObject().SetActive(caster.HaveShadow());
    }
    // SetShadowsShown may have switched the view's own shadow off during a fall, so it is switched
    // on again here.
    if (SpriteView* own = elemView->ShadowRenderer()) own->GetObject().SetActive(true);
    if (blockerView) ShowView(*blockerView, forceIdle);
}

void M3ElementView::ShowView(M3BaseView& view, bool forceIdle) {
    view.GetObject().SetActive(true);
    state = ViewState::Idle;
    // The show animation runs only if the view has one and idling is not forced: Show(true) goes
    // straight to idle even for a view with a show animation.
    if (!view.HaveShow() || forceIdle)
        view.AnimateIdle(forceIdle);
    else
        view.AnimateShow();
}

void M3ElementView::SetSortOrder(int order) {
    // The shadow lies one step below the views: for order 10 it gets 9 and both views get 10.
    if (shadow) shadow->SetOrder(order - 1);
    Both([order](M3BaseView& view) { view.SetSortOrder(order); });
}

void M3ElementView::ResetLayerToDefault() {
    Both([](M3BaseView& view) { view.ResetSortLayerToDefault(); });
}

void M3ElementView::ChangeLayerToBonusMergeTarget() {
    Both([](M3BaseView& view) { view.ChangeLayerToBonusMergeTarget(); });
}

void M3ElementView::ChangeSortLayerToBoosterDamaged() {
    Both([](M3BaseView& view) { view.ChangeSortLayerToBoosterDamaged(); });
}

// Needs a piece view in place, whereas the cover's counterpart below accepts an empty slot.
void M3ElementView::UpdateElemLives(int lives) { elemView->UpdateLives(lives); }

void M3ElementView::UpdateBlockerLives(int lives) {
    if (blockerView) blockerView->UpdateLives(lives);
}

void M3ElementView::ShowBonusIcon(M3ElementKind bonus, bool isHorizontal) {
    if (elemView) elemView->ShowBonusIcon(bonus, isHorizontal);
}

void M3ElementView::SetSelected(bool selected) {
    HideEmotion();
    const ViewState onTheWay = selected ? ViewState::IdleToSelect : ViewState::SelectToIdle;
    // A repeated request is dropped both on the way and on arrival: selecting does nothing in
    // IdleToSelect or Selected. Deselecting during IdleToSelect does go through. The final state
    // is set only when the view reports back in On_ViewSelectionFinished.
    if (state == onTheWay || state == (selected ? ViewState::Selected : ViewState::Idle)) return;
    state = onTheWay;
    if (M3BaseView* front = Front()) front->ChangeSelection(selected);
}

void M3ElementView::SetShadowsShown(bool shown) {
    // Callers make sure that the piece's view exists. A view that keeps its shadow while falling
    // is left alone in both directions.
    if (!elemView->HaveShadow() || !elemView->HideShadowOnFall()) return;
    if (shadow) shadow->GetObject().SetActive(shown);
    if (SpriteView* own = elemView->ShadowRenderer()) own->GetObject().SetActive(shown);
}

void M3ElementView::AnimateFall() {
    HideEmotion();
    if (!blockerView && elemView) SetShadowsShown(false);
    if (M3BaseView* front = Front()) front->AnimateFall();
}

void M3ElementView::AnimateFallEnd() {
    // Idle counts from the landing and not from the end of the landing clip, so an emotion may be
    // allowed while that clip still plays.
    state = ViewState::Idle;
    if (!blockerView && elemView) SetShadowsShown(true);
    M3BaseView* front = Front();
    if (!front) return;
    if (front->HaveFallEnd())
        front->AnimateFallEnd();
    else
        front->AnimateIdle(false);
}

void M3ElementView::AnimateFallBounce(Vector2 scale, double duration) {
    if (M3BaseView* front = Front()) front->AnimateFallBounce(scale, duration);
}

void M3ElementView::AnimateSideBounce(bool left, bool end, bool big) {
    HideEmotion();
    // The slide state lasts until the view reports the end of its bounce or another call sets the
    // state, and no emotion is allowed meanwhile.
    state = left ? ViewState::SlideLeft : ViewState::SlideRight;
    if (M3BaseView* front = Front()) front->AnimateSideBounce(left, end, big);
}

void M3ElementView::AnimateSlideRotation(double angle, double duration) {
    if (M3BaseView* front = Front()) front->AnimateSlideRotation(angle, duration);
}

void M3ElementView::AnimateIdleScale() {
    if (M3BaseView* front = Front()) front->AnimateIdleScale();
}

void M3ElementView::AnimateInteractiveAction() {
    if (M3BaseView* front = Front()) front->AnimateInteractiveAction();
}

void M3ElementView::AnimateElementNoAction() {
    if (M3BaseView* front = Front()) front->AnimateNoAction();
}

void M3ElementView::AnimateBlockerDamageTo(int lives) {
    if (blockerView) blockerView->AnimateDamageTo(lives);
}

void M3ElementView::AnimateElementDestroy(double duration) { elemView->AnimateDestroy(duration); }

void M3ElementView::AnimateDarklight(Color color, double duration) {
    Both([=](M3BaseView& view) { view.AnimateDarklight(color, duration); });
}

void M3ElementView::AnimateTeleportOut(double duration) {
    Both([duration](M3BaseView& view) { view.AnimateTeleportOut(duration); });
}

void M3ElementView::AnimateTeleportIn(double duration) {
    Both([duration](M3BaseView& view) { view.AnimateTeleportIn(duration); });
}

void M3ElementView::AnimateSpawn(double duration) {
    Both([duration](M3BaseView& view) { view.AnimateSpawn(duration); });
}

void M3ElementView::ForceIdleAction() {
    if (elemView) elemView->ForceIdleAction();
}

void M3ElementView::Tremble(double delay, double duration) {
    constexpr double StepDuration = 1.0 / 30;
    constexpr double Strongest = 0.08;
    constexpr platform::Vector2 Swelling{0.15, 0.15};
    // The moves below are relative, so an earlier tremble is finished first. Otherwise its
    // remaining offset would add to the new one.
    EndTrembling();
    trembling = {};
    trembling.Insert(delay, platform::ScaleBy(*push, Swelling).Over(duration));
    trembling.Insert(delay + duration, platform::ScaleBy(*push, Swelling * -1).Over(StepDuration));
    double aside = 0;
    for (double at = 0; at < duration; at += StepDuration) {
        // The side changes with each step and the reach grows with time. For a duration of 1 the
        // offset is about -0.037 at step 14 and +0.04 at step 15, so step 15 moves by about 0.077.
        // A duration of 0 skips the loop and with it the division.
        const double next = aside > 0 ? -Strongest * at / duration : Strongest * at / duration;
        trembling.Insert(delay + at, platform::MoveBy(*push, {next - aside, 0}).Over(StepDuration));
        aside = next;
    }
    // Takes back the last offset, so that the moves add up to nothing.
    trembling.Insert(delay + duration, platform::MoveBy(*push, {-aside, 0}).Over(StepDuration));
    trembling.Play();
}

// The time of each key is how long its step lasts; the steps follow each other.
void M3ElementView::AnimateGravityShift(engine::M3Direction direction, double delay, const stage::Curve& curve) {
    if (curve.Keys().empty()) return;
    const Vector2 way = engine::ToVector3(direction);
    platform::Sequence shift;
    Vector2 moved;
    double at = delay;
    for (const stage::Curve::Key& key : curve.Keys()) {
        // Key values are distances from the start, while the tweens move by differences: values
        // 0.2 and then 0 give moves of 0.2 and -0.2. The piece ends displaced by the last key's
        // value, so a curve that ends in 0 brings it back.
        const Vector2 next = way * key.value;
        at = shift.Insert(at, platform::MoveBy(*push, next - moved).Over(key.time));
        moved = next;
    }
    shift.Play();
}

void M3ElementView::On_ViewSelectionFinished(M3BaseView&, bool selected) {
    state = selected ? ViewState::Selected : ViewState::Idle;
}

// The event is shared by all elements, so subscribers tell them apart by the argument. The piece's
// view and the cover's both report here.
void M3ElementView::On_ViewDestroyFinished(M3BaseView&) { On_ElementDestroyAnimationFinished.Raise(*this); }

void M3ElementView::On_ViewSlideBounceFinished(M3BaseView&) { state = ViewState::Idle; }

bool M3ElementView::Check_CanPlayEmotion() {
    return emotion && state == ViewState::Idle && !emotion->GetObject().IsActiveSelf();
}

// Returns the length of the clip that was started, or 0 where there is no emotion part or the clip
// does not play.
double M3ElementView::On_PlayEmotion(std::string_view emotionName, Vector2 place) {
    if (!emotion) return 0;
    emotion->GetObject().SetActive(true);
    emotion->GetObject().SetPosition(place);
    return emotion->Play(emotionName) ? emotion->CurrentClip()->Length() : 0;
}

void M3ElementView::HideEmotion() {
    if (emotion) emotion->GetObject().SetActive(false);
}

}  // namespace board_view
