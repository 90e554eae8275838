#pragma once

#include <functional>
#include <map>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "engine/model/board_entities.h"
#include "engine/model/special_elements.h"
#include "engine/ports/m3_effect.h"
#include "platform/color.h"
#include "platform/routine.h"
#include "platform/tween.h"
#include "platform/vector2.h"

namespace engine {

class M3EngineLine;
struct Firefly;
struct HighlightData;

using ElementList = std::vector<M3Element*>;

// Numbers of the presentation that the rules compute with.
struct PresentationTimings {
    double DamageTime = 0.2;  // lead time of hit animations
    double rayCellFlyDuration = 0.06;
    double fireflyYPosAdd = 0.23;
    double SumBounceDuration = 0;  // of a landing
    double SpringRotateDuration = 0.5168;
    double HeartSwapAnimDuration = 0.7;
    double HeartSwapMoveDuration = 0.25;
    double HeartSwapMoveDelay = 0.2;
    double HeartConnectDynamicDuration = 0.5;
    double HeartConnectDynamicMoveDuration = 0.3;
    double HeartConnectDynamicMoveDelay = 0.2;
    double HeartDamageTimingDelay = 0.3;
    double HeartDamageAnimDuration = 0.834;
    platform::Ease FallStartEase = platform::Ease::Linear;
};

struct Arrival {
    double time = 0;
};

// A half of a heart that moves one way point.
struct HeartStep {
    M3Element& half;
    Position from;
    Position to;
    double delay;
    M3Direction direction;
};

enum class ViewSound { Damage = 0, Touch = 1, Activate = 2 };

// How the board looks. The engine computes a whole turn and asks for each thing to be shown at its time on the turn's
// timeline; the answers (times, tweens, whether there is a view) change what it computes. Unless an operation says "at
// once", the presentation puts what it shows on the engine's timeline. This base shows nothing and answers none.
class MatchVisualizerBase {
public:
    virtual ~MatchVisualizerBase() = default;

    PresentationTimings timings;
    M3EngineLine* engine = nullptr;  // set by the engine when it finds its ports

    // The board as a whole.
    virtual platform::Routine ResetViews();
    virtual void ResetSortOrder() {}
    virtual int GetSortOrderForElementAtRow(Position) const { return 0; }  // of what stands on a cell
    virtual void PlayHeloweenParticles() {}                                // of the season, around every board
    virtual void StopHeloweenParticles() {}
    virtual void SetCullingBounds(platform::Vector2 /*middle*/, platform::Vector2 /*size*/) {}

    // Building views, at once.
    virtual void CreateM3CellView(M3Cell&, M3CellBlockerKind /*levelTileKind*/, M3Element* /*customSpawn*/) {}
    virtual void CreateWallView(M3Wall&) {}
    virtual void CreateHeartWayView(M3HeartsLine&) {}
    virtual void CreateConveyorView(M3Conveyor&) {}
    virtual void CreateElementView(M3Element&) {}
    virtual void ShowElementView(M3Element&) {}
    virtual void CreateAndShowElementView(M3Element&) {}
    virtual void UpdateElementView(M3Element&) {}  // to its present kind and colour
    virtual bool TryRemoveM3ElementViewForElem(M3Element&) { return false; }
    virtual void UpdateM3ElementViewForElement(M3Element&, M3Color, int /*lives*/) {}
    virtual void UpdateElemLives(M3Element&, int /*lives*/) {}
    virtual void PlayViewSound(M3Element&, ViewSound) {}
    virtual void ShowRoomObjectIcon(M3Element&) {}

    // Where a piece is seen, in the world; none without a view.
    virtual std::optional<platform::Vector2> TryGetVisualPosition(const M3Element&) const { return std::nullopt; }
    virtual std::optional<platform::Vector2> GetBlockerVisualPosition(const M3Element&) const { return std::nullopt; }
    virtual double GetDestroyOffset(M3ElementKind) const { return 0; }
    virtual double GetFlyingObjectDelay(const M3Element&) const { return 0; }  // until it can fly to the goals
    virtual platform::Vector2 GetFlyingObjectOffset(const M3Element&) const { return {}; }  // and from where

