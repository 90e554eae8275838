#pragma once

#include "shown_board.h"

namespace board_view {

// One that is ready for a level.
class BoardView : public ShownBoard {
protected:
    BoardView() { Play(); }

    // In the folder that BOARD_PICTURES names; none without it.
    static void TakePicture(const std::string& name) {
        if (const char* folder = std::getenv("BOARD_PICTURES"))
            stage::Screen::TakePicture().Save(std::string(folder) + "/" + name + ".png");
    }
};

}  // namespace board_view
