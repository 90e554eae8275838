/*
 * Declares the shows for bonuses that the engine calls for through BonusVisuals. Some methods
 * schedule their own steps, while the two merge methods return a tween that the caller has to
 * play. Lightning lines and the waiting word last beyond the call that starts them, so members
 * hold them, and the subscription made in the constructor ends them when the board is cleared.
 */
#pragma once

#include "board_view/effects/flyers.h"
#include "board_view/visualizer/destruction.h"
#include "engine/ports/visuals/bonus_visuals.h"

namespace board_view {

// Bonuses that come into being, join and go off, and the rays and lightnings that they send.
class BonusShows : public virtual Destruction, public virtual engine::BonusVisuals {
public:
    BonusShows();
    ~BonusShows() override { wordRoutine.Stop(); }  // the game may start anew in the middle of a turn

    void ShowBonusSpawnEffect(M3Element& element, double delay) override;
    void AnimateBonusSpawn(M3Element& element, double delay) override;
    void LetBonusTremble(M3Element& element, double duration) override;
    void AnimatePreboosterSpawn(M3Element& element, double delay, bool playNow) override;
    void ShowPreboosterSpawnEffect(M3Element& element) override;
    void PlayShowBonusAnim(M3Element& element, std::function<void()> onFinish) override;
    void AnimateBombCollapse(double delay, M3Element& bomb) override;
    platform::Tween CreateElementMerge(M3Element& element, Position target, double duration) override;
    platform::Tween CreateBonusMergeSequence(M3Element& positionTarget, M3Element& visualTarget,
                                             const engine::ElementList& bonuses, double duration) override;
    void CreateAwesomeWordEffect(double delay, Position at, engine::AwesomeWordType last) override;

    // False means that the spring has no view and nothing was scheduled.
    bool TryAnimateSpringView(engine::M3SpringElement& spring, double turnDelay) override;
    void SetSpringViewDirection(double delay, engine::M3SpringElement& spring) override;
    engine::M3EffectRef CreateLineEffect(double delay, M3Element& spring, engine::M3Direction direction) override;
    void ShowBoosterCrossEffect(M3Cell& cell, double delay, bool showCellEffect) override;
    double ShowLightningEffect(M3Element& from, M3Element& to, double delay, bool isHorizontal,
                               M3ElementKind extra) override;

private:
    // The element needs a view; an empty slot means no motion.
    void PlaySpawn(M3Element& element, std::optional<double> delay,  // at once without one
                   const engine::TweenFactoriesConfig::Slot& factory);
    Spawned<M3Effect> CreateSpark(std::string_view name, const M3Element& element);
    // The offset shifts the start along the y axis; the handle is empty if no ray could be made.
    Spawned<M3Effect> CreateRay(double delay, Position start, engine::M3Direction direction, double offset);
    platform::Routine ShowAwesomeWord(double delay, Vector2 place);

    // Kept so that lines still showing can be removed with the board; dead handles are dropped
    // when a new line is added.
    std::vector<Spawned<M3BaseLightingLine>> lightingLineEffects;
    platform::Running wordRoutine;
    // Declared last and so destroyed first, before the list and the task that its callback uses.
    platform::Subscription onCleared;
};

}  // namespace board_view
