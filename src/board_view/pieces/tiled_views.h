#pragma once

#include "board_view/cells/base_cell_view.h"
#include "board_view/pieces/m3_base_view.h"

namespace board_view {

// The small bases between the contract of a piece's view and the families that the board asks for more.

class M3TileableBaseView : public M3BaseView {  // joins like neighbours
public:
    virtual void UpdateVisual(int /*lives*/, const NeighbourFlags&) {}
    virtual void UpdateDestroyTargetColor(M3Color) {}
};

class M3BaseEvoBombView : public M3BaseView {
public:
    virtual void SetLvl(int /*lvl*/) {}  // 2, 3 or 4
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
};

// Pieces that the board tells something of their own.
class M3BaseHeartView : public M3BaseView {
public:
    virtual void SetViewAsHeart(bool /*isHalf*/) {}
    virtual void SetViewAlignment(engine::M3WallLikeAlignment) {}  // of a piece of the way
};

class M3BaseMoldView : public M3TileableBaseView {
public:
    virtual void SetCurTarget(engine::M3MoldKind, int /*count*/, bool /*isCounter*/) {}
    virtual void UpdateCounterTo(int /*target*/) {}
};

class M3BaseRocketView : public M3BaseView {
public:
    virtual void SetDirection(engine::M3Direction) {}
    virtual void SetTaskAmount(int /*amount*/) {}
    virtual void SetTaskAmountWithDelay(int /*amount*/, double /*delay*/) {}
    virtual void StartMoving() {}
};

class M3BaseJarView : public M3BaseView {
public:
    virtual void SetLampSpriteWithDelay(double /*delay*/, M3Color) {}
};

}  // namespace board_view
