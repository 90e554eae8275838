#pragma once

#include "shown_board.h"

namespace board_view {

// One that is ready for a level, and can say whether everything is seen where it stands.
class BoardView : public ShownBoard {
protected:
    BoardView() { Play(); }

    void ExpectAllSeen() const {
        const engine::Board& board = session->Engine().board;
        for (const engine::M3Element* piece : board.EnumerateElements()) {
            const auto seen = visualizer->TryGetVisualPosition(*piece);
            ASSERT_TRUE(seen) << piece->row << ", " << piece->col;
            const platform::Vector2 place = board.WorldPosition(piece->GetPosition());
            EXPECT_NEAR(seen->x, place.x, 0.01);
            EXPECT_NEAR(seen->y, place.y, 0.01);
        }
    }

    // In the folder that BOARD_PICTURES names; none without it.
    static void TakePicture(const std::string& name) {
        if (const char* folder = std::getenv("BOARD_PICTURES"))
            stage::Screen::TakePicture().Save(std::string(folder) + "/" + name + ".png");
    }
};

}  // namespace board_view
