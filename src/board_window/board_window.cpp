/*
 * Runs the game in a window: opens the stage, plays one level after another and turns what the
 * host reports into flights, scores and sounds. An OpenStage must be alive before a BoardWindow is
 * made, because the window asks for the screen's size and builds stage objects at once. Pointer
 * events go to host.input. Play opens a level, runs the screen until it quits, then reads the
 * choice that the hud's callback stored just before quitting.
 */
#include "board_window/board_window.h"

#include <fmt/core.h>

#include <algorithm>

#include "board_view/board_components.h"
#include "board_view/visualizer/tolvar_match_visualizer.h"
#include "board_window/goal_picture.h"
#include "platform/asked_names.h"
#include "platform/component_types.h"
#include "platform/frame_loop.h"
#include "platform/log.h"
#include "platform/stage/canvas.h"
#include "platform/stage/pointer_target.h"
#include "platform/stage/sounds.h"
#include "platform/templates.h"
#include "views/content.h"

namespace board_window {
namespace {

plain_game::GameOptions OnThisScreen(plain_game::GameOptions options) {
    options.screen = stage::Screen::Size();
    return options;
}

engine::InputType ToInputType(stage::PointerPhase phase) {
    switch (phase) {
        case stage::PointerPhase::Down:
            return engine::InputType::TouchStart;
        case stage::PointerPhase::Drag:
            return engine::InputType::TouchMove;
        case stage::PointerPhase::Up:
            return engine::InputType::TouchEnd;
        case stage::PointerPhase::Click:
            return engine::InputType::Click;
    }
    return engine::InputType::Click;
}

}  // namespace

void AddViews() {
    platform::ComponentTypes::Add<BoardHud, BoardGoal>();
    board_view::AddBoardComponents();
}

OpenStage::OpenStage(const stage::ScreenOptions& options) {
    stage::Screen::Open(options);
    if (options.hasWindow) stage::Sounds::OpenDevice();
    AddViews();
    views::LoadContent();
}

// Undoes the constructor from the end: the screen was opened first, so it is closed last, after
// the frame loop and the sound device.
OpenStage::~OpenStage() {
    platform::FrameLoop::Reset();
    stage::Sounds::CloseDevice();
    stage::Screen::Close();
}

// game takes host by reference, so host has to stay declared before it in the class.
BoardWindow::BoardWindow(const plain_game::GameOptions& options)
    : host(OnThisScreen(options)), game(host, std::make_unique<board_view::TolvarMatchVisualizer>()) {
    MakeStage();
    host.onlookers.onFlight = [this](const engine::M3FlyingUIObject& object) { ShowFlight(object); };
    host.onlookers.onSound = [](std::string_view clip, const engine::BoardSound& how) {
        // The clip's name is copied, because the view it came in may be gone by the time a delayed
        // sound plays.
        const auto play = [name = std::string(clip), volume = how.volume] {
            stage::Sounds::Play(name, {.volume = volume});
        };
        if (how.delay > 0)
            platform::After(how.delay, play);
        else
            play();
    };
    host.onlookers.onScore = [this](platform::Vector2 place, int score, double delay) {
        ShowScore(place, score, delay);
    };
}

void BoardWindow::MakeStage() {
    camera = &platform::Object::Make("Camera").Add<stage::Camera>();
    camera->SetHalfHeight(host.camera.HalfHeight());
    garden = &platform::Object::Make("Garden");
    garden->Add<stage::SpriteView>("garden"_picture).SetLayer("Back");
    panels = &platform::Object::Make("Panels");
    panels->Add<stage::Canvas>();
    flights = &platform::Object::Make("Flights");
    flights->Add<stage::Canvas>().SetOrder(10);

    platform::Object& panel = platform::Object::Make("Board Panel");
    auto& target = panel.Add<stage::PointerTarget>();
    constexpr double Everywhere = 100;
    target.SetBox({-Everywhere, -Everywhere, Everywhere, Everywhere});
    target.SetTakesDrags(true);
    onPointer = target.Happened.Subscribe(
        [this](const stage::PointerEvent& event) { host.input.Send(ToInputType(event.phase), event.position); });
    onResized = stage::Screen::Resized().Subscribe([this] { Fit(); });
    Fit();
}

void BoardWindow::Fit() {
    host.camera.size = stage::Screen::Size();
    if (const stage::Sprite* picture = garden->Find<stage::SpriteView>()->GetSprite()) {
        const stage::Box view = camera->View();
        // The larger ratio makes the picture cover the whole view: for a view of 20 by 10 and a
        // picture of 10 by 8 the ratios are 2 and 1.25, so it grows to 20 by 16 and overhangs in
        // height.
        garden->SetScale(std::max(view.Width() / picture->Size().x, view.Height() / picture->Size().y));
    }
    // Raised last, so that listeners find the new size in host.camera.
    host.ui.OnSizeChanged.Raise();
}

void BoardWindow::Open(const std::filesystem::path& level) {
    if (hud) hud->GetObject().Destroy();
    // A level that can't be opened is logged, and the hud is made all the same.
    try {
        game.Open(level);
    } catch (const std::exception& error) {
        platform::LogError("The level can't be opened: {}", error.what());
    }
    // A choice left from the level before would make Play go on after the window is closed.
    choice.reset();
    // Music carries on from level to level; it is started only when none is playing.
    if (stage::Sounds::Music().empty()) stage::Sounds::PlayMusic("gameplay"_sound, true, {.delayIn = 1, .in = 2});
    hud = platform::Templates::Make<BoardHud>("Board Hud"_template, panels);
    hud->Show(game, [this](BoardHud::Choice chosen) {
        choice = chosen;
        stage::Screen::Quit();
    });
}

// levels must not be empty, since its size is a divisor. Next moves on, another choice plays the
// same level again, and no choice ends the loop. With three levels the third Next makes at 3, and
// 3 % 3 leads back to the first.
void BoardWindow::Play(const std::vector<std::filesystem::path>& levels) {
    std::size_t at = 0;
    do {
        Open(levels[at % levels.size()]);
        stage::Screen::Run();
        if (choice == BoardHud::Choice::Next) ++at;
    } while (choice);
}

// What counts for a goal flies to its number.
void BoardWindow::ShowFlight(const engine::M3FlyingUIObject& object) {
    if (object.isHidden || object.isFinished || !hud) return;
    constexpr double Duration = 0.7;
    std::string sprite;
    if (object.kind == engine::FlyingObjectKind::Coin)
        sprite = "coin"_picture;
    else if (object.task)
        sprite = GoalPicture(object.taskKind, object.task->color);
    if (sprite.empty()) return;
    platform::Object& flyer = platform::Object::Make("Flight", flights);
    flyer.SetWorldPosition(camera->ToScreen(object.pos));
    flyer.Add<stage::SpriteView>(sprite);
    platform::JumpInWorld(flyer, hud->GoalPlace(object.taskKind), 120)
        .Over(Duration)
        .With(platform::Ease::InQuad)
        .Play();
    // Takes as long as the jump, so the flyer is destroyed as it arrives. The Ref tells whether it
    // still exists by then.
    platform::ScaleTo(flyer, 0.6)
        .Over(Duration)
        .OnComplete([ref = platform::Ref(flyer)] {
            if (ref) ref->Destroy();
        })
        .Play();
}

void BoardWindow::ShowScore(platform::Vector2 place, int score, double delay) {
    platform::After(delay, [this, place, score] {
        platform::Object& label = platform::Object::Make("Score", flights);
        label.SetWorldPosition(camera->ToScreen(place));
        auto& text = label.Add<stage::TextView>(
            fmt::format("{}", score), stage::TextStyle{.size = 38, .edge = 4, .edgeColor = {0.35F, 0.16F, 0.3F, 1}});
        platform::MoveBy(label, {0, 60}).Over(0.8).Play();
        // The fade waits 0.5 and lasts 0.3, so it ends together with the rise of 0.8.
        platform::Fade(text, 0)
            .Over(0.3)
            .StartAfter(0.5)
            .OnComplete([ref = platform::Ref(label)] {
                if (ref) ref->Destroy();
            })
            .Play();
    });
}

}  // namespace board_window
