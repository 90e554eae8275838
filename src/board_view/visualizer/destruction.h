/*
 * Declares the layer that answers damage with views, sounds and timed effects. It implements the
 * DestructionVisuals port on top of FingerAnswers, both inherited virtually, so a class that takes
 * in other parts as well shares one copy of each. Calls with a delay schedule their work and
 * return at once. The private Strike carries what ShovelEffect learned over to the later calls
 * that show the same blow.
 */
#pragma once

#include "board_view/visualizer/finger_answers.h"
#include "engine/ports/visuals/destruction_visuals.h"
#include "platform/asked_names.h"

namespace board_view {

// Hits, what breaks up, groups that go as a whole, and effects by name.
class Destruction : public virtual FingerAnswers, public virtual engine::DestructionVisuals {
public:
    void AnimateDamageForElement(M3Element& element, int livesBefore, Position at, Vector2 place,
                                 Vector2 impulse) override;
    void AnimateDamageForElementBlocker(M3Element& element, engine::M3ElementBlockerKind kind, int livesBefore,
                                        Position at, Vector2 place) override;
    void AnimateDamageForCellBlocker(M3Cell& cell, engine::M3CellBlockerKind kind, int lives, Vector2 place) override;
    void AnimateDamageForCellDynamicBlocker(Position at, engine::M3CellDynamicBlockerKind kind) override;
    void AnimateGraniteDamage(M3Element& element) override;
    // An immortal bush reacts like granite: it plays a reaction and loses no life.
    void AnimateImmortalBushDamage(M3Element& element) override { AnimateGraniteDamage(element); }
    void CreateDestroyAnimationForElement(M3ElementKind kind, M3Color color, int lives, Vector2 place,
                                          int sortOrder) override;
    void CreateDestroyAnimationForBush(Vector2 place, int sortOrder, bool isHorizontal) override;
    engine::M3EffectRef CreateEffectNamed(std::string_view name, Vector2 place) override;
    void SpawnBoosterEffect(std::string_view templateName, Vector2 world);  // for what plays and ends by itself
    void SpawnEffect(std::string_view name, Position at, M3Color color) override;

    void AnimateHoneyDamage(M3Cell& cell, double delay) override;
    double AnimateNearDestroyPush(M3Element& element, M3ElementKind bonus, double delay,
                                  engine::M3Direction direction) override;
    void HideEatenElement(double delay, M3Element& element) override;
    static std::vector<platform::Tween> CreateElementFadeTweens(M3ElementView& view, double duration, double alpha);
    // For a bush that gives back what it ate; none does.
    void ShowEatenElement(Position at, double delay, M3Element& element);
    // Like the two calls for mist and vine, this returns the length without the delay, or 0 if the
    // effect could not be made.
    double ShowBushAppearEffect(double delay, Vector2 place) {
        return ShowAppearing("Bush Appear"_template, delay, place);
    }
    void ShowBushConnectorEffect(double endDelay, Vector2 place, bool isLeft);
    double ShowMistAppearEffect(double delay, Vector2 place) override {
        return ShowAppearing("Mist Appear"_template, delay, place);
    }
    double ShowVineAppearEffect(double delay, Vector2 place) override {
        return ShowAppearing("Vine Appear"_template, delay, place);
    }
    void ShowMatchAroundEffect(double delay, M3Element& element) override;
    void CellGlowEffect(M3ElementKind kind, Vector2 place, double delay) override {
        ShowCellGlow(kind, place, delay, false);
    }
    double GetShovelDelay(engine::M3DamageType type) const override;
    double ShovelEffect(double delay, M3Element& element, engine::M3DamageType type) override;

    double AnimateDestroyMatchAround(std::span<M3Element* const> group, double delay) override;
    // The result is a moment counted like the delay, not a length.
    double AnimateDestroyAnimationForCupcakeGroup(engine::M3CupcakeGroup& group, double delay) override;
    void CreateDestroyAnimationForMoldGroup(engine::M3MoldGroup& group, double delay) override;

protected:
    engine::M3EffectRef HandleOf(Spawned<M3Effect> effect) const;
    void ScreenDarkEffect(double delay, double duration);

private:
    // Filled with designated initializers, which have to follow the order of declaration, so
    // moving a member here breaks those places.
    struct Death {
        M3ElementKind kind;
        M3Color color;
        // The count before the hit: 1 means that the piece loses its last life.
        int lives;
        Vector2 impulse{};
        // BreakUp reads this for springs only.
        bool isHorizontal = false;
    };
    void BreakUp(const Death& death, Vector2 world, int sortOrder);
    void PlayDestroySound(std::string_view clip) const;
    // The scale is 1 for squares and 0.8 for the honey of a pot.
    void ShowCoverBreak(engine::M3CellBlockerKind kind, int lives, Vector2 world, int sortOrder, double scale);
    // A strike that takes several lives is announced for each of them, and seen once.
    struct Strike {
        // A number and not a pointer, so it can still be compared when the piece is gone.
        int target = -1;  // the number of the piece
        bool isThrown = false;
        // Set by CreateEffectNamed when the blow is shown, and false again with each new Strike
        // that ShovelEffect stores.
        bool isSeen = false;
    };
    Strike strike;
    // The strike stays stored after the throw, so the number is compared too; otherwise later
    // marbles would fly off as well.
    bool IsThrown(const M3Element& element) const { return strike.isThrown && strike.target == element.number; }
    void Throw(const M3Element& marble, Vector2 world);
    double ShowAppearing(std::string_view name, double delay, Vector2 place);

    // The copies of a group's pieces, and how the group leaves.
    Spawned<M3GroupDestroyView> MakeGroup();
    void AddCopy(M3GroupDestroyView& group, M3Element& copy, const engine::M3DirectionGroup& joins, bool withDiagonals);
    // Takes the pieces by value, because its callback keeps the list until the delay is over.
    // Returns the moment at which the group is finished, or the delay if there is no group.
    double DropGroup(Spawned<M3GroupDestroyView> group, std::vector<M3Element*> pieces, double delay);
};

}  // namespace board_view
