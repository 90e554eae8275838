#pragma once

#include <string>

#include "board_view/pieces/m3_base_view.h"
#include "engine/ports/tween_factories.h"
#include "platform/event.h"
#include "platform/stage/curve.h"
#include "platform/stage/sheet_animator.h"

namespace board_view {

using platform::Spawned;

// The composite of a piece: it stands where the piece is on the board and carries its view and, while something covers
// the piece, the cover's. Calls go to the view that they concern, or to both.
class M3ElementView : public views::View,
                      public platform::PoolListener,
                      public engine::TweenedView,
                      private M3BaseView::Listener {
public:
    static inline platform::Event<M3ElementView&> On_ElementDestroyAnimationFinished;

    // Takes the place of the view before, which goes back to the pool.
    void SetElemView(Spawned<M3BaseView> view, const std::string& name, double offset, Vector2 additionalScale);
    void SetBlockerView(Spawned<M3BaseView> view);
    Spawned<M3BaseView> ResetBlockerView();  // hands the cover's view over to the caller
    M3BaseView* GetElemView() const { return elemView.Get(); }
    M3BaseView* BlockerView() const { return blockerView.Get(); }
    void SetElemData(const engine::M3Element* element) { elementData = element; }
    const engine::M3Element* ElemData() const { return elementData; }
    ViewState State() const { return state; }

    void Show(bool forceIdle);
    void SetSortOrder(int order);
    void ResetLayerToDefault();
    void ChangeLayerToBonusMergeTarget();
    void ChangeSortLayerToBoosterDamaged();
    void UpdateElemLives(int lives);
    void UpdateBlockerLives(int lives);
    void ShowBonusIcon(M3ElementKind bonus, bool isHorizontal);

    void SetSelected(bool selected);
    void AnimateFall();
    void AnimateFallEnd();
    void AnimateFallBounce(Vector2 scale, double duration) override;
    void AnimateSideBounce(bool left, bool end, bool big);
    void AnimateSlideRotation(double angle, double duration);
    void AnimateIdleScale();
    void AnimateInteractiveAction();
    void AnimateElementNoAction();
    void AnimateBlockerDamageTo(int lives);
    void AnimateElementDestroy(double duration);
    void AnimateDarklight(Color color, double duration);
    void AnimateTeleportOut(double duration);
    void AnimateTeleportIn(double duration);
    void AnimateSpawn(double duration);
    void ForceIdleAction();
    void Tremble(double delay, double duration);  // more and more
    void EndTrembling() { trembling.Finish(); }   // the piece is then as it was before
    void AnimateGravityShift(engine::M3Direction direction, double delay, const stage::Curve& curve);

    Object& PushTrans() override { return *push; }
    Object& ElemView() override { return GetElemView() ? GetElemView()->GetObject() : *push; }
    Object& ScaleContainer() override { return GetElemView() ? GetElemView()->ScaleContainer() : *push; }

    void OnSpawned() override;
    void OnDespawned() override;

protected:
    void Made() override;
    void Update() override;

private:
    void On_ViewSelectionFinished(M3BaseView& view, bool selected) override;
    void On_ViewDestroyFinished(M3BaseView& view) override;
    void On_ViewSlideBounceFinished(M3BaseView& view) override;
    bool Check_CanPlayEmotion() override;
    double On_PlayEmotion(std::string_view emotionName, Vector2 place) override;
    Object* Surroundings() override { return GetObject().Parent(); }

    void Attach(Spawned<M3BaseView>& slot, Spawned<M3BaseView> view, double offset);
    static void LetGo(Spawned<M3BaseView>& slot);
    void ShowView(M3BaseView& view, bool forceIdle);
    void HideEmotion();
    void SetShadowsShown(bool shown);
    M3BaseView* Front() const;  // the cover where there is one, else the piece
    template <typename Deed>
    void Both(Deed deed) const;

    views::Part<Object> push{*this, "Push"};
    views::Part<SpriteView> shadow{*this, "Shadow", views::Missing::IsAllowed};
    views::Part<stage::SheetAnimator> emotion{*this, "Emotion", views::Missing::IsAllowed};

    Spawned<M3BaseView> elemView;
    Spawned<M3BaseView> blockerView;
    const engine::M3Element* elementData = nullptr;
    ViewState state = ViewState::None;
    MadeColors madeColors;
    platform::Sequence trembling;
    platform::Subscription onEmotionOver;
};

}  // namespace board_view
