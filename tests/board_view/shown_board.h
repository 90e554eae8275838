#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#include <memory>
#include <string>

#include "board_view/board_components.h"
#include "board_view/visualizer/tolvar_match_visualizer.h"
#include "boardlab/lab_session.h"
#include "engine/board/board.h"
#include "engine/board_fixture.h"
#include "platform/frame_loop.h"
#include "platform/stage/camera.h"
#include "platform/stage/screen.h"
#include "platform/templates.h"
#include "views/content.h"

namespace board_view {

// The board with all its views, on a screen that nobody sees. Boards are drawn as text.
class ShownBoard : public testing::Test {
protected:
    ShownBoard() {
        stage::Screen::Open({.width = 1280, .height = 720, .hasWindow = false});
        AddBoardComponents();
        views::LoadContent();
    }
    ~ShownBoard() override {
        session.reset();
        platform::FrameLoop::Reset();
        stage::Screen::Close();
    }

    void Play(const boardlab::LabOptions& options = {}) {
        session.reset();
        platform::FrameLoop::Reset();
        platform::Object::Make("Camera").Add<stage::Camera>().SetHalfHeight(halfHeight);
        auto made = std::make_unique<TolvarMatchVisualizer>();
        visualizer = made.get();
        session = std::make_unique<boardlab::LabSession>(options, std::move(made));
    }
    void Open(const engine::Rows& rows, const engine::TestBoard::Change& change = {},
              const boardlab::LabOptions& options = {}) {
        Play(options);
        session->Open(engine::TestBoard::Level(engine::TestBoard::Tier(rows, change)));
    }

    void ExpectAllSeen() const {
        const engine::Board& board = session->Engine().board;
        for (const engine::M3Element* piece : board.EnumerateElements()) {
            const auto seen = visualizer->TryGetVisualPosition(*piece);
            ASSERT_TRUE(seen) << piece->row << ", " << piece->col;
            const platform::Vector2 place = board.WorldPosition(piece->GetPosition());
            EXPECT_NEAR(seen->x, place.x, 0.01) << piece->row << ", " << piece->col;
            EXPECT_NEAR(seen->y, place.y, 0.01) << piece->row << ", " << piece->col;
        }
    }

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
    void Film(const std::string& name, double seconds, double step) const {
        const char* folder = std::getenv("BOARD_PICTURES");
        int number = 100;
        for (double at = 0; at < seconds; at += step) {
            platform::FrameLoop::RunFor(step);
            if (folder)
                stage::Screen::TakePicture().Save(std::string(folder) + "/" + name + "_" + std::to_string(++number) +
                                                  ".png");
        }
    }

    double halfHeight = 5.4;  // of what the camera shows
    TolvarMatchVisualizer* visualizer = nullptr;
    std::unique_ptr<boardlab::LabSession> session;
};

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
