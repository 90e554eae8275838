/*
 * Declares the flights that the engine calls for through BonusVisuals, built on what Destruction
 * offers. Both bases are virtual, so a class that joins this one with another heir of them holds
 * one Destruction and one BonusVisuals, not two. The firefly views stay in a map between calls,
 * keyed by number, until ResetFireflies empties it, while a kite passes between the private
 * helpers as a spawned effect with its path.
 */
#pragma once

#include "board_view/effects/flyers.h"
#include "board_view/visualizer/destruction.h"
#include "engine/ports/visuals/bonus_visuals.h"

namespace board_view {

// What flies over the board: kites with their shadows, honey, keys, rockets and fireflies.
class BonusFlights : public virtual Destruction, public virtual engine::BonusVisuals {
public:
    BonusFlights();

    double GetKiteFlyDuration(bool isHoney) const override;
    void ShowKiteEffect(double delay, Position target, Vector2 from, double yOffset, M3ElementKind carried) override;
    void AnimateKiteDamage(double delay, M3Element& element, Position hit, double markerDelay) override;
    void ShowHoneyPotKiteEffect(double delay, Position target, Vector2 from) override;
    double ShowKeysBunchKeySpawnEffect(double delay, Position target, Vector2 from, M3Element* keysBunch) override;
    void ActivateRocket(M3Element& rocket, engine::M3Direction direction, std::function<void(Vector2)> onLeft,
                        const std::map<double, bool>& bushHits) override;
    void MoveIntoVacuum(M3Element& element, double delay, double duration) override;

    double CreateFirefly(const engine::Firefly& firefly, Vector2 from) override;
    engine::FireflyFlight MoveFirefly(const engine::Firefly& firefly, Position target, double minDelay) override;
    // Afterwards a number that is used again finds no earlier view under it.
    void ResetFireflies() override { fireflyViews.clear(); }

private:
    std::vector<Vector2> KitePath(Vector2 from, Vector2 target) const;
    Spawned<M3Effect> CreateKiteEffect(M3ElementKind carried, Vector2 from);
    void FlyKite(Spawned<M3Effect> kite, std::vector<Vector2> path, double landing);
    Object& Ground();
    void ShowKiteHit(double delay, Position target, Vector2 landing);
    platform::Sequence FlyInArc(Spawned<> flyer, double start, Vector2 from, Vector2 to, double height,
                                double duration) const;

    std::map<int, Spawned<M3BaseFirefly>> fireflyViews;  // by the number of the engine's firefly
    platform::Ref<Object> ground;
    // Declared last and so destroyed first, while the other members still exist.
    platform::Subscription onCleared;
};

}  // namespace board_view
