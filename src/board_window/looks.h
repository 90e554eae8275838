#pragma once

#include <string>
#include <string_view>

#include "engine/model/board_entities.h"
#include "engine/model/goals.h"
#include "platform/stage/sprite_view.h"

namespace board_window {

// From back to front.
struct Layers {
    static constexpr std::string_view Back = "Back";
    static constexpr std::string_view FrameOutline = "Frame Outline";
    static constexpr std::string_view Frame = "Frame";
    static constexpr std::string_view Cells = "Cells";
    static constexpr std::string_view Covers = "Covers";
    static constexpr std::string_view Pieces = "Pieces";
    static constexpr std::string_view Mists = "Mists";
    static constexpr std::string_view Effects = "Effects";
    static void Register();
};

// The sprites of what stands on a board; an empty name where there is none.
std::string PieceSprite(const engine::M3Element& piece, int lives);
std::string PreviewSprite(engine::M3ElementKind bonus, bool isHorizontal);
std::string HoldSprite(const engine::M3ElementBlocker& hold);
std::string CoverSprite(engine::M3CellBlockerKind kind, int lives);
std::string GoalSprite(engine::M3TaskKind kind, engine::M3Color color);
std::string BreakSound(engine::M3ElementKind kind, int livesBefore);  // empty for those that are silent
stage::Color ColorOf(engine::M3Color color);

// The child of that name with a sprite, made when it is missing.
stage::SpriteView& Picture(platform::Object& parent, const char* name, std::string_view sprite, std::string_view layer,
                           int order = 0);

}  // namespace board_window
