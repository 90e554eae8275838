/*
 * Declares the skin that shows the plain board through sprites. Its public methods all override
 * plain_board::BoardSkin and fall into two groups: one dresses an object from the engine state
 * handed in with it, the other shows something passing, mostly under a given effects object at a
 * given place. The class declares no fields, and its private helpers are static, so what they need
 * comes in as arguments.
 */
#pragma once

#include "plain_board/board_skin.h"
#include "platform/stage/sprite_view.h"

namespace board_window {

// The plain board in sprites, with a small effect for everything that happens.
class SpriteSkin : public plain_board::BoardSkin {
public:
    void DressCell(platform::Object& view, const engine::M3Cell& cell) override;
    void DressCover(platform::Object& view, engine::M3CellBlockerKind kind, int lives) override;
    void DressTopaz(platform::Object& view, const engine::M3Topaz& topaz) override;
    void DressMist(platform::Object& view, int lives) override;
    void DressWall(platform::Object& view, const engine::M3Wall& wall) override;
    void DressHeartWay(platform::Object& view, const engine::M3HeartsLine& way) override;
    void DressConveyor(platform::Object& view, const engine::M3Conveyor& conveyor) override;
    // The lives come beside the piece, which has a lives field of its own, so the caller decides
    // which count is shown.
    void DressPiece(platform::Object& body, const engine::M3Element& piece, int lives) override;
    void DressPreview(platform::Object& piece, engine::M3ElementKind bonus, bool isHorizontal) override;
    void Darken(platform::Object& piece, bool dark) override;

    // Takes kind, colour and former lives as plain values, so it needs no element that still
    // exists.
    void ShowBurst(platform::Object& effects, platform::Vector2 place, engine::M3ElementKind kind,
                   engine::M3Color color, int livesBefore) override;
    void ShowLanding(platform::Object& piece) override;
    void ShowGlow(platform::Object& effects, platform::Vector2 place) override;
    void ShowRay(platform::Object& effects, platform::Vector2 from, platform::Vector2 to, double seconds) override;
    void ShowFlight(platform::Object& effects, platform::Vector2 from, platform::Vector2 to,
                    engine::M3ElementKind carried, double seconds) override;
    void ShowNamed(platform::Object& effects, std::string_view effect, platform::Vector2 place) override;
    void ShowPraise(platform::Object& effects, platform::Vector2 place) override;

private:
    static void DressRocket(platform::Object& body, const engine::M3Element& rocket, int order);
    // Hands back a reference, so the caller can go on changing the view or pass it to Vanish,
    // which takes the same type.
    static stage::SpriteView& Effect(platform::Object& effects, platform::Vector2 place, const char* sprite,
                                     stage::Color color);
    static void Vanish(stage::SpriteView& effect, double after, double seconds);
};

}  // namespace board_window
