/*
 * Shows springs that lie or stand, and turns them from one to the other. SetHor records the
 * direction, stops running motion and then either sets the rest pose or plays a timed turn, which
 * ends by starting the idle stretch. Most methods pick their caps and scales from isHorizontal, so
 * it has to be set before they run. The turn and the idle stretch drive the same scales, which is
 * why one is killed before the other begins.
 */
#include "board_view/pieces/spring_views.h"

#include "platform/asked_names.h"
#include "platform/random.h"

namespace board_view {
namespace {

using platform::Ease;
using platform::ScaleTo;

constexpr Vector2 One{1, 1};
constexpr Vector2 StandingBody{0.77, 1.06};  // a standing spring's coil is shorter at rest
constexpr double StandingAngle = -90;
constexpr double SelectionTime = 0.6;

}  // namespace

void M3NativeSpringView::OnSpawned() {
    ShinyView::OnSpawned();
    // Switched on at each spawn, so a container that was turned off during earlier use shows
    // again.
    RotateContainer->SetActive(true);
}

void M3NativeSpringView::SetHor(bool isHor, bool animate) {
    constexpr double TurnDuration = 0.3;
    const double angle = isHor ? 0 : 90;
    if (!animate) return RotateContainer->SetAngle(angle);
    // OutBack goes a little past the target angle and then settles on it.
    AddTween(platform::TurnTo(*RotateContainer, angle).Over(TurnDuration).With(Ease::OutBack));
}

void M3SpringView::Caps::Show(bool shown) const {
    first->GetObject().SetActive(shown);
    second->GetObject().SetActive(shown);
}

void M3SpringView::Caps::SetScale(Vector2 scale) const {
    first->GetObject().SetScale(scale);
    second->GetObject().SetScale(scale);
}

// Both caps get the same tween at the same time, so the pair moves as one piece.
void M3SpringView::Caps::Insert(platform::Sequence& into, double at, Vector2 scale, double duration, Ease ease) const {
    into.Insert(at, ScaleTo(first->GetObject(), scale).Over(duration).With(ease));
    into.Insert(at, ScaleTo(second->GetObject(), scale).Over(duration).With(ease));
}

M3SpringView::Caps M3SpringView::CapsOf(bool hor) const {
    return hor ? Caps{&*leftArrow, &*rightArrow} : Caps{&*topArrow, &*botArrow};
}

std::vector<SpriteView*> M3SpringView::Sprites() const {
    return {&*topArrow, &*body, &*leftArrow, &*rightArrow, &*botArrow};
}

void M3SpringView::PreshowConfig() {
    M3BaseSpringView::PreshowConfig();
    // AnimateDestroy leaves this container switched off. It may be absent, so every use checks it
    // first.
    if (additionalScaleContainer) additionalScaleContainer->SetActive(true);
    for (SpriteView* part : Sprites()) {
        part->SetColor({});
        part->GetObject().SetScale(1);
    }
    rotateContainer->SetAngle(0);
}

void M3SpringView::ChangeSortLayerToBoosterDamaged() {
    for (SpriteView* part : Sprites()) ChangeSpriteLayerTo(*part, BoosterDamagedSortingLayerName);
}

void M3SpringView::SetSortOrder(int order) {
    M3BaseSpringView::SetSortOrder(order);
    topArrow->SetOrder(order);
    body->SetOrder(order + 1);
    // The top cap lies behind the coil and the other three in front, so one spring takes the
    // orders from order to order + 2.
    for (SpriteView* part : {&*leftArrow, &*rightArrow, &*botArrow}) part->SetOrder(order + 2);
}

void M3SpringView::AnimateIdle(bool fromStart) {
    M3BaseSpringView::AnimateIdle(fromStart);
    RunBodyAnim();
    AnimateIdleScale(fromStart);
}

void M3SpringView::RunBodyAnim() {
    // A running clip is left alone. Play comes first because the frame count is read from the
    // current clip; if it fails, there is no clip to read and the method ends.
    if (bodyAnim->IsPlaying() || !bodyAnim->Play("spring_body_idle"_movement)) return;
    const auto frames = static_cast<int>(bodyAnim->CurrentClip()->frames.size());
    bodyAnim->PlayFrom("spring_body_idle"_movement, platform::Random::ForLooks().Below(frames));
}

void M3SpringView::AnimateIdleScale(bool fromStart) {
    constexpr double Up = 0.9, Down = 0.7;
    // A stretch that is already playing goes on, even when a start from rest is asked for. To
    // begin anew, the sequence must be killed first, as StopMotion does.
    if (idleScaleSequence.IsPlaying()) return;
    const Caps caps = CapsOf(isHorizontal);
    const Vector2 rest = isHorizontal ? One : StandingBody;
    const Vector2 stretched = isHorizontal ? Vector2{0.95, 1.07} : Vector2{0.71, 1.23};
    if (fromStart) {
        caps.SetScale(One);
        body->GetObject().SetScale(rest);
    }
    idleScaleSequence = {};
    caps.Insert(idleScaleSequence, 0, isHorizontal ? Vector2{0.96, 1.06} : Vector2{0.95, 1.03}, Up, Ease::InOutQuad);
    idleScaleSequence.Insert(0, ScaleTo(body->GetObject(), stretched).Over(Up).With(Ease::InOutQuad));
    caps.Insert(idleScaleSequence, Up, One, Down, Ease::InOutQuad);
    idleScaleSequence.Insert(Up, ScaleTo(body->GetObject(), rest).Over(Down).With(Ease::InOutQuad));
    idleScaleSequence.Loop(platform::Endless).Play();
    // One round lasts 0.9 + 0.7 = 1.6 seconds. Starting at a random point in it keeps neighbouring
    // springs from stretching in step.
    if (!fromStart) idleScaleSequence.GoTo(platform::Random::ForLooks().Real(0, Up + Down));
}

void M3SpringView::ChangeSelection(bool selected) {
    M3BaseSpringView::ChangeSelection(selected);
    WaitForStateDelay(selected ? ViewState::IdleToSelect : ViewState::SelectToIdle, SelectionTime);
}

void M3SpringView::AnimateSelectionScale() {
    // The squash takes 0.075 + 0.15 + 0.075 = 0.3 seconds, and the additional container grows to
    // 1.1 over the same time. It stays at that size until AnimateNormalScale brings it back.
    constexpr double Normal = 0.075, Max = 0.15;
    Object& moved = ScaleContainer();
    platform::Sequence squash;
    squash.Append(ScaleTo(moved, scales.selectionBot).Over(Normal));
    squash.Append(ScaleTo(moved, scales.selectionTop).Over(Max));
    squash.Append(ScaleTo(moved, 1).Over(Normal));
    if (additionalScaleContainer) squash.Insert(0, ScaleTo(*additionalScaleContainer, 1.1).Over(2 * Normal + Max));
    ReplaceScaleSequence(squash);
}

void M3SpringView::AnimateNormalScale() {
    constexpr double Back = 0.25;
    platform::Sequence rest;
    rest.Insert(0, ScaleTo(ScaleContainer(), 1).Over(Back));
    rest.Insert(0, platform::MoveTo(ScaleContainer(), {}).Over(Back));
    if (additionalScaleContainer) rest.Insert(0, ScaleTo(*additionalScaleContainer, 1).Over(Back));
    ReplaceScaleSequence(rest);
}

// Squeezed and pressed flat, whatever time it was given.
void M3SpringView::AnimateDestroy(double duration) {
    constexpr double Half = 0.1667;
    M3BaseSpringView::AnimateDestroy(duration);
    // The endless stretch and a turn both scale the caps and the coil, and would pull against the
    // squash if left running.
    StopMotion();
    platform::Sequence squash;
    const auto press = [&](double at, Vector2 scale) {
        CapsOf(isHorizontal).Insert(squash, at, scale, Half, Ease::OutQuad);
        squash.Insert(at, ScaleTo(body->GetObject(), scale).Over(Half));
    };
    press(0, isHorizontal ? Vector2{0.74, 1.47} : Vector2{0.61, 1.36});
    press(Half, isHorizontal ? Vector2{1.83, 0.76} : Vector2{1.47, 0.51});
    AddTween(squash, [this] {
        if (additionalScaleContainer) additionalScaleContainer->SetActive(false);
    });
    // The state lasts as long as the two presses, 2 * 0.1667 = 0.3334 seconds, so the given
    // duration goes to the base alone.
    WaitForStateDelay(ViewState::Destroy, 2 * Half);
}

void M3SpringView::AnimateDarklight(Color color, double duration) {
    for (SpriteView* part : Sprites()) AddTintTween(*part, duration, color);
}

void M3SpringView::OnSpawned() {
    M3BaseSpringView::OnSpawned();
    // Sets the flag but not the picture; caps, coil and angle follow with the next SetHor.
    isHorizontal = false;
}

void M3SpringView::OnDespawned() {
    bodyAnim->Stop();
    // Stopped before the base takes over, since both sequences hold pointers to this view's parts.
    StopMotion();
    M3BaseSpringView::OnDespawned();
}

void M3SpringView::Destroyed() {
    StopMotion();
    M3BaseSpringView::Destroyed();
}

void M3SpringView::StopMotion() {
    rotSequnce.Kill();
    idleScaleSequence.Kill();
}

void M3SpringView::SetHor(bool isHor, bool animate) {
    // Recorded first because Rest and Turn read the new direction from it. Without animation the
    // idle stretch stays stopped until it is asked for again.
    isHorizontal = isHor;
    StopMotion();
    if (animate)
        Turn();
    else
        Rest();
}

// The coil and angle set here equal the last pose of Turn, so both ways end in the same look.
void M3SpringView::Rest() {
    CapsOf(isHorizontal).Show(true);
    CapsOf(!isHorizontal).Show(false);
    body->GetObject().SetScale(isHorizontal ? One : StandingBody);
    rotateContainer->SetAngle(isHorizontal ? 0 : StandingAngle);
}

// It draws back, swings over, and changes its caps half way.
void M3SpringView::Turn() {
    // In seconds, the first pose ends at 0.1334 and is held until 0.1834. The caps change at
    // 0.2834, the last pose starts at 0.3834, and the turn ends at 0.5168.
    constexpr double Back = 0.1334, Mid = 0.1, Middle = Back + 0.05, Change = Middle + Mid, Late = Change + Mid;
    // Each pose goes ten degrees past its rest, 10 instead of 0 and -100 instead of -90, and
    // serves both as drawing back and as overshooting on arrival.
    constexpr Pose lying{0, Back, 10, {0.97, 1.06}, {0.98, 1.07}};
    constexpr Pose standing{0, Back, -100, {0.91, 1.05}, {0.78, 1.14}};
    const auto insert = [this](Pose pose, const Caps& caps) {
        caps.Insert(rotSequnce, pose.at, pose.caps, pose.duration, pose.ease);
        rotSequnce.Insert(pose.at, ScaleTo(body->GetObject(), pose.body).Over(pose.duration).With(pose.ease));
        rotSequnce.Insert(pose.at, platform::TurnTo(*rotateContainer, pose.angle).Over(pose.duration).With(pose.ease));
    };
    // The flag already holds the new direction, so the caps still on view are those of the
    // opposite one.
    const Caps before = CapsOf(!isHorizontal), after = CapsOf(isHorizontal);
    rotSequnce = {};
    // Turning to lie passes through -100, -30, 10 and 0 degrees; turning to stand passes through
    // 10, -30, -100 and -90.
    insert(isHorizontal ? standing : lying, before);
    insert({Middle, Mid, -30, {0.89, 1.12}, {0.74, 1.13}}, before);
    // Runs after this method has returned, so the caps and the flag are captured by value.
    rotSequnce.Insert(Change, [before, after, isHor = isHorizontal] {
        before.Show(false);
        // The new caps were hidden during the first half, so they get a scale close to the middle
        // pose before they appear; otherwise they would jump in size.
        after.SetScale(isHor ? Vector2{0.9, 1.12} : Vector2{0.9, 1.05});
        after.Show(true);
    });
    Pose arriving = isHorizontal ? lying : standing;
    arriving.at = Change;
    arriving.duration = Mid;
    insert(arriving, after);
    insert({Late, Back, isHorizontal ? 0 : StandingAngle, One, isHorizontal ? One : StandingBody, Ease::InOutQuad},
           after);
    // SetHor has killed the old idle stretch, so the check for a playing one lets this start
    // through.
    rotSequnce.OnComplete([this] { AnimateIdleScale(true); });
    rotSequnce.Play();
}

}  // namespace board_view