    // Covers of cells.
    virtual void UpdateCellBlockerView(M3Cell&, M3Cell* /*topazCell*/, M3CellBlockerKind, double /*timing*/) {}
    virtual void UpdateCellBlockerViewDelayed(M3Cell&, M3Cell* /*topazCell*/, M3CellBlockerKind, double /*timing*/) {}
    virtual void CreateM3BlockerViewForCell(M3Cell&, M3CellBlockerKind) {}
    virtual void RemoveM3TopazView(M3Cell&) {}
    virtual void AnimateDamageForCellBlocker(M3Cell&, M3CellBlockerKind, int /*lives*/, platform::Vector2) {}
    virtual void AnimateHoneyDamage(M3Cell&, double /*delay*/) {}
    virtual bool IsCellHasDynamicBlockerView(const M3Cell&) const { return false; }
    virtual void CreateM3DynamicBlockerViewForCell(M3Cell&) {}
    virtual void UpdateCellDynamicBlockerView(M3Cell&, double /*timings*/) {}
    virtual void AnimateDamageForCellDynamicBlocker(Position, M3CellDynamicBlockerKind) {}
    virtual double ShowMistAppearEffect(double /*delay*/, platform::Vector2) { return 0; }  // how long it lasts

    // Movement. A tween that is answered belongs to the engine, which puts it where it computes it to be.
    virtual platform::Tween CreateElementMoveTween(M3Element&, double /*duration*/, platform::Vector2 /*target*/,
                                                   int /*sortRow*/, platform::Ease, bool /*changeSortOrder*/) {
        return {};
    }
    virtual bool StartSpiralMoveCoroutine(M3Element&, double /*duration*/, platform::Vector2 /*target*/, int /*row*/) {
        return false;
    }
    virtual platform::Tween CreateJumpBeforeDropTween(M3Element&, platform::Vector2 /*offset*/) { return {}; }
    virtual platform::Tween CreateElementSpawnAnimation(M3Element&, Position /*from*/, double /*duration*/) {
        return {};
    }
    virtual std::function<void()> CreateTeleportOutTween(M3Element&, double /*duration*/) { return nullptr; }
    virtual std::optional<Arrival> AnimateTeleportIn(M3Element&, M3Cell&, M3Direction, double /*duration*/,
                                                     double /*delay*/) {
        return std::nullopt;
    }
    virtual void AnimateTeleportOut(Position, M3Direction, double /*delay*/) {}
    virtual void HandleTeleportedElement(M3Element&, double /*delay*/, M3Cell& /*from*/) {}
    virtual void AnimateFalling(M3Element&, double /*delay*/, bool /*afterSlide*/) {}
    virtual void AnimateSlide(M3Element&, M3DropType, double /*delay*/) {}
    virtual void AnimateFallBounce(M3Element&, double /*delay*/) {}
    virtual void AnimateFallEnd(M3Element&) {}  // reads how the piece fell, so it comes before the piece forgets
    virtual void AnimateConveyorTurn() {}
    virtual void ShowGravityEffect() {}

    // Answers to the player's finger, at once.
    virtual bool TryAnimateSelected(M3Element&, bool /*selected*/) { return false; }
    virtual void AnimateElementSelected(M3Element&) {}
    virtual void AnimateElementNoAction(M3Element&) {}
    virtual void AnimateInteractiveAction(M3Element&, M3Element* /*lastInteracted*/) {}
    virtual void SetElementDarklighted(M3Element&, bool /*dark*/) {}
    virtual void UndarklightElements() {}
    virtual void ResetHighlighting(bool /*clearDarklighted*/) {}
    virtual void CreateConnectionLine(M3Element& /*from*/, M3Element& /*to*/) {}
    virtual void RemoveConnectionLine(M3Element&) {}
    virtual void TurnOnEvobombPreappearOnElement(M3Element&, int /*selectedCount*/) {}
    virtual void ResetEvobombPreappear() {}
    virtual void SetEvoBombEffectorActive(M3Cell&, bool /*animate*/) {}
    virtual void SwapElements(M3Element&, M3Element&, std::function<void()> onComplete) { Now(onComplete); }
    virtual void ShowFailedSwap(M3Element&, Position /*direction*/, std::function<void()> onComplete) {
        Now(onComplete);
    }
    virtual void HighlightTurn(const HighlightData&, bool /*needPause*/) {}
    virtual void PlayHighlight() {}  // the hint that was prepared paused
    virtual void ResetTurnHighlighting() {}

