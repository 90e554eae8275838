#pragma once

#include "board_view/cells/base_cell_view.h"
#include "board_view/pieces/m3_base_view.h"

namespace board_view {

// Bases of views that the board asks for more than M3BaseView has.

class M3TileableBaseView : public M3BaseView {  // can join neighbours that are like it
public:
    virtual void UpdateVisual(int /*lives*/, const NeighbourFlags&) {}
    virtual void UpdateDestroyTargetColor(M3Color) {}

protected:
    static constexpr int InFrontOfNextRow = 136;  // added to the order of what lies on a tile
};

class M3BaseEvoBombView : public M3BaseView {
public:
    virtual void SetLvl(int /*lvl*/) {}  // 2, 3 or 4; 1 for EvoBombRandom
    virtual void AnimateCollapse() {}
};

class M3BaseSpringView : public M3BaseView {
public:
    bool HaveFallBounce() const override { return true; }
    virtual void SetHor(bool /*isHor*/, bool /*animate*/) {}
};

// Ice over a piece. The ice draws the piece, too.
class M3BaseIceView : public M3BaseView {
public:
    virtual void SetElement(const engine::M3Element&) {}
    virtual void TurnTo(bool /*isHorizontal*/) {}  // a frozen spring
};

class M3BaseHeartView : public M3BaseView {
public:
    virtual void SetViewAsHeart(bool /*isHead*/) {}
    virtual void AnimateSwap(engine::M3Direction) {}
    virtual void AnimateConnectDynamic(engine::M3Direction, bool /*isHead*/) {}  // the half that moves
    virtual void AnimateConnectStatic(bool /*isHead*/) {}                        // the one that waits
    virtual void AnimateDamage(engine::M3Direction) {}
    virtual void AnimateHeartHighlight(double /*in*/, double /*out, 0: it stays*/) {}

    // Of a piece of the way that joins the halves.
    virtual void SetViewAlignment(engine::M3WallLikeAlignment) {}
    virtual void AnimateHeartWayFade(double /*duration*/, bool /*isAppearing*/) {}
};

class M3BaseMoldView : public M3TileableBaseView {
public:
    virtual void SetCurTarget(engine::M3MoldKind, int /*count*/, bool /*isCounter*/) {}
    virtual void UpdateCounterTo(int /*count*/) {}
};

// A piece of several plates, of which one may fly to the goals with each hit.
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
