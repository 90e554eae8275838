/*
 * Sets up and takes down a board on a screen of 1280 by 720 without a window. Play makes a camera,
 * a visualizer and a session, and Open calls it before loading a level, so one test can open many
 * boards in turn. Film moves time forward and saves pictures if a folder is given.
 */
#include "shown_board.h"

#include <cstdlib>

#include "board_view/board_components.h"
#include "platform/stage/camera.h"
#include "platform/stage/screen.h"
#include "views/content.h"

namespace board_view {
namespace {

void Save(const std::string& name) {
    if (const char* folder = std::getenv("BOARD_PICTURES"))
        stage::Screen::TakePicture().Save(std::string(folder) + "/" + name + ".png");
}

}  // namespace

ShownBoard::ShownBoard() {
    stage::Screen::Open({.width = 1280, .height = 720, .hasWindow = false});
    // A static local is set up once in a process, so the components and the content are loaded for
    // the first test only, after its screen is open.
    static const bool isLoaded = (AddBoardComponents(), views::LoadContent(), true);
    static_cast<void>(isLoaded);
}

ShownBoard::~ShownBoard() {
    // The session owns the visualizer, so it goes while the frame loop and the screen still exist.
    session.reset();
    platform::FrameLoop::Reset();
    stage::Screen::Close();
}

void ShownBoard::Play(const boardlab::LabOptions& options) {
    session.reset();
    platform::FrameLoop::Reset();
    platform::Object::Make("Camera").Add<stage::Camera>().SetHalfHeight(halfHeight);
    auto made = std::make_unique<TolvarMatchVisualizer>();
    // Ownership moves into the session below, so this pointer is good only until the session is
    // reset.
    visualizer = made.get();
    session = std::make_unique<boardlab::LabSession>(options, std::move(made));
}

void ShownBoard::Open(const engine::Rows& rows, const engine::TestBoard::Change& change,
                      const boardlab::LabOptions& options) {
    Play(options);
    session->Open(engine::TestBoard::Level(engine::TestBoard::Tier(rows, change)));
}

void ShownBoard::ExpectAllSeen() const {
    const engine::Board& board = session->Engine().board;
    for (const engine::M3Element* piece : board.EnumerateElements()) {
        const auto seen = visualizer->TryGetVisualPosition(*piece);
        ASSERT_TRUE(seen) << piece->row << ", " << piece->col;
        const platform::Vector2 place = board.WorldPosition(piece->GetPosition());
        EXPECT_NEAR(seen->x, place.x, 0.01) << piece->row << ", " << piece->col;
        EXPECT_NEAR(seen->y, place.y, 0.01) << piece->row << ", " << piece->col;
    }
}

void ShownBoard::Film(const std::string& name, double seconds, double step) const {
    int number = 100;
    for (double at = 0; at < seconds; at += step) {
        // Time passes even when no picture is saved, so a test runs the same with and without
        // BOARD_PICTURES.
        platform::FrameLoop::RunFor(step);
        Save(name + "_" + std::to_string(++number));
    }
}

BoardView::BoardView() { Play(); }

void BoardView::TakePicture(const std::string& name) { Save(name); }

}  // namespace board_view
