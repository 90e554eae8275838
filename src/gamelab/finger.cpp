/*
 * Turns names, cells and squares into screen places and feeds pointer, right button, wheel and key
 * input there. After each input it lets the game play some frames, since the game reacts only
 * while it runs. Gestures that report a taker look it up before the first input, because the press
 * itself may change what lies there. Things that can't be found end in an exception before the
 * gesture begins, except for later squares of a drawn line.
 */
#include "gamelab/finger.h"

#include <cmath>
#include <cstdio>
#include <map>
#include <stdexcept>

#include "engine/board/board.h"
#include "engine/ports/board_camera.h"
#include "engine/turn/m3_engine_line.h"
#include "gamelab/seen_screen.h"
#include "platform/scenes.h"
#include "platform/stage/camera.h"
#include "platform/stage/keys.h"
#include "platform/stage/pointer.h"
#include "platform/stage/pointer_targets.h"
#include "platform/stage/right_button.h"
#include "tools/editor/editor_board.h"
#include "views/slider.h"

namespace gamelab {
namespace {

using stage::Pointer;
using stage::PointerTargets;
using stage::Vector2;

// number counts from 0 among the controls of that name: with two of them, 1 is the last and 2
// throws.
SeenControl Find(const std::string& name, std::size_t number = 0) {
    const std::vector<SeenControl> found = SeenScreen().Find(name);
    if (number >= found.size())
        throw std::runtime_error(found.empty() ? "there is nothing to press called " + name
                                               : "there are only " + std::to_string(found.size()) + " of " + name);
    return found[number];
}

// Where it can be reached; what is hidden is tried all the same.
Vector2 PlaceOf(const SeenControl& control) { return OnScreen(control.PressPoint().value_or(control.box.Middle())); }

Vector2 PlaceOf(engine::Position cell) {
    const engine::M3EngineLine* level = engine::M3EngineLine::SharedEngine;
    if (!level || !level->level.IsTierLoaded()) throw std::runtime_error("no level runs");
    return level->camera.WorldToScreen(level->board.WorldPosition(cell));
}

Vector2 PlaceOfSquare(const std::string& square) {
    const auto* board = platform::Scenes::Find<tools::EditorBoard>();
    if (!board || !board->IsOpen()) throw std::runtime_error("no level is being edited");
    engine::Position at;
    char side[8] = "";
    // sscanf returns how many parts it read: 2 for "2,5", 3 for "2,5,top". Fewer than 2 means that
    // row or column is missing. The 7 in the format leaves room in side for the closing zero.
    if (std::sscanf(square.c_str(), "%d,%d,%7s", &at.Row, &at.Column, side) < 2)
        throw std::runtime_error(square + " is no square, as 2,5 or 2,5,top are");
    constexpr double ToSide = 0.38;
    const std::map<std::string, Vector2> sides{
        {"", {}}, {"top", {0, ToSide}}, {"bottom", {0, -ToSide}}, {"left", {-ToSide, 0}}, {"right", {ToSide, 0}}};
    // With no side given, side is empty and finds the entry without an offset, the middle of the
    // square.
    const auto found = sides.find(side);
    if (found == sides.end()) throw std::runtime_error("a square has no side " + std::string(side));
    const auto* camera = board->GetObject().Parent()->FindBelow<stage::Camera>();
    return camera->ToScreen(board->WorldOf(at, found->second));
}

std::string TakerAt(Vector2 place) {
    const stage::PointerTarget* taker = Pointer::AreTargetsOn() ? PointerTargets::TopAt(place) : nullptr;
    return taker ? NameOf(taker->GetObject()) : "";
}

}  // namespace

std::string Finger::PressAt(Vector2 place) {
    std::string taker = TakerAt(place);
    Pointer::FeedDown(place);
    game.PlayFrames(ShortPress);
    Pointer::FeedUp(place);
    game.PlayFrames(1);
    return taker;
}

std::string Finger::Press(const std::string& name, std::size_t number, double seconds) {
    const SeenControl control = Find(name, number);
    // Worked out once, so the finger is lifted where it came down even if the control has moved
    // meanwhile.
    const Vector2 place = PlaceOf(control);
    std::string taker = TakerAt(place);
    Pointer::FeedDown(place);
    // A time of 0 means the short press, counted in frames.
    seconds > 0 ? game.Play(seconds) : game.PlayFrames(ShortPress);
    Pointer::FeedUp(place);
    game.PlayFrames(1);
    return taker;
}

std::string Finger::PressTwice(const std::string& name, std::size_t number) {
    const Vector2 place = PlaceOf(Find(name, number));
    std::string taker = TakerAt(place);
    // One frame passes after each click, so the game sees two separate clicks. Both go to the same
    // place, whatever the first one has changed there.
    for (int press = 0; press < 2; ++press) {
        Pointer::FeedClick(place);
        game.PlayFrames(1);
    }
    return taker;
}

std::string Finger::DragFrom(Vector2 start, Vector2 way, double seconds) {
    std::string taker = TakerAt(start);
    Pointer::FeedDown(start);
    constexpr double FrameTime = 1.0 / 60;
    // One step for each frame at 60 a second: 0.3 s makes 18 steps. At least one is made, so a
    // drag of 0 s still moves before it lets go.
    const int steps = std::max(1, static_cast<int>(std::lround(seconds / FrameTime)));
    for (int step = 1; step <= steps; ++step) {
        // Measured from the start each time, so rounding doesn't add up and the last step lands on
        // start + way.
        Pointer::FeedMove(start + way * (static_cast<double>(step) / steps));
        game.Play(FrameTime);
    }
    Pointer::FeedUp(start + way);
    game.PlayFrames(1);
    return taker;
}

std::string Finger::Drag(const std::string& name, Vector2 way, double seconds) {
    return DragFrom(PlaceOf(Find(name)), way, seconds);
}

std::string Finger::PressRight(const std::string& name, std::size_t number) {
    const Vector2 place = PlaceOf(Find(name, number));
    std::string taker = TakerAt(place);
    // The pointer is brought there first, as the right button is fed apart from it.
    Pointer::FeedMove(place);
    stage::RightButton::FeedDown(place);
    game.PlayFrames(ShortPress);
    stage::RightButton::FeedUp(place);
    game.PlayFrames(1);
    return taker;
}

// Holds the button down along the whole line of squares. The list must not be empty, since its
// first square is where the button goes down.
void Finger::Draw(const std::vector<std::string>& squares, bool isRight) {
    Vector2 place = PlaceOfSquare(squares.front());
    Pointer::FeedMove(place);
    game.PlayFrames(1);
    isRight ? stage::RightButton::FeedDown(place) : Pointer::FeedDown(place);
    game.PlayFrames(1);
    constexpr int FramesASquare = 6;
    for (const std::string& square : squares) {
        const Vector2 start = place, way = PlaceOfSquare(square) - start;
        // Six small moves lead to each square, so those crossed on the way are touched too. The
        // first square is where the pointer already stands; its way is zero and takes no frames.
        for (int frame = 1; frame <= FramesASquare && way != Vector2(); ++frame) {
            place = start + way * (static_cast<double>(frame) / FramesASquare);
            Pointer::FeedMove(place);
            game.PlayFrames(1);
        }
    }
    isRight ? stage::RightButton::FeedUp(place) : Pointer::FeedUp(place);
    game.PlayFrames(2);
}

void Finger::TurnWheel(const std::string& square, int notches, const std::string& key) {
    Pointer::FeedMove(PlaceOfSquare(square));
    if (!key.empty()) stage::Keys::FeedDown(key);
    game.PlayFrames(1);
    // The sign gives the direction and the size the count: -3 feeds three notches of -1, and 0
    // feeds none. The key stays down throughout.
    for (int notch = 0; notch < std::abs(notches); ++notch) {
        Pointer::FeedWheel(notches > 0 ? 1 : -1);
        game.Play(0.1);
    }
    if (!key.empty()) stage::Keys::FeedUp(key);
    game.PlayFrames(1);
}

std::string Finger::Tap(engine::Position cell) { return PressAt(PlaceOf(cell)); }

std::string Finger::Swap(engine::Position from, engine::Position to) {
    // A drag from the middle of one cell to the middle of the other.
    return DragFrom(PlaceOf(from), PlaceOf(to) - PlaceOf(from), 0.3);
}

std::string Finger::Slide(const std::string& name, double value) {
    const SeenControl control = Find(name);
    if (!control.value) throw std::runtime_error(name + " is no slider");
    const stage::Object& slider = control.target->GetObject();
    const stage::Box bar = slider.Find<views::Rect>()->Inside();
    const stage::Object* knob = slider.Child("Knob");  // stays inside the bar
    const double width = knob ? knob->Find<views::Rect>()->Size().x : 0;
    const auto place = [&](double part) {
        // The knob's middle travels only between half its width from either end. In a bar 200 wide
        // with a knob of 20, the value 0.5 lies 10 + 180 * 0.5 = 100 from the left. Without a knob
        // the whole bar counts.
        return slider.ToWorld(Vector2{bar.left + width / 2 + (bar.Width() - width) * part, bar.Middle().y});
    };
    constexpr double Beyond = 0.01;  // a finger goes over the end
    // At the ends the goal is pushed a little outwards, so 1 becomes 1.01 and 0 becomes -0.01;
    // values between are aimed at exactly.
    const double goal = value >= 1 ? value + Beyond : value <= 0 ? value - Beyond : value;
    return DragFrom(place(*control.value), place(goal) - place(*control.value), 0.3);
}

}  // namespace gamelab