    // Hits and destruction, at once: the engine calls them from its timeline.
    virtual void AnimateDamageForElement(M3Element&, int /*livesBefore*/, Position, platform::Vector2 /*position*/,
                                         platform::Vector2 /*impulse*/) {}
    virtual void AnimateDamageForElementBlocker(M3Element&, M3ElementBlockerKind, int /*livesBefore*/, Position,
                                                platform::Vector2 /*position*/) {}
    virtual void AnimateGraniteDamage(M3Element&) {}
    virtual void AnimateImmortalBushDamage(M3Element&) {}
    virtual void CreateDestroyAnimationForElement(M3ElementKind, M3Color, int /*lives*/, platform::Vector2,
                                                  int /*sortOrder*/) {}
    virtual void CreateDestroyAnimationForBush(platform::Vector2, int /*sortOrder*/, bool /*isHorizontal*/) {}

    // Hits and destruction on the timeline.
    virtual double AnimateNearDestroyPush(M3Element&, M3ElementKind /*bonus*/, double /*delay*/, M3Direction) {
        return 0;  // how long the push lasts
    }
    virtual platform::Tween CreateElementMerge(M3Element&, Position /*target*/, double /*duration*/) { return {}; }
    virtual double AnimateDestroyMatchAround(std::span<M3Element* const>, double delay) { return delay; }
    virtual void ShowMatchAroundEffect(double /*delay*/, M3Element&) {}
    virtual double AnimateDestroyAnimationForCupcakeGroup(M3CupcakeGroup&, double delay) { return delay; }
    virtual void CreateDestroyAnimationForMoldGroup(M3MoldGroup&, double /*delay*/) {}
    virtual void UpdateTileableElements(const ElementList&, double /*delay*/) {}
    virtual void UpdateTilableElementsBlockers(const ElementList&, double /*delay, -1: at once*/) {}
    virtual void CellGlowEffect(M3ElementKind, platform::Vector2, double /*delay*/) {}

    // Bonuses.
    virtual void ShowBonusIcon(M3Element&, M3ElementKind, double /*delay*/, bool /*isHorizontal*/) {}
    virtual void ShowBonusSpawnEffect(M3Element&, double /*delay*/) {}
    virtual void AnimateBonusSpawn(M3Element&, double /*delay*/) {}
    virtual void AnimatePreboosterSpawn(M3Element&, double /*delay*/) {}
    virtual void ShowPreboosterSpawnEffect(M3Element&) {}
    virtual void AnimateBombCollapse(double /*delay*/, M3Element&) {}
    virtual platform::Tween CreateBonusMergeSequence(M3Element& /*positionTarget*/, M3Element& /*visualTarget*/,
                                                     const ElementList&, double /*duration*/) {
        return {};
    }
    virtual void PlayShowBonusAnim(M3Element&, std::function<void()> onFinish) { Now(onFinish); }
    virtual M3EffectRef CreateLineEffect(double /*delay*/, M3Element& /*spring*/, M3Direction) { return nullptr; }
    virtual bool TryAnimateSpringView(M3SpringElement&, double /*turnDelay*/) { return false; }
    virtual void SetSpringViewDirection(double /*delay*/, M3SpringElement&) {}
    virtual double GetKiteFlyDuration(bool isHoney) const { return isHoney ? 1 : 1.2; }
    virtual void ShowKiteEffect(double /*delay*/, Position /*target*/, platform::Vector2 /*from*/, double /*yOffset*/,
                                M3ElementKind /*carried*/) {}
    virtual void AnimateKiteDamage(double /*delay*/, M3Element&, double /*markerDelay*/) {}
    virtual void ClearKiteEffects() {}
    virtual void ShowHoneyPotKiteEffect(double /*delay*/, Position /*target*/, platform::Vector2 /*from*/) {}
    virtual double ShowKeysBunchKeySpawnEffect(double /*delay*/, Position /*target*/, platform::Vector2 /*from*/,
                                               M3Element* /*keysBunch*/) {
        return 0.5;  // when the key lands
    }
    // Answers how much later the strike comes because the ray is shown.
    virtual double ShowLightningEffect(M3Element& /*from*/, M3Element& /*to*/, double /*delay*/, bool /*isHorizontal*/,
                                       M3ElementKind /*extra*/) {
        return 0;
    }

