/*
 * Gives the name of the picture for a piece, a blocker, a cover, a marble colour or a palette
 * tool, and a colour for each cloud of mist. The overloads lean on each other: a tool is turned
 * into the piece, blocker or cover that it would place, and a marble into its colour. An empty
 * name means that there is nothing to draw, and callers have to expect it.
 */
#include "tools/library/thing_pictures.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "board_view/config/m3_elements_config.h"
#include "engine/board/m3_data_helper.h"
#include "engine/model/special_elements.h"
#include "platform/asked_names.h"

namespace tools {
namespace {

using platform::Numbered;
using Kind = M3ElementKind;

// Builds a plain M3Element for the overload that takes pieces. What only a derived type holds,
// such as the direction of a spring, is lost on this way.
std::string PictureOfPiece(Kind kind, M3Color color, int lives) {
    engine::M3Element piece;
    piece.kind = kind;
    piece.color = color;
    piece.lives = lives;
    return PictureOf(piece);
}

}  // namespace

std::string PictureOf(M3Color color) {
    switch (color) {
        case M3Color::Marble1:
            return "marble_firefly"_picture;
        case M3Color::Marble2:
            return "marble_pig"_picture;
        case M3Color::Marble3:
            return "marble_red_bird"_picture;
        case M3Color::Marble4:
            return "marble_mouse"_picture;
        case M3Color::Marble5:
            return "marble_owl"_picture;
        case M3Color::Marble6:
            return "marble_cat"_picture;
        case M3Color::Marble7:
            return "marble_chicken"_picture;
        case M3Color::Marble8:
            return "marble_rabbit"_picture;
        case M3Color::Marble9:
            return "marble_frog"_picture;
        case M3Color::Marble10:
            return "marble_fox"_picture;
        case M3Color::Coin:
            return "marble_coin"_picture;
        case M3Color::Chameleon:
            return "marble_chameleon"_picture;
        default:
            return "marble_random"_picture;
    }
}

// Kinds with a case here have a fixed name or one chosen by their lives, level or direction. The
// rest are left to the sprite map of the present look, so a new kind without a case has to be
// known there.
std::string PictureOf(const engine::M3Element& piece) {
    switch (piece.kind) {
        case Kind::Marble:
            return PictureOf(piece.color);
        case Kind::NoPlace:
            return "no_place"_picture;
        case Kind::HoneyKite:
        case Kind::Kite:
            return "kite_bonus"_picture;
        case Kind::Souvenir:
            return "souvenir"_picture;
        case Kind::Lightning:
            return "lightning"_picture;
        case Kind::EvoBomb2:
        case Kind::EvoBomb3:
        case Kind::EvoBomb4:
            return Numbered("evo_bomb_{2..4}"_picture, engine::M3DataHelper::EvoBombLevel(piece.kind));
        case Kind::ImmortalBush:
            return "immortal-shrub"_picture;
        case Kind::Mold:
            return "mold_base_A"_picture;
        case Kind::IceCube:
            return Numbered("ice_cube_{1..3}"_picture, piece.lives);
        case Kind::Cupcake:
            // The same piece changes its picture when its lives run out: a cup while some are
            // left, the cake at zero.
            return piece.lives > 0 ? "tray_cup"_picture : "tray_cake"_picture;
        case Kind::Spring: {
            // A piece of this kind that isn't an M3SpringElement counts as vertical, since the
            // cast then gives null.
            const auto* spring = dynamic_cast<const engine::M3SpringElement*>(&piece);
            return spring && spring->isHor ? "spring_horizontal"_picture : "spring_vertical"_picture;
        }
        case Kind::MatchAroundWholeFiller:
        case Kind::BonusMatchAroundFiller:
            return {};
        default:
            return board_view::PresentLook().SpriteMap.GetSprite(piece);
    }
}

std::string PictureOf(const engine::M3ElementBlocker& blocker) {
    switch (blocker.elemBlockerKind) {
        case engine::M3ElementBlockerKind::Chain:
            return Numbered("chain_{1..2}"_picture, blocker.lives);
        case engine::M3ElementBlockerKind::Ice:
            return Numbered("ice_{1..3}"_picture, blocker.lives);
        case engine::M3ElementBlockerKind::Gold:
            return "gold_wreath"_picture;
        case engine::M3ElementBlockerKind::Turn:
            return "extra_turn"_picture;
        case engine::M3ElementBlockerKind::Vine:
            return "vine"_picture;
        case engine::M3ElementBlockerKind::kNone:
            return {};
    }
    // Reached by a value that no case names; it gets no picture, as kNone does.
    return {};
}

std::string PictureOf(engine::M3CellBlockerKind cover, int lives) {
    switch (cover) {
        case engine::M3CellBlockerKind::Snow:
            return Numbered("snow_{1..2}"_picture, lives);
        case engine::M3CellBlockerKind::Honey:
            return "honey"_picture;
        case engine::M3CellBlockerKind::Slime:
            return Numbered("slime_{1..2}"_picture, lives);
        case engine::M3CellBlockerKind::None:
            return {};
    }
    return {};
}

std::string PictureOf(const Tool& tool) {
    switch (tool.kind) {
        case PaletteItemKind::Cell:
            return "cell_tile"_picture;
        case PaletteItemKind::Spawner:
            // Level 0 has a picture without a number, because the numbered ones begin at 1.
            return tool.spawnerLevel == 0 ? "spawner"_picture : Numbered("spawner_{1..3}"_picture, tool.spawnerLevel);
        case PaletteItemKind::Wall:
            return tool.isDestroyableWall ? Numbered("wall_hor_destr_{1..3}"_picture, tool.curLevel)
                                          : "wall_hor"_picture;
        case PaletteItemKind::Portal:
            return "portal_in"_picture;
        case PaletteItemKind::Exit:
            return "souvenir_exit"_picture;
        case PaletteItemKind::Topaz:
            // The height comes first: a topaz 2 high and 3 wide is "topaz_2x3".
            return fmt::format("topaz_{}x{}", tool.topazHeight, tool.topazWidth);
        case PaletteItemKind::Gravity:
            return "gravity_mark"_picture;
        case PaletteItemKind::Conveyor:
            return "belt_arrow"_picture;
        case PaletteItemKind::KeysBunchSpawnIgnoreCell:
            return "key_bunch_1"_picture;
        case PaletteItemKind::Blocker: {
            // Mist has to be asked about before the kind of blocker, or it would be drawn as an
            // ordinary cover or element blocker.
            if (tool.IsMist()) return "mist"_picture;
            if (tool.blockerKind == engine::M3BlockerKind::kCell) return PictureOf(tool.cellBlockerKind, tool.curLevel);
            return PictureOf(*engine::MakeElementBlocker(tool.elemBlockerKind, tool.curLevel));
        }
        case PaletteItemKind::Element:
        case PaletteItemKind::Tetris:
            // Springs can't go through PictureOfPiece: its plain element would fail the cast to
            // M3SpringElement, and each spring would look vertical.
            if (tool.elemKind == Kind::Spring)
                return tool.springIsHor ? "spring_horizontal"_picture : "spring_vertical"_picture;
            return PictureOfPiece(tool.elemKind, tool.elemColor, tool.Lives());
        default:
            return {};
    }
}

platform::Color ColorOfMist(int cloud) {
    constexpr double GoldenAngle = 0.618034;
    const double hue = std::fmod(cloud * GoldenAngle, 1.0) * 6;
    const auto part = [hue](double shift) {
        // One channel as a function of the hue, which runs from 0 to 6. The shifts 0, 4 and 2 put
        // red, green and blue a third of the circle apart, and the lower bound of 0.25 keeps a
        // channel from going dark altogether.
        return static_cast<float>(std::clamp(std::abs(std::fmod(hue + shift, 6.0) - 3) - 1, 0.25, 1.0));
    };
    return {part(0), part(4), part(2), 0.85F};
}

}  // namespace tools
