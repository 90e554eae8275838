#pragma once

#include "engine/model/vocabulary.h"
#include "platform/vector2.h"

namespace platform {
class Object;
}

namespace engine {

class BoardCamera;
struct ScreenRect;

// The strips that spawners need outside the board.
struct SpawnerOffsets {
    double top = 0;
    double right = 0;
    double bottom = 0;
    double left = 0;
};

// How a board is fitted into a panel of the screen, and an object to a gravity.
struct MatchTools {
    static double CalcBoardScaleToFitUI(const ScreenRect& panel, const BoardCamera& camera, int rows, int columns,
                                        platform::Vector2 cellSize, double border, const SpawnerOffsets& offsets);
    static platform::Vector2 CalcBoardPositionToFitUI(const ScreenRect& panel, const BoardCamera& camera, double scale,
                                                      const SpawnerOffsets& offsets);
    // Turns an object that is placed for the ordinary gravity, so that it fits the given one.
    static void SetGravity(platform::Object& object, M3Direction gravity);
};

}  // namespace engine