    // Fireflies: when it has appeared; when it lands and when its spark comes.
    struct FireflyFlight {
        double arrival = 0;
        double spark = 0;
    };
    virtual double CreateFirefly(const Firefly& firefly, platform::Vector2 from);
    virtual FireflyFlight MoveFirefly(const Firefly&, Position /*target*/, double /*minDelay*/) { return {}; }
    virtual void ResetFireflies() {}

    // Special pieces.
    virtual bool HasHalfHeartView(const M3Element&) const { return false; }
    virtual void AnimateHeartSwap(const HeartStep&) {}
    virtual double AnimateHeartSwapScale(M3Element&, double scaleDuration, double scaleDelay) {
        return scaleDelay + scaleDuration;  // when it is back at full size
    }
    virtual double AnimateHeartConnect(const HeartStep&, M3Element& /*other*/, bool /*isHead*/) { return 0; }
    virtual void AnimateHeartDamage(const HeartStep&) {}
    virtual void ReplaceIceBombView(M3Element& /*bomb*/, double /*delay*/, M3Element& /*marble*/) {}
    virtual void CreateIceBlockerView(double /*delay*/, M3Element&) {}
    virtual double ShowVineAppearEffect(double /*delay*/, platform::Vector2) { return 0; }  // how long it lasts
    virtual void CreateVineBlockerView(double /*delay*/, M3Element&) {}
    virtual void CreateBushView(Position, M3Element& /*bush*/, double /*delay*/) {}
    virtual void HideEatenElement(double /*delay*/, M3Element&) {}
    virtual void UpdateMoldCounter(M3MoldElem&, int /*targetCount*/) {}
    virtual void SetLampSpriteWithDelay(M3Element& /*jar*/, double /*delay*/, M3Color) {}
    virtual void SetTaskAmount(M3Element& /*rocket*/, int /*amount*/, std::optional<double> /*delay*/) {}
    // onLeft gets the first place outside the screen, at the latest when the flight ends.
    virtual void ActivateRocket(M3Element& /*rocket*/, M3Direction, std::function<void(platform::Vector2)> onLeft,
                                const std::map<double, bool>& /*bushHits*/) {
        if (onLeft) onLeft({});
    }

    // Boosters, words and effects by name.
    virtual double GetShovelDelay(M3DamageType) const { return 0; }
    virtual double ShovelEffect(double delay, M3Element&, M3DamageType) {
        return delay;
    }  // when the hammer begins to swing
    virtual void ShowBoosterCrossEffect(M3Cell&, double /*delay*/, bool /*showCellEffect*/) {}
    virtual void MoveIntoVacuum(M3Element&, double /*delay*/, double /*duration*/) {}  // at once, on a clock of its own
    virtual M3EffectRef CreateEffectNamed(std::string_view, platform::Vector2) { return nullptr; }
    virtual void SpawnEffect(std::string_view, Position, M3Color) {}
    virtual void CreateAwesomeWordEffect(double /*delay*/, Position) {}

protected:
    static void Now(const std::function<void()>& callback) {
        if (callback) callback();
    }
};

class DummyVisualizer : public MatchVisualizerBase {};

}  // namespace engine
