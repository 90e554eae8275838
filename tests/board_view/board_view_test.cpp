#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

#include "board_view/board_components.h"
#include "board_view/visualizer/tolvar_match_visualizer.h"
#include "boardlab/lab_session.h"
#include "engine/board/board.h"
#include "engine/board/match_strategy.h"
#include "platform/files.h"
#include "platform/frame_loop.h"
#include "platform/stage/camera.h"
#include "platform/stage/content.h"
#include "platform/stage/screen.h"
#include "platform/templates.h"
#include "views/components.h"

namespace board_view {
namespace {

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

    TolvarMatchVisualizer* visualizer;
    std::unique_ptr<boardlab::LabSession> session;
};

TEST_F(BoardView, ShowsEveryPieceWhereItStandsAfterEachMove) {
    for (const auto& level : std::filesystem::directory_iterator(platform::Files::ContentFolder() / "levels")) {
        if (level.path().extension() != ".json") continue;
        SCOPED_TRACE(level.path().stem().string());
        session->Open(level.path());
        ExpectAllSeen();
        constexpr int Moves = 3;
        for (int move = 0; move < Moves && !session->HasEnded(); ++move) {
            const auto hint = session->Engine().Rule().FindTurnToHighlight({});
            ASSERT_TRUE(hint);
            session->Tap(hint->HighlightElements.front()->GetPosition());
            session->Settle();
            ExpectAllSeen();
        }
        if (const char* folder = std::getenv("BOARD_PICTURES"))
            stage::Screen::TakePicture().Save(std::string(folder) + "/" + level.path().stem().string() + ".png");
    }
}

}  // namespace
}  // namespace board_view
