/*
 * Works out the scale and the place, in world units, at which a board fits a panel of the screen,
 * and turns placed objects to another gravity.
 */
#include "engine/turn/match_tools.h"

#include <algorithm>

#include "engine/model/directions.h"
#include "engine/ports/board_camera.h"
#include "engine/ports/match_ui_base.h"
#include "platform/object.h"

namespace engine {

double MatchTools::CalcBoardScaleToFitUI(const ScreenRect& panel, const BoardCamera& camera, int rows, int columns,
                                         platform::Vector2 cellSize, double border, const SpawnerOffsets& offsets) {
    const platform::Vector2 room = camera.ScreenToWorld(panel.topRight) - camera.ScreenToWorld(panel.bottomLeft);
    // The tighter side decides. With cells of 1, 8 columns, 9 rows, a border of 0.5 and no strips,
    // a room of 4.5 by 8 gives min(4.5 / 9, 8 / 10) = 0.5.
    return std::min(room.x / (cellSize.x * columns + 2 * border + offsets.right + offsets.left),
                    room.y / (cellSize.y * rows + 2 * border + offsets.top + offsets.bottom));
}

platform::Vector2 MatchTools::CalcBoardPositionToFitUI(const ScreenRect& panel, const BoardCamera& camera, double scale,
                                                       const SpawnerOffsets& offsets) {
    // Uneven strips move the board off the middle: left 1 and right 0 give 0.5 to the right,
    // before scaling.
    const platform::Vector2 strips{(offsets.left - offsets.right) / 2, (offsets.bottom - offsets.top) / 2};
    return camera.ScreenToWorld(panel.Middle()) + strips * scale;
}

// Starts from the present position and angle, so a second call turns the object further.
void MatchTools::SetGravity(platform::Object& object, M3Direction gravity) {
    object.SetPosition(Rotate(gravity, object.Position()));
    object.SetAngle(Rotate(gravity, object.Angle()));
}

}  // namespace engine
