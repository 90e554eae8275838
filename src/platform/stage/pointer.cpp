/*
 * Turns raw input into events for targets. Fed downs, moves, ups and wheel turns wait in a queue
 * until the frame's input phase, when Dispatch plays them in order against a map with one press
 * per pointer number. A press remembers its target, so later events go there and not to whatever
 * lies under the pointer by then, unless a beginning drag passes it on. Positions and held presses
 * outlast the frame; the flags and the wheel's sum don't.
 */
#include "platform/stage/pointer.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <utility>

#include "platform/frame_loop.h"
#include "platform/stage/pointer_target.h"
#include "platform/stage/pointer_targets.h"
#include "platform/stage/screen.h"

namespace stage {
namespace {

using platform::FrameLoop;
using platform::FramePhase;

using platform::Ref;

struct Raw {
    enum Kind { Down, Move, Up, Wheel } kind;
    int pointer;
    Vector2 position;
};

struct Press {
    bool isDown = false;
    bool isDrag = false;
    Vector2 start;
    Vector2 position;
    Ref<PointerTarget> target;
};

std::vector<Raw> waiting;
std::map<int, Press> presses;
bool wentDown = false;
bool wentUp = false;
double wheel = 0;
bool areTargetsOn = true;
std::optional<double> dragThreshold;

// Nothing reads the press after Happened is raised, since a handler may change it; the target is
// kept in a local and tested again before Clicked.
void Tell(const Press& press, PointerPhase phase, int pointer, Vector2 moved = {}) {
    Ref<PointerTarget> target = press.target;
    if (!target) return;
    target->Happened.Raise({phase, pointer, press.position, press.start, moved});
    if (phase == PointerPhase::Click && target) target->Clicked.Raise();
}

// Begins with the pressed object itself and climbs through its parents; targets that are off are
// passed over.
template <typename Test>
PointerTarget* FirstFrom(const PointerTarget& pressed, const Test& isWanted) {
    for (auto* object = &pressed.GetObject(); object; object = object->Parent())
        if (auto* target = object->Find<PointerTarget>(); target && target->IsOn() && isWanted(*target)) return target;
    return nullptr;
}

PointerTarget* PressTaker(PointerTarget* top) {
    PointerTarget* above = top ? FirstFrom(*top, [](auto& target) { return target.TakesPresses(); }) : nullptr;
    return above ? above : top;
}

void Down(int pointer, Vector2 position) {
    wentDown = true;
    PointerTarget* taker = areTargetsOn ? PressTaker(PointerTargets::TopAt(position)) : nullptr;
    presses[pointer] = {true, false, position, position, taker};
    PointerTargets::Pressed().Raise(taker);
    // Looked up anew, because handlers of Pressed have run since the press was stored.
    Tell(presses[pointer], PointerPhase::Down, pointer);
}

PointerTarget* DragTaker(const PointerTarget& pressed, Vector2 moved) {
    // A move of (12, -5) is Sideways; one of (8, 8) counts as UpAndDown.
    const DragWay way = std::abs(moved.x) > std::abs(moved.y) ? DragWay::Sideways : DragWay::UpAndDown;
    PointerTarget* fitting = FirstFrom(pressed, [way](auto& target) {
        return target.TakesDrags() && (target.GetDragWay() == way || target.GetDragWay() == DragWay::Any);
    });
    return fitting ? fitting : FirstFrom(pressed, [](auto& target) { return target.TakesDrags(); });
}

// The drag may begin on a button and go to the list that it stands in; the button is let go then.
void BeginDrag(Press& press, int pointer, Vector2 moved) {
    press.isDrag = true;
    if (!press.target) return;
    PointerTarget* taker = DragTaker(*press.target, moved);
    // With no taker the press stays where it is and can still end in a click.
    if (!taker || taker == press.target.Get()) return;
    // The old target must hear Up before the press changes hands, as Tell goes by press.target.
    Tell(press, PointerPhase::Up, pointer);
    press.target = taker;
    Tell(press, PointerPhase::Down, pointer);
}

void Move(int pointer, Vector2 position) {
    // Makes an entry for a pointer that was never down, so Position also follows a hovering mouse.
    Press& press = presses[pointer];
    Vector2 moved = position - press.position;
    press.position = position;
    if (!press.isDown || moved == Vector2{}) return;
    if (!press.isDrag) {
        if ((position - press.start).Length() <= Pointer::DragThreshold()) return;
        // The first Drag counts from the start, so the way within the threshold isn't lost: with a
        // threshold of 10, going from 100 to 106 tells nothing, going on to 113 gives 13, and then
        // 115 gives 2.
        moved = position - press.start;
        BeginDrag(press, pointer, moved);
    }
    if (press.target && press.target->TakesDrags()) Tell(press, PointerPhase::Drag, pointer, moved);
}

void Up(int pointer, Vector2 position) {
    // The last stretch may itself begin a drag, which then rules out a click on a target that
    // takes drags.
    Move(pointer, position);
    Press& press = presses[pointer];
    if (!press.isDown) return;
    wentUp = true;
    press.isDown = false;
    // Copied and cleared first, so the press is already over for handlers that ask or call LetGo.
    Press ended = press;
    press.target = nullptr;
    // Settled before Up is told, whose handlers may switch the target off or move it. A drag over
    // a target that takes none still clicks.
    bool isClick = ended.target && ended.target->IsOn() && !(ended.isDrag && ended.target->TakesDrags()) &&
                   areTargetsOn && ended.target->GetObject().IsActive() &&
                   PointerTargets::IsOver(*ended.target, position) &&
                   PressTaker(ended.target.Get()) == ended.target.Get();  // its window may have begun to close
    Tell(ended, PointerPhase::Up, pointer);
    if (isClick) Tell(ended, PointerPhase::Click, pointer);
}

// Nobody tells of a mouse button that is let go while the window is away.
const platform::Subscription onPaused = Screen::Paused().Subscribe(Pointer::LetGo);
const platform::Subscription onInput = FrameLoop::At(FramePhase::Input).Subscribe(Pointer::Dispatch);
const platform::Subscription onStep = FrameLoop::At(FramePhase::StepDone).Subscribe(Pointer::ForgetPresses);

}  // namespace

bool Pointer::WentDown() { return wentDown; }
bool Pointer::WentUp() { return wentUp; }
bool Pointer::IsDown(int pointer) { return presses.contains(pointer) && presses[pointer].isDown; }
int Pointer::DownCount() {
    return static_cast<int>(
        std::count_if(presses.begin(), presses.end(), [](const auto& entry) { return entry.second.isDown; }));
}
Vector2 Pointer::Position(int pointer) { return presses.contains(pointer) ? presses[pointer].position : Vector2{}; }
double Pointer::Wheel() { return wheel; }
// 10 pixels at 160 dots per inch, so 6 at 96 and 20 at 320.
double Pointer::DragThreshold() { return dragThreshold.value_or(10 * Screen::DotsPerInch() / 160); }
void Pointer::SetDragThreshold(std::optional<double> pixels) { dragThreshold = pixels; }

void Pointer::FeedDown(Vector2 position, int pointer) { waiting.push_back({Raw::Down, pointer, position}); }
void Pointer::FeedMove(Vector2 position, int pointer) { waiting.push_back({Raw::Move, pointer, position}); }
void Pointer::FeedUp(Vector2 position, int pointer) { waiting.push_back({Raw::Up, pointer, position}); }
void Pointer::FeedWheel(double lines) { waiting.push_back({Raw::Wheel, 0, {0, lines}}); }
void Pointer::FeedClick(Vector2 position, int pointer) {
    FeedDown(position, pointer);
    FeedUp(position, pointer);
}

void Pointer::SetTargetsOn(bool on) { areTargetsOn = on; }
bool Pointer::AreTargetsOn() { return areTargetsOn; }

// A later Up for the same pointer finds isDown false and only updates the position.
void Pointer::LetGo() {
    for (auto& [pointer, press] : presses) {
        if (!std::exchange(press.isDown, false)) continue;
        const Press ended = press;
        press.target = nullptr;
        Tell(ended, PointerPhase::Up, pointer);
    }
}

void Pointer::Dispatch() {
    ForgetPresses();
    // The queue is emptied before the loop, so what a handler feeds waits for the next Dispatch.
    for (const Raw& raw : std::exchange(waiting, {})) {
        switch (raw.kind) {
            case Raw::Down:
                Down(raw.pointer, raw.position);
                break;
            case Raw::Move:
                Move(raw.pointer, raw.position);
                break;
            case Raw::Up:
                Up(raw.pointer, raw.position);
                break;
            case Raw::Wheel:
                wheel += raw.position.y;
                break;
        }
    }
}

void Pointer::ForgetPresses() {
    wentDown = wentUp = false;
    wheel = 0;
}

// Unlike LetGo, this drops held presses without telling their targets.
void Pointer::Reset() {
    ForgetPresses();
    waiting.clear();
    presses.clear();
    areTargetsOn = true;
    dragThreshold.reset();
}

}  // namespace stage
