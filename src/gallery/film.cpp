/*
 * Drives windows, gallery pages, board views and levels through the frame loop and writes down the
 * screen in words at regular moments. The Reel listens to the end of frames, so the other
 * functions only name a scene with Begin, set something up and let frames run; the writing happens
 * inside those runs. All parts share one Reel and so one file.
 */
#include "gallery/film.h"

#include <fmt/core.h>

#include <algorithm>
#include <fstream>
#include <string>

#include "board_view/board_components.h"
#include "board_view/config/m3_elements_config.h"
#include "board_view/visualizer/tolvar_match_visualizer.h"
#include "boardlab/auto_play.h"
#include "boardlab/lab_session.h"
#include "gallery/board/board_poses.h"
#include "gallery/exhibits/window_exhibits.h"
#include "gallery/gallery.h"
#include "platform/files.h"
#include "platform/frame_loop.h"
#include "platform/random.h"
#include "platform/stage/camera.h"
#include "platform/stage/frame_in_words.h"

namespace gallery {
namespace {

// Look counts 60 frames to a second, so 12 frames are 0.2 s.
constexpr int Pace = 12;  // frames from one moment to the next

class Reel {
public:
    explicit Reel(const std::filesystem::path& file) : out(file) {}

    // What is drawn from now on belongs to this scene, until the next one begins.
    void Begin(std::string scene) {
        title = std::move(scene);
        frame = 0;
        // A fresh seed for each scene keeps its chance apart from how many random numbers earlier
        // scenes drew.
        platform::Random::Seed(1);
    }

private:
    void Look() {
        // Counting before the test makes frame 12 the first to be written, at 0.2 s.
        if (++frame % Pace != 0) return;
        out << fmt::format("# {}: {:.1f} s\n", title, frame / 60.0) << stage::FrameInWords();
    }

    std::ofstream out;
    std::string title;
    int frame = 0;
    // Declared last and so destroyed first: the callback uses the three members above, which must
    // still exist while it can run.
    platform::Subscription onFrame = platform::FrameLoop::At(platform::FramePhase::End).Subscribe([this] { Look(); });
};

void FilmWindows(Reel& reel) {
    OpenRoom();
    for (const WindowExhibit& exhibit : WindowExhibits()) {
        reel.Begin(exhibit.name);
        exhibit.open();
        platform::FrameLoop::RunFor(1.4);
        exhibit.close();
        // This second still belongs to the same scene, so the film also holds what closing looks
        // like.
        platform::FrameLoop::RunFor(1);
    }
}

void FilmPages(Reel& reel) {
    for (const int page : {1, 2, 4}) {
        reel.Begin(fmt::format("Page {}", page));
        Hang(page);
        platform::FrameLoop::RunFor(2);
        platform::FrameLoop::Reset();
    }
}

// Each view of the board with all it can be asked for, side by side.
void FilmViews(Reel& reel, char look) {
    board_view::SetLook(look);
    platform::Object::Make("Camera").Add<stage::Camera>().SetHalfHeight(5.4);
    const board_view::TolvarMatchVisualizer visualizer;  // takes away what is over
    for (const BoardView& view : AllBoardViews()) {
        reel.Begin(fmt::format("Look {}, {}", look, view.name));
        std::vector<BoardPose> poses = view.looks;
        // The first deed is taken even without a caption, the others only with one.
        for (const BoardPose& deed : view.deeds)
            if (&deed == &view.deeds.front() || !deed.caption.empty()) poses.push_back(deed);
        platform::Object& row = platform::Object::Make("row");
        for (std::size_t i = 0; i < poses.size(); ++i) {
            if (platform::Object* posing = MakeBoardView(view.name, row)) {
                // Ten to a row, two units apart: the pose with i = 13 stands in column 3 of row 1,
                // at (-3, -2).
                posing->SetPosition({static_cast<double>(i % 10) * 2 - 9, static_cast<double>(i / 10) * 2 - 4});
                poses[i].strike(*posing);
            }
        }
        platform::FrameLoop::RunFor(std::max(view.round, 0.6));
        row.Destroy();
        platform::FrameLoop::RunFor(0.1);
    }
    platform::FrameLoop::Reset();
}

void FilmLevels(Reel& reel, char look) {
    for (const int level : {3, 8, 13, 18, 22, 26, 30, 34, 38, 42}) {
        platform::Object::Make("Camera").Add<stage::Camera>().SetHalfHeight(5.4);
        reel.Begin(fmt::format("Look {}, level {}", look, level));
        {
            // The inner block ends the session before the frame loop is reset.
            boardlab::LabOptions options;
            options.seed = 5;
            boardlab::LabSession session(options, std::make_unique<board_view::TolvarMatchVisualizer>());
            session.Open(platform::Files::ContentFolder() / fmt::format("levels/garden_{}.json", level));
            boardlab::PlayAlone(session);
        }
        platform::FrameLoop::Reset();
    }
}

}  // namespace

void Film(const std::filesystem::path& file) {
    Reel reel(file);
    FilmWindows(reel);
    platform::FrameLoop::Reset();
    FilmPages(reel);
    board_view::AddBoardComponents();
    for (const char look : {'A', 'B'}) {
        FilmViews(reel, look);
        FilmLevels(reel, look);
    }
}

}  // namespace gallery
