#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "board_view/pieces/sprite_list.h"
#include "board_view/pieces/view_state.h"
#include "engine/model/board_entities.h"
#include "engine/ports/visuals/piece_visuals.h"
#include "platform/asked_names.h"
#include "platform/pool.h"
#include "platform/routine.h"
#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace stage {
class SheetAnimator;
}

namespace board_view {

class ElementAnimator;

using engine::M3Color;
using engine::M3ElementKind;
using platform::Object;
using platform::Vector2;
using stage::Color;
using stage::SpriteView;

// Draws a piece inside its composite (M3ElementView), or what covers a piece or a square. A view overrides what its art
// can show. An animation counts as over when the time that it lasts has passed.
class M3BaseView : public views::View, public platform::PoolListener {
public:
    static constexpr std::string_view EmptySpriteName = "empty-frame";
    static constexpr std::string_view BoosterDamagedSortingLayerName = "Booster Damaged";
    static constexpr std::string_view BonusMergeTargetLayer = "Bonus Merge Target";
    static constexpr std::string_view ShowAnimName = "show";
    static constexpr std::string_view IdleAnimName = "idle";
    static constexpr std::string_view IdleActionAnimName = "idle-action";
    static constexpr std::string_view IdleToSelectAnimName = "idle-to-select";
    static constexpr std::string_view SelectedAnimName = "selected";
    static constexpr std::string_view SelectToIdleAnimName = "select-to-idle";
    static constexpr std::string_view FallAnimName = "fall";
    static constexpr std::string_view FallEndAnimName = "fall_end";
    static constexpr std::string_view SlideRightAnimName = "skew-right";
    static constexpr std::string_view SlideLeftAnimName = "skew-left";
    static constexpr std::string_view SlideBounceAnimName = "skew-bounce";
    static constexpr std::string_view DamageAnimName = "damage";
    static constexpr std::string_view DestroyAnimName = "destroy";

    // From the template.
    bool disableTransformTweens = false;
    bool disableColorTweens = false;

    // The composite listens to the views that it carries.
    struct Listener {
        virtual ~Listener() = default;
        virtual void On_ViewSelectionFinished(M3BaseView& view, bool selected) = 0;
        virtual void On_ViewDestroyFinished(M3BaseView& view) = 0;
        virtual void On_ViewSlideBounceFinished(M3BaseView& view) = 0;
        virtual bool Check_CanPlayEmotion() = 0;
        virtual double On_PlayEmotion(std::string_view emotion, Vector2 place) = 0;  // answers its length
        virtual Object* Surroundings() = 0;  // parent for what a view leaves behind
    };
    void SetListener(Listener* newListener) { listener = newListener; }

    void SetHome(Vector2 place);  // its place at rest, in its parent

    // Before it is shown: back to its place, size and angle at rest, and hidden.
    virtual void PreshowConfig();
    void ResetHighlight();  // the same without hiding it
    virtual void SetRoomObject(bool /*active*/, std::string_view /*sprite*/) {}
    virtual void SetSortOrder(int order) { currectSortOrder = order; }
    int SortOrder() const { return currectSortOrder; }
    virtual void ChangeSortLayerToBoosterDamaged() {}
    virtual void ChangeLayerToBonusMergeTarget() {}
    virtual bool TryChangeLayerTo(std::string_view /*layer*/) { return false; }
    virtual void ResetSortLayerToDefault();
    virtual void UpdateLives(int /*lives*/) {}
    virtual void SetTintColor(M3Color, Color /*tint*/) {}
    virtual void ShowBonusIcon(M3ElementKind, bool /*isHorizontal*/) {}
    void PlaySFX(engine::ViewSound sound) const;
    void SetAdditionalScale(Vector2 added);

    // What is heard when it is touched, when it is hurt and when it acts; none where it is silent.
    struct Sounds {
        const char* touch = nullptr;
        const char* damage = nullptr;
        const char* activate = nullptr;
    };
    virtual Sounds SoundsOfIt() const { return {.touch = "Marbles tap"_sound}; }

    // What it is like.
    static constexpr Vector2 AtItsFeet{0, -0.44};
    static constexpr Vector2 AllAround{0, -0.05};                       // for the shadow of something square
    virtual bool HidesElemViewOnBlockerStage() const { return false; }  // the piece below can't be seen
    virtual bool HaveShadow() const { return false; }
    virtual Vector2 ShadowPosition() const { return AtItsFeet; }
    virtual std::string ShadowSpriteName() const { return {}; }
    virtual bool HideShadowOnFall() const { return false; }
    virtual Vector2 ShadowScale() const { return {1, 1}; }
    virtual bool HaveEmotions() const { return false; }
    virtual std::string RandomEmotionName() const { return {}; }
    virtual void AnimateEmotion(double /*duration*/) {}  // while it is shown beside the piece
    virtual Vector2 EmotionPosition(std::string_view /*emotion*/) const { return {}; }
    virtual bool HaveShow() const { return false; }
    virtual bool HaveIdleAction() const { return false; }
    virtual bool HaveSelectionScale() const { return false; }
    virtual bool HaveFallEnd() const { return false; }
    virtual bool HaveFallBounce() const { return false; }
    virtual bool HaveSlideRotation() const { return false; }
    virtual std::pair<double, double> IdleDelays() const { return {3, 100}; }  // least and most seconds until it acts
    virtual std::pair<double, double> EmoDelays() const { return {3, 100}; }

