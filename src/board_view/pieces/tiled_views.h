#pragma once

#include "board_view/cells/base_cell_view.h"
#include "board_view/pieces/m3_base_view.h"

namespace board_view {

// The small bases between the contract of a piece's view and the families that the board asks for more.

class M3TileableBaseView : public M3BaseView {  // joins like neighbours
public:
    virtual void UpdateVisual(int /*lives*/, const NeighbourFlags&) {}
    virtual void UpdateDestroyTargetColor(M3Color) {}

protected:
    static constexpr int InFrontOfNextRow = 136;  // for what grows on a tile that neighbours are drawn over
};

class M3BaseEvoBombView : public M3BaseView {
public:
    virtual void SetLvl(int /*lvl*/) {}  // 2, 3 or 4; 1 for any
    virtual void AnimateCollapse() {}
};

class M3BaseSpringView : public M3BaseView {
public:
    bool HaveFallBounce() const override { return true; }
    virtual void SetHor(bool /*isHor*/, bool /*animate*/) {}
};

// What covers a piece like ice: it shows the frozen piece itself.
class M3BaseIceView : public M3BaseView {
public:
    virtual void SetElement(const engine::M3Element&) {}
    virtual void TurnTo(bool /*isHorizontal*/) {}  // a frozen spring
};

// Pieces that the board tells something of their own.
class M3BaseHeartView : public M3BaseView {
public:
    virtual void SetViewAsHeart(bool /*isHalf*/) {}
    virtual void AnimateSwap(engine::M3Direction) {}
    virtual void AnimateConnectDynamic(engine::M3Direction, bool /*isHead*/) {}  // the half that moves
    virtual void AnimateConnectStatic(bool /*isHead*/) {}                        // the one that waits
    virtual void AnimateDamage(engine::M3Direction) {}
    virtual void AnimateHeartHighlight(double /*in*/, double /*out, 0: it stays*/) {}

    // Of a piece of the way.
    virtual void SetViewAlignment(engine::M3WallLikeAlignment) {}
    virtual void AnimateHeartWayFade(double /*duration*/, bool /*isAppearing*/) {}
};

class M3BaseMoldView : public M3TileableBaseView {
public:
    virtual void SetCurTarget(engine::M3MoldKind, int /*count*/, bool /*isCounter*/) {}
    virtual void UpdateCounterTo(int /*target*/) {}
};

// A piece of several plates, of which one flies to the goals with each hit.
class M3BaseMatchRoundView : public M3BaseView {
public:
    virtual Vector2 GetActualOffset() const { return {}; }   // of the plate that goes next
    virtual double GetAnimationLength() const { return 0; }  // until it flies
};

class M3BaseRocketView : public M3BaseView {
public:
    virtual void SetDirection(engine::M3Direction) {}
    virtual void SetTaskAmount(int /*amount*/) {}
    virtual void SetTaskAmountWithDelay(int /*amount*/, double /*delay*/) {}
    virtual void SetBushesFlying(bool) {}  // while it cuts through them
};

class M3BaseJarView : public M3BaseView {
public:
    virtual void SetLampSprite(M3Color) {}
    virtual void SetLampSpriteWithDelay(double /*delay*/, M3Color) {}
};

}  // namespace board_view
