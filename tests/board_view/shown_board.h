#pragma once

#include <gtest/gtest.h>

#include <memory>
#include <string>

#include "board_view/visualizer/tolvar_match_visualizer.h"
#include "boardlab/lab_session.h"
#include "engine/board/board.h"
#include "engine/board_fixture.h"
#include "platform/frame_loop.h"
#include "platform/templates.h"

namespace board_view {

// The board with all its views, on a screen that nobody sees. Open takes a board drawn as text.
class ShownBoard : public testing::Test {
protected:
    ShownBoard();
    ~ShownBoard() override;

    void Play(const boardlab::LabOptions& options = {});
    void Open(const engine::Rows& rows, const engine::TestBoard::Change& change = {},
              const boardlab::LabOptions& options = {});

    void ExpectAllSeen() const;

    engine::M3Element* At(int row, int column) const { return session->Engine().board.GetElementAt({row, column}); }
    engine::M3Cell* CellAt(int row, int column) const { return session->Engine().board.GetCellAt({row, column}); }

    // The first live view of a class, wherever it is on the board, also one that has yet to show itself.
    template <typename View>
    static View* Seen() {
        View* found = nullptr;
        for (platform::Object* root : platform::Object::Roots())
            if (!found && !root->Name().starts_with("Pool")) found = root->FindBelow<View>(true);
        return found;
    }

    // Pictures of what goes on, one after the other, when BOARD_PICTURES names a folder for them.
    void Film(const std::string& name, double seconds, double step) const;

    double halfHeight = 5.4;  // of what the camera shows
    TolvarMatchVisualizer* visualizer = nullptr;
    std::unique_ptr<boardlab::LabSession> session;
};

// A ShownBoard that is ready for a level.
class BoardView : public ShownBoard {
protected:
    BoardView();

    // In the folder that BOARD_PICTURES names; none without it.
    static void TakePicture(const std::string& name);
};

}  // namespace board_view
