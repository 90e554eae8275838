/*
 * Shows how many lives a match round has left, as a tint, as plates that turn away, or as ducks in
 * a pool. UpdateLives sets the picture for a count, and livesShown keeps that count so that the
 * current plate can be found or a lost duck noticed. PreshowConfig clears what an earlier use
 * left, while Enabled and Disabled start and stop the ducks' endless bobbing.
 */
#include "board_view/pieces/match_round_views.h"

#include <algorithm>

#include "board_view/destroy/m3_destroy_view.h"
#include "board_view/match3_pool.h"
#include "board_view/pieces/pulse.h"
#include "platform/asked_names.h"
#include "platform/random.h"
#include "platform/stage/clip.h"

namespace board_view {

void M3NativeMatchRound::UpdateLives(int lives) {
    constexpr Color Spent{0.6F, 0.6F, 0.7F, 1};
    LayeredView::UpdateLives(lives);
    own = lives > 0 ? Color() : Spent;
    for (SpriteView* sprite : SpritesToOrder) sprite->SetColor(own);
}

void M3NativeMatchRound::AnimateDarklight(Color light, double duration) {
    // The light is multiplied by the round's own tint, so a spent round stays darker than the
    // others: light of 0.5 in each channel becomes 0.3, 0.3 and 0.35. Alpha is the light's own.
    LayeredView::AnimateDarklight({light.r * own.r, light.g * own.g, light.b * own.b, light.a}, duration);
}

void M3NativeMatchRoundWhole::Made() {
    LayeredView::Made();
    onTurned = animEvents->OnFinished.Subscribe([this] { hiddenObject->SetActive(false); });
}

void M3NativeMatchRoundWhole::PreshowConfig() {
    LayeredView::PreshowConfig();
    hiddenObject->SetActive(false);
}

Object* M3NativeMatchRoundWhole::PlateOf(int lives) const {
    const auto& plates = objects->Children();
    // Lives count from 1 and plates from 0, so 3 lives give index 2. Zero lives also give the
    // first plate, and a count beyond the plates gives null.
    const auto plate = static_cast<std::size_t>(std::max(lives - 1, 0));
    return plate < plates.size() ? plates[plate] : nullptr;
}

void M3NativeMatchRoundWhole::UpdateLives(int lives) {
    LayeredView::UpdateLives(lives);
    livesShown = lives;
    int plate = 0;
    // The number is raised before it is compared: with 2 lives the first and second plates are on,
    // and with 0 none.
    for (Object* object : objects->Children()) object->SetActive(++plate <= lives);
}

void M3NativeMatchRoundWhole::AnimateDamageTo(int lives) {
    LayeredView::AnimateDamageTo(lives);
    Object* lost = PlateOf(lives + 1);
    if (!lost) return;
    hiddenObject->SetPosition(lost->Position());
    hiddenObject->SetActive(true);
    lost->SetActive(false);
    hiddenAnimator->Play("PlateRotator"_movement);
}

Vector2 M3NativeMatchRoundWhole::GetActualOffset() const {
    const Object* plate = PlateOf(livesShown);
    return plate ? GetObject().ToLocal(plate->WorldPosition()) : Vector2();
}

double M3NativeMatchRoundWhole::GetAnimationLength() const {
    for (const stage::Clip* clip : hiddenAnimator->Clips())
        if (clip->name == "PlateRotator") return clip->length;
    return 0;
}

void M3BonusMatchRoundView::Made() {
    LayeredView::Made();
    // The places are taken once, before any bobbing has moved a duck, and Enabled relies on them.
    for (std::size_t i = 0; i < DuckCount; ++i) ducksPositions[i] = ducks->Children().at(i)->Position();
}

void M3BonusMatchRoundView::PreshowConfig() {
    LayeredView::PreshowConfig();
    // Starting from 0 keeps the first UpdateLives after a reuse from looking like a loss.
    livesShown = 0;
    poolContainer->SetScale(1);
    for (SpriteView* ripple : {&*ellipse1, &*ellipse2}) ripple->GetObject().SetActive(false);
}

void M3BonusMatchRoundView::Enabled() {
    LayeredView::Enabled();
    // The bobbing moves are relative, so ducks and rings return to their stored places before it
    // starts again. Otherwise a bob cut short would leave a lasting offset.
    for (std::size_t i = 0; i < DuckCount; ++i)
        for (Object* group : {&*ducks, &*ducksWaters}) group->Children()[i]->SetPosition(ducksPositions[i]);
    AnimateDucks();
}

void M3BonusMatchRoundView::Disabled() {
    duckSeq.Kill();
    LayeredView::Disabled();
}

// Each bobs in its own time; the moves overlap, so they only add to one another.
void M3BonusMatchRoundView::AnimateDucks() {
    constexpr double StepTime = 0.7, Height = 0.05;
    duckSeq.Kill();
    duckSeq = {};
    const auto step = [this](double at, std::size_t duck, double up, double ring) {
        // Each entry is a callback that starts fresh tweens when its time comes. A duck with start
        // 0.3 rises by 0.05 at 0.3 and sinks by as much from 1.0, while its ring shrinks to 0.9
        // and grows back to 1.
        duckSeq.Insert(at, [this, duck, up, ring] {
            const auto play = [](const platform::Tween& tween) {
                tween.Over(StepTime).With(platform::Ease::InOutSine).Play();
            };
            play(platform::MoveBy(*ducks->Children()[duck], {0, up}));
            play(platform::ScaleTo(*ducksWaters->Children()[duck], ring));
        });
    };
    for (std::size_t duck = 0; duck < DuckCount; ++duck) {
        const double start = duck == 0 ? 0 : platform::Random::ForLooks().Real(0.1, 0.5);
        step(start, duck, Height, 0.9);
        step(start + StepTime, duck, -Height, 1);
    }
    duckSeq.Loop(platform::Endless).Play();
}

void M3BonusMatchRoundView::UpdateLives(int lives) {
    // The exchange stores the new count and yields the old one, so only a drop counts as a loss.
    const bool hasLost = lives < std::exchange(livesShown, lives);
    for (std::size_t i = 0; i < DuckCount; ++i)
        for (Object* group : {&*ducks, &*ducksWaters}) group->Children()[i]->SetActive(static_cast<int>(i) < lives);
    if (!hasLost) return;
    PlayPulse(*poolContainer, *poolRend);
    // The new count is also the index of the duck that went: from 3 to 2 the splash is at index 2.
    // A drop of several lives at once makes one splash.
    if (lives >= 0 && lives < static_cast<int>(DuckCount)) Splash(*ducks->Children()[static_cast<std::size_t>(lives)]);
}

void M3BonusMatchRoundView::Splash(Object& duck) {
    for (SpriteView* ripple : {&*ellipse1, &*ellipse2}) ripple->GetObject().SetWorldPosition(duck.WorldPosition());
    PlayRipple(*ellipse1, 1, 1.5, 1, 1);
    PlayRipple(*ellipse2, 0.5, 1.2, 1.3, 1.7);
    constexpr double Above = 0.2;
    // The splash is placed in the listener's surroundings and not below this view, so it does not
    // depend on the round staying active.
    const platform::Spawned<M3DestroyView> splash =
        Match3Pool().Spawn<M3DestroyView>(destroyView, listener ? listener->Surroundings() : nullptr);
    if (!splash) return;
    splash->SetSortOrder(currectSortOrder + 9);
    splash.GetObject()->SetWorldPosition(duck.WorldPosition() + Vector2{0, Above});
    splash->Play();
}

void M3BonusMatchRoundView::PlayRipple(SpriteView& ripple, double from, double to, double fading, double growing) {
    Object& ring = ripple.GetObject();
    ring.SetActive(true);
    ring.SetScale(from);
    // The fade of the last splash left the ripple transparent, so its colour is reset before it
    // fades again.
    ripple.SetColor({});
    // Fading and growing have their own lengths. The second ripple is switched off after 1.3
    // although its growth is set to last 1.7.
    AddTween(platform::Fade(ripple, 0).Over(fading).OnComplete([&ring] { ring.SetActive(false); }));
    AddTween(platform::ScaleTo(ring, to).Over(growing));
}

}  // namespace board_view
