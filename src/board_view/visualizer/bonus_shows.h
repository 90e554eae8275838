#pragma once

#include "board_view/effects/flyers.h"
#include "board_view/visualizer/destruction.h"
#include "engine/ports/visuals/bonus_visuals.h"

namespace board_view {

// Bonuses that come into being, join and go off, and all that flies and shines because of them.
class BonusShows : public virtual Destruction, public virtual engine::BonusVisuals {
public:
    BonusShows();

    void ShowBonusSpawnEffect(M3Element& element, double delay) override;
    void AnimateBonusSpawn(M3Element& element, double delay) override;
    void AnimatePreboosterSpawn(M3Element& element, double delay) override;
    void ShowPreboosterSpawnEffect(M3Element& element) override;
    void PlayShowBonusAnim(M3Element& element, std::function<void()> onFinish) override;
    void AnimateBombCollapse(double delay, M3Element& bomb) override;
    platform::Tween CreateElementMerge(M3Element& element, Position target, double duration) override;
    platform::Tween CreateBonusMergeSequence(M3Element& positionTarget, M3Element& visualTarget,
                                             const engine::ElementList& bonuses, double duration) override;
    void CreateAwesomeWordEffect(double delay, Position at, engine::AwesomeWordType last) override;

    bool TryAnimateSpringView(engine::M3SpringElement& spring, double turnDelay) override;
    void SetSpringViewDirection(double delay, engine::M3SpringElement& spring) override;
    engine::M3EffectRef CreateLineEffect(double delay, M3Element& spring, engine::M3Direction direction) override;
    void ShowBoosterCrossEffect(M3Cell& cell, double delay, bool showCellEffect) override;
    double ShowLightningEffect(M3Element& from, M3Element& to, double delay, bool isHorizontal,
                               M3ElementKind extra) override;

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
    void ResetFireflies() override { fireflyViews.clear(); }

private:
    int NextFlyerOrder() { return std::exchange(kiteSortOrder, kiteSortOrder + 2); }
    void PlaySpawn(M3Element& element, double delay, const engine::TweenFactoriesConfig::Slot& factory);
    Spawned<M3Effect> CreateSpark(std::string_view name, const M3Element& element);
    Spawned<M3Effect> CreateRay(double delay, Position start, engine::M3Direction direction, double offset);
    std::vector<Vector2> KitePath(Vector2 from, Vector2 target) const;
    Spawned<M3Effect> CreateKiteEffect(M3ElementKind carried, Vector2 from);
    void FlyKite(Spawned<M3Effect> kite, std::vector<Vector2> path, double landing);
    Object& Ground();
    void ShowKiteHit(double delay, Position target, Vector2 landing);
    platform::Sequence FlyInArc(Spawned<> flyer, double start, Vector2 from, Vector2 to, double height,
                                double duration) const;
    platform::Routine ShowAwesomeWord(double delay, Vector2 place);

    std::map<int, Spawned<M3BaseFirefly>> fireflyViews;  // by the number of the record
    std::vector<Spawned<M3BaseLightingLine>> lightingLineEffects;
    platform::Ref<Object> ground;
    platform::Running wordRoutine;
    platform::Subscription onCleared;
};

}  // namespace board_view
