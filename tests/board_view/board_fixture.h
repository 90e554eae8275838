#pragma once

#include <gtest/gtest.h>

#include <memory>

#include "board_view/board_components.h"
#include "board_view/visualizer/tolvar_match_visualizer.h"
#include "boardlab/lab_session.h"
#include "engine/board/board.h"
#include "platform/files.h"
#include "platform/frame_loop.h"
#include "platform/log.h"
#include "platform/stage/camera.h"
#include "platform/stage/content.h"
#include "platform/stage/screen.h"
#include "platform/templates.h"
#include "views/components.h"

namespace board_view {

// The board with all its views, on a screen that nobody sees.
class BoardView : public testing::Test {
protected:
    BoardView() {
        stage::Screen::Open({.hasWindow = false});
        stage::LoadContent();
        views::AddComponents();
        AddBoardComponents();
        platform::Templates::ReadFolder(platform::Files::ContentFolder() / "templates");
        platform::Object::Make("Camera").Add<stage::Camera>().SetHalfHeight(5.4);
        auto made = std::make_unique<TolvarMatchVisualizer>();
        visualizer = made.get();
        session = std::make_unique<boardlab::LabSession>(boardlab::LabOptions{}, std::move(made));
    }
    ~BoardView() override {
        session.reset();
        platform::FrameLoop::Reset();
        stage::Screen::Close();
    }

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

    TolvarMatchVisualizer* visualizer;
    std::unique_ptr<boardlab::LabSession> session;
};

}  // namespace board_view
