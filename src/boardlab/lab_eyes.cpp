#include "boardlab/lab_eyes.h"

#include <algorithm>
#include <stdexcept>

#include "board_view/board_components.h"
#include "board_view/match3_pool.h"
#include "board_view/visualizer/tolvar_match_visualizer.h"
#include "boardlab/lab_words.h"
#include "platform/asked_names.h"
#include "platform/frame_loop.h"
#include "platform/stage/camera.h"
#include "platform/stage/screen.h"
#include "views/content.h"

namespace boardlab {
using board_watch::Json;

LabLook::LabLook(char look, platform::Vector2 screen) {
    stage::Screen::Resize(static_cast<int>(screen.x), static_cast<int>(screen.y));
    board_view::AddBoardComponents();
    views::LoadContent();
    board_view::SetLook(look);
}

LabLook::~LabLook() {
    platform::FrameLoop::Reset();
    stage::Screen::Close();
}

std::unique_ptr<engine::MatchVisualizerBase> LabLook::Presentation() {
    return std::make_unique<board_view::TolvarMatchVisualizer>();
}

LabEyes::LabEyes(LabSession& watched) : session(watched), before(session.Host().onlookers) {
    plain_game::Onlookers& onlookers = session.Host().onlookers;
    onlookers.onSoundAsked = [this](std::string_view clip, const engine::BoardSound& how) {
        diary.SoundAsked(clip, how);
    };
    onlookers.onCall = [this](std::string_view operation) {
        if (operation == "Vibrate") diary.Vibrated();
        before.onCall(operation);
    };
    onTurn = session.TurnBegan.Subscribe([this] { diary.TurnBegan(); });
}

LabEyes::~LabEyes() { session.Host().onlookers = before; }

void LabEyes::AddTo(LabCommands& commands) {
    commands.Add("views", [this](std::istream&) { return Views(); });
    commands.Add("seen", [this](std::istream&) { return Seen(); });
    commands.Add("watch", [this](std::istream& words) {
        const double seconds = Next<double>(words, "the time");
        return Watch(seconds, Next<double>(words, "the step"));
    });
    commands.Add("pool", [](std::istream&) { return Pool(); });
    commands.Add("picture", [this](std::istream& words) {
        TakePicture(Next<std::string>(words, "the file"));
        return Json{{"ok", true}};
    });
}

Json LabEyes::Views() const { return board_watch::LiveViews(session.Engine().board); }

Json LabEyes::Watch(double seconds, double step) {
    if (!(step > 0)) throw std::runtime_error("a step takes some time");
    Json moments = Json::array();
    constexpr double Rest = 1e-9;
    for (double left = seconds; left > Rest; left -= step) {
        session.Wait(std::min(step, left));
        moments.push_back(Views());
    }
    return moments;
}

Json LabEyes::Pool() {
    const platform::Pool& pool = board_view::Match3Pool();
    return {{"instances", pool.CountInstances()}, {"out", pool.HandedOut().size()}};
}

void LabEyes::TakePicture(const std::filesystem::path& file) const {
    const platform::Vector2 size = stage::Screen::Size();
    if (!stage::Screen::IsOpen())
        stage::Screen::Open(
            {.width = static_cast<int>(size.x), .height = static_cast<int>(size.y), .hasWindow = false});
    platform::Object& outlook = platform::Object::Make("Outlook");
    outlook.Add<stage::Camera>().SetHalfHeight(session.Host().camera.HalfHeight());
    outlook.Add<stage::SpriteView>("garden"_picture).SetLayer("Back");
    stage::Screen::TakePicture().Save(file);
    outlook.Destroy();
}

}  // namespace boardlab
