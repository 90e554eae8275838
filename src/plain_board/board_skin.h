#pragma once

#include <string_view>

#include "engine/model/board_entities.h"
#include "engine/model/special_elements.h"
#include "platform/object.h"
#include "platform/vector2.h"

namespace plain_board {

// How the plain board looks. The visualizer makes an object for everything that stands on the board and moves it; the
// skin puts pictures on it, again each time the thing has changed. Without a skin nothing is drawn. Places are in board
// units inside the container of the effects.
class BoardSkin {
public:
    virtual ~BoardSkin() = default;

    virtual void DressCell(platform::Object&, const engine::M3Cell&) {}
    virtual void DressCover(platform::Object&, engine::M3CellBlockerKind, int /*lives*/) {}
    virtual void DressTopaz(platform::Object&, const engine::M3Topaz&) {}
    virtual void DressMist(platform::Object&, int /*lives*/) {}
    virtual void DressWall(platform::Object&, const engine::M3Wall&) {}
    virtual void DressHeartWay(platform::Object&, const engine::M3HeartsLine&) {}
    virtual void DressConveyor(platform::Object&, const engine::M3Conveyor&) {}
    virtual void DressPiece(platform::Object&, const engine::M3Element&, int /*lives*/) {}
    // What a match with this piece leaves behind; nothing for None.
    virtual void DressPreview(platform::Object& /*piece*/, engine::M3ElementKind /*bonus*/, bool /*isHorizontal*/) {}
    virtual void Darken(platform::Object& /*piece*/, bool /*dark*/) {}

    virtual void ShowBurst(platform::Object& /*effects*/, platform::Vector2, engine::M3ElementKind, engine::M3Color,
                           int /*livesBefore*/) {}
    virtual void ShowLanding(platform::Object& /*piece*/) {}
    virtual void ShowGlow(platform::Object& /*effects*/, platform::Vector2) {}
    virtual void ShowRay(platform::Object& /*effects*/, platform::Vector2 /*from*/, platform::Vector2 /*to*/,
                         double /*seconds*/) {}
    virtual void ShowFlight(platform::Object& /*effects*/, platform::Vector2 /*from*/, platform::Vector2 /*to*/,
                            engine::M3ElementKind, double /*seconds*/) {}
    virtual void ShowNamed(platform::Object& /*effects*/, std::string_view /*effect*/, platform::Vector2) {}
    virtual void ShowPraise(platform::Object& /*effects*/, platform::Vector2) {}
};

}  // namespace plain_board
