#pragma once

#include <optional>

#include "engine/model/special_elements.h"
#include "engine/ports/visuals/visuals.h"
#include "platform/vector2.h"

namespace engine {

enum class ViewSound { Damage = 0, Touch = 1, Activate = 2 };

// The view of every piece, and what it tells of the piece.
class PieceVisuals : public virtual Visuals {
public:
    // At once.
    virtual void CreateElementView(M3Element&) {}
    virtual void ShowElementView(M3Element&) {}
    virtual void CreateAndShowElementView(M3Element&) {}
    virtual void UpdateElementView(M3Element&) {}  // to its present kind and colour
    virtual bool TryRemoveM3ElementViewForElem(M3Element&) { return false; }
    virtual void UpdateM3ElementViewForElement(M3Element&, M3Color, int /*lives*/) {}
    virtual void UpdateElemLives(M3Element&, int /*lives*/) {}
    virtual void UpdateMoldCounter(M3MoldElem&, int /*targetCount*/) {}
    virtual void PlayViewSound(M3Element&, ViewSound) {}
    virtual void ShowRoomObjectIcon(M3Element&) {}
    virtual void ShowGravityEffect() {}

    // Where a piece is seen, in the world; none without a view.
    virtual std::optional<platform::Vector2> TryGetVisualPosition(const M3Element&) const { return std::nullopt; }
    virtual std::optional<platform::Vector2> GetBlockerVisualPosition(const M3Element&) const { return std::nullopt; }
    virtual double GetDestroyOffset(M3ElementKind) const { return 0; }
    virtual double GetFlyingObjectDelay(const M3Element&) const { return 0; }  // until it can fly to the goals
    virtual platform::Vector2 GetFlyingObjectOffset(const M3Element&) const { return {}; }  // and from where

    // At a time on the timeline.
    virtual void UpdateTileableElements(const ElementList&, double /*delay*/) {}
    virtual void UpdateTilableElementsBlockers(const ElementList&, double /*delay, -1: at once*/) {}
    virtual void ShowBonusIcon(M3Element&, M3ElementKind, double /*delay*/, bool /*isHorizontal*/) {}
    virtual void ReplaceIceBombView(M3Element& /*bomb*/, double /*delay*/, M3Element& /*marble*/) {}
    virtual void CreateIceBlockerView(double /*delay*/, M3Element&) {}
    virtual void CreateVineBlockerView(double /*delay*/, M3Element&) {}
    virtual void CreateBushView(Position, M3Element& /*bush*/, double /*delay*/) {}
    virtual void SetLampSpriteWithDelay(M3Element& /*jar*/, double /*delay*/, M3Color) {}
    virtual void SetTaskAmount(M3Element& /*rocket*/, int /*amount*/, std::optional<double> /*delay, none: at once*/) {}
};

}  // namespace engine
