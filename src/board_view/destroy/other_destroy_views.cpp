/*
 * Plays the ends of pieces that go in particles, in a clip or in tweened sprites. The signals that
 * something is over are hooked up once and not at each Play; Play sets animationsCount to the
 * number of signals to expect, and AnimCompleted receives them. The drying puddle calls
 * DestroyFinished itself instead. Views come from a pool, so OnDespawned stops what Play started;
 * a tween left running would go on changing a view that is no longer in use.
 */
#include "board_view/destroy/other_destroy_views.h"

#include "board_view/match3_pool.h"

namespace board_view {

using platform::Ease;
using platform::Vector2;

void M3ParticleDestroyView::Made() {
    pSystems.Collect(GetObject());
    // One subscription for each system, so the size of ends is also the count that Play waits for.
    for (stage::Particles* system : pSystems) ends.push_back(system->Finished.Subscribe([this] { AnimCompleted(); }));
}

void M3ParticleDestroyView::Play() {
    M3DestroyView::Play();
    animationsCount = static_cast<int>(ends.size());
    pSystems.Play();
}

void M3ParticleDestroyView::OnDespawned() {
    M3DestroyView::OnDespawned();
    pSystems.Clear();
}

void M3AnimatorDestroyView::Play() {
    M3DestroyView::Play();
    animationsCount = 1;
    animator->Play(AnimatorTriggerName);
}

void M3AnimatorDestroyView::OnDespawned() {
    animator->StopPlayback();
    M3DestroyView::OnDespawned();
}

void M3HoneyPotCapDestroyView::OnSpawned() {
    cap->GetObject().SetActive(false);
    cap->GetObject().SetPosition({});
    cap->SetColor({});
}

void M3HoneyPotCapDestroyView::Play() {
    constexpr double FlightDuration = 0.4;
    constexpr double FadeDuration = 0.1;
    constexpr Vector2 OnThePot{0, 0.6};
    M3DestroyView::Play();
    animationsCount = 1;
    platform::Object& flying = cap->GetObject();
    flying.SetActive(true);
    flying.SetPosition(OnThePot);
    platform::Sequence off;
    // Two moves of the same object add up to a curve, as x and y are eased apart: from (0, 0.6) to
    // (-0.5, 1.24). The fade takes the last 0.1 of the 0.4 seconds, from 0.3 on.
    off.Insert(0, platform::MoveBy(flying, {-0.5, 0}).Over(FlightDuration));
    off.Insert(0, platform::MoveBy(flying, {0, 0.64}).Over(FlightDuration).With(Ease::OutCubic));
    off.Insert(FlightDuration - FadeDuration, platform::Fade(*cap, 0).Over(FadeDuration));
    off.OnComplete([this] { AnimCompleted(); });
    flight = off.Play();
}

void M3HoneyPotCapDestroyView::OnDespawned() {
    flight.Kill();
    M3DestroyView::OnDespawned();
}

void M3BonusMatchRoundDestroyView::Play() {
    constexpr double DryingDuration = 1;
    M3DestroyView::Play();
    splash = Match3Pool().Spawn<M3DestroyView>(poolDestroyView, &puddleRend->GetObject());
    if (splash) {
        splash.GetObject()->SetPosition({});
        splash.GetObject()->SetScale(2);
        // The splash gets its order here and not in SetSortOrder, so SetSortOrder has to come
        // before Play.
        splash->SetSortOrder(puddleRend->Order() + 1);
        splash->Play();
    }
    platform::Object& puddle = puddleRend->GetObject();
    puddle.SetScale(1.5);
    puddleRend->SetColor({});
    platform::Sequence dries;
    dries.Insert(0, platform::Fade(*puddleRend, 0).Over(DryingDuration).With(Ease::OutCubic));
    dries.Insert(0, platform::ScaleTo(puddle, 0.5).Over(DryingDuration).With(Ease::OutCubic));
    // The drying alone decides when the view is over; the splash is not waited for.
    dries.OnComplete([this] { DestroyFinished(); });
    drying = dries.Play();
}

void M3BonusMatchRoundDestroyView::OnDespawned() {
    drying.Kill();
    if (splash) Match3Pool().Despawn(*splash.GetObject());
    M3DestroyView::OnDespawned();
}

}  // namespace board_view