    // What it does.
    virtual void AnimateShow() { SetAnimName(ShowAnimName); }
    virtual void AnimateIdle(bool fromStart);
    virtual void AnimateIdleAction();
    virtual void AnimateIdleScale() {}
    virtual void AnimateInteractiveAction() {}
    virtual void AnimateNoAction();
    virtual void ChangeSelection(bool selected);
    virtual void AnimateSelected();
    virtual void AnimateSelectionScale();
    virtual void AnimateSelectedScale();
    virtual void AnimateNormalScale();
    virtual void AnimateIdleAfterDeselection() { AnimateIdle(true); }
    virtual void AnimateDamageTo(int /*lives*/) { SetAnimName(DamageAnimName); }
    virtual void AnimatePseudoDamage() {}  // a hit that takes no life
    virtual void AnimateDestroy(double /*duration*/) { SetAnimName(DestroyAnimName); }
    virtual void AnimateFall();
    virtual void AnimateFallEnd();
    virtual void AnimateFallBounce(Vector2 scale, double duration);
    virtual void AnimateSideBounce(bool left, bool end, bool big);
    virtual void AnimateSlideRotation(double angle, double duration);
    virtual void AnimateDarklight(Color, double /*duration*/) {}
    virtual void AnimateTeleportOut(double /*duration*/) { AnimateFall(); }
    virtual void AnimateTeleportIn(double /*duration*/) { AnimateFall(); }
    virtual void AnimateSpawn(double /*duration*/) { AnimateFall(); }
    virtual void AnimateFade(double /*alpha*/, double /*duration*/, platform::Ease) {}
    virtual void PlayShowBonusAnim(std::function<void()> /*onFinish*/) {}
    virtual void ForceIdleAction();
    virtual void ProcessAnimation(ViewState state);  // once a step

    void SetShadowTrans(Object* shadow) { shadowTransform = shadow; }
    void UpdateShadowPosition();
    SpriteView* ShadowRenderer() const { return shadowRenderer ? &*shadowRenderer : nullptr; }  // its own shadow
    Object& ScaleContainer() const;
    const std::string& CurAnimName() const { return curAnimName; }

    void OnSpawned() override { madeColors.Restore(GetObject()); }
    void OnDespawned() override;

protected:
    void Made() override { GenerateScales(); }
    void Destroyed() override { StopAll(); }

    // The scales of a selection, and of a pulse while idle. A view changes them before it is first shown.
    struct Scales {
        Vector2 selectionTop{1.04, 0.96};
        Vector2 selectionTop2{1.07, 0.93};
        Vector2 selectionBot{0.88, 1.12};
        Vector2 selectionBot2{0.99, 1.01};
        Vector2 idleTop{1, 1};
        Vector2 idleBot{1, 1};
        double smallSpike = 0.12;
        double spike = 0.24;
        double idleMaxTime = 0.2;
        double selectionNormalTime = 0.15;
        double selectionMaxTime = 0.3;
    };
    virtual void GenerateScales() {}
    Scales scales;

    void SetAnimName(std::string_view name) { curAnimName = name; }
    void CancelClipWaiting() { waitRoutine.Stop(); }
    void WaitForStateDelay(ViewState state, double delay);
    void WaitForClipEnd(const stage::SheetAnimator& animator, ViewState state, int startFrame = 0);
    void WaitForClipEnd(const ElementAnimator& animator, std::string_view stateName, ViewState state);
    virtual void AnimationCompleted(ViewState state);
    void ViewSelectionFinished(bool selected);

    void ChangeSpriteLayerTo(SpriteView& sprite, std::string_view layer);     // until ResetSortLayerToDefault
    void AddTween(platform::Tween tween, std::function<void()> onDone = {});  // plays it while the view is in use
    platform::Tween Later(double delay, std::function<void()> deed);          // if the view is still in use then
    void AddTintTween(SpriteView& sprite, double duration, Color tint, bool alphaOnly = false);
    void ReplaceScaleSequence(platform::Sequence next);
    void ResetScaleTween() { scaleSequence.Kill(); }
    void EndRefusal() { refusal.Finish(); }

    views::Part<Object> additionalScaleContainer{*this, "Additional Scale", views::Missing::IsAllowed};
    Listener* listener = nullptr;
    int currectSortOrder = -1;
    bool InInteractiveAction = false;

private:
    void StopAll();
    platform::Routine Wait(ViewState state, double delay);

    views::Part<Object> scaleContainer{*this, "Scale", views::Missing::IsAllowed};
    views::Part<SpriteView> shadowRenderer{*this, "Own Shadow", views::Missing::IsAllowed};

    Object* shadowTransform = nullptr;  // of the composite
    std::vector<std::pair<SpriteView*, std::string>> defaultSortingLayers;
    MadeColors madeColors;
    std::vector<platform::Tween> tweens;
    std::string curAnimName;
    platform::Sequence scaleSequence;
    platform::Sequence refusal;  // the answer to a touch, whatever comes of it
    platform::Running waitRoutine;
    int sortOrderBeforeSelection = -1;
    Vector2 home;
    double curIdleDelay = 0;
    double curEmoDelay = 0;
};

}  // namespace board_view
