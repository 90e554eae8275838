/*
 * Moves the views of the pieces, which are kept in a map by the address of their element. A view
 * has two objects: travelling over the board changes its place, while scaling and turning change
 * its body, so both can go on together. Some methods return a tween for the caller to run, some
 * insert into the timeline of rooms, and some play a sequence beside it. A piece may have no view,
 * so each method looks it up first and then gives back something empty, calls its callback early
 * or does nothing.
 */
#include <algorithm>
#include <cmath>
#include <memory>
#include <numbers>

#include "engine/board/board.h"
#include "engine/board/view_rooms.h"
#include "engine/ports/board_camera.h"
#include "engine/ports/board_config.h"
#include "engine/ports/highlight_data.h"
#include "plain_board/plain_visualizer.h"
#include "platform/random.h"

namespace plain_board {
namespace {

// A refused swap uses half of this for each way, so it takes as long as a real one.
constexpr double SwapDuration = 0.2;
constexpr double RefusedSwapReach = 0.1;  // of the way to the neighbour
constexpr double TeleportInAddPos = -0.9;

}  // namespace

platform::Tween PlainVisualizer::CreateElementMoveTween(engine::M3Element& element, double duration,
                                                        platform::Vector2 target, int, platform::Ease ease, bool) {
    const auto found = pieces.find(&element);
    if (found == pieces.end()) return {};
    // Counted when the tween is made, not when it starts. A spiral compares this number at every
    // step and stops as soon as it differs, so that two movements don't pull at one place.
    ++found->second.moves;
    return platform::MoveTo(*found->second.place, target).Over(duration).With(ease);
}

// The engine counts a second more than the shuffle lasts before a piece is free again.
bool PlainVisualizer::StartSpiralMoveCoroutine(engine::M3Element& element, double duration, platform::Vector2 target,
                                               int) {
    const auto found = pieces.find(&element);
    if (found == pieces.end()) return false;
    const platform::Vector2 start = found->second.place->Position();
    const double turns = platform::Random::ForLooks().Real(1, 2);
    // The spiral takes the next number for itself, which also ends an earlier spiral of the same
    // piece.
    const auto spiral = [this, &element, start, target, turns, move = ++found->second.moves](double way) {
        // Looked up anew at every step, because the view may be removed during the flight.
        const PieceView* view = Find(element);
        if (!view || view->moves != move) return;
        const double angle = way * turns * 2 * std::numbers::pi;
        // The circle has no radius at either end and is widest, at 2, when way is 0.5. So the
        // piece leaves from start and lands on target, however many turns were drawn.
        const double radius = 2 * std::sin(way * std::numbers::pi);
        view->place->SetPosition(start + (target - start) * way +
                                 platform::Vector2{std::cos(angle), std::sin(angle)} * radius);
    };
    platform::Sequence flight = rooms->NewSequenceBeside();
    flight.Insert(0, platform::Change(0, 1, spiral).Over(duration + 1).With(platform::Ease::InOutSine));
    flight.Play();
    return true;
}

platform::Tween PlainVisualizer::CreateJumpBeforeDropTween(engine::M3Element& element, platform::Vector2 offset) {
    const PieceView* view = Find(element);
    if (!view) return {};
    return platform::MoveBy(*view->place, offset)
        .Over(engine::MatchDependencies::Instance().BoardConfig.Timings.JumpBeforeFallDuration);
}

platform::Tween PlainVisualizer::CreateElementSpawnAnimation(engine::M3Element& element, engine::Position from,
                                                             double duration) {
    const PieceView* view = Find(element);
    if (!view) return {};
    // The view is put at its origin as soon as the tween is made, even if the tween runs later; it
    // is shown only at the start.
    view->place->SetPosition(rooms->board.GenerateM3Position(from));
    return platform::MoveTo(*view->place, rooms->board.GenerateM3Position(element.GetPosition()))
        .Over(duration)
        .With(timings.FallStartEase)
        .OnStart([this, &element, duration] {  // it grows while it comes in
            // The earlier pointer may no longer hold when the tween starts, so the view is looked
            // up again.
            const PieceView* shown = Find(element);
            if (!shown) return;
            ShowElementView(element);
            shown->body->SetScale(0);
            platform::ScaleTo(*shown->body, 1).Over(duration).Play();
        });
}

std::function<void()> PlainVisualizer::CreateTeleportOutTween(engine::M3Element& element, double duration) {
    const PieceView* view = Find(element);
    if (!view) return nullptr;
    // Holds on to the body and not to the element: HandleTeleportedElement may have taken the
    // piece out of the map by the time this runs. Without a view the function returned is null, so
    // callers must test it before calling.
    return [body = platform::Ref(*view->body), duration] {
        if (body) platform::ScaleTo(*body, 0).Over(duration).Play();
    };
}

std::optional<engine::Arrival> PlainVisualizer::AnimateTeleportIn(engine::M3Element& element, engine::M3Cell& to,
                                                                  engine::M3Direction direction, double duration,
                                                                  double delay) {
    const PieceView* view = Find(element);
    if (!view) return std::nullopt;
    const engine::Position before = to.GetPosition() - engine::ToPosition(direction);
    const platform::Vector2 inside = engine::Rotate(direction, platform::Vector2{0, TeleportInAddPos});
    // The part of duration that 0.9 units take at an even speed, during which the piece is still
    // out of sight. If CellPitch were 1.8, that would be half the duration. The pitch has to be
    // greater than 0.9, or no time is left for the visible part.
    const double hidden = std::abs(TeleportInAddPos) / engine::CellPitch * duration;
    view->place->SetPosition(rooms->board.GenerateM3Position(before) + inside);
    const platform::Vector2 target = rooms->board.GenerateM3Position(to.GetPosition());
    rooms->Insert(delay + hidden, platform::MoveTo(*view->place, target)
                                      .Over(duration - hidden)
                                      .With(platform::Ease::Linear)
                                      .OnStart([this, &element] { ShowElementView(element); }));
    // The visible move begins at delay + hidden and takes duration - hidden, so it ends exactly
    // here.
    return engine::Arrival{delay + duration};
}

// The piece gets a new view where it comes out; the one that goes in stays until it is inside.
void PlainVisualizer::HandleTeleportedElement(engine::M3Element& element, double delay, engine::M3Cell&) {
    const auto found = pieces.find(&element);
    if (found == pieces.end()) return;
    // The reference is taken before the entry is erased, since found is not valid afterwards.
    // Erasing at once frees the element for its new view, while the old place lives on until the
    // delay has passed.
    At(delay, [place = platform::Ref(*found->second.place)] {
        if (place) place->Destroy();
    });
    pieces.erase(found);
}

void PlainVisualizer::AnimateFallEnd(engine::M3Element& element) { LastUntil(element.flowDelay); }

// Plays at once and does nothing without a view, so callers need no check of their own, but must
// wrap it in At if it is to come later.
void PlainVisualizer::Pulse(const engine::M3Element& element, double change, double duration) {
    if (const PieceView* view = Find(element))
        platform::PunchScale(*view->body, {change, change}, 2).Over(duration).Play();
}

bool PlainVisualizer::TryAnimateSelected(engine::M3Element& element, bool selected) {
    const PieceView* view = Find(element);
    if (!view) return false;
    // The larger size stays until this is called again with selected false, unlike the short pulse
    // of AnimateElementSelected.
    platform::ScaleTo(*view->body, selected ? 1.12 : 1).Over(0.1).Play();
    return true;
}

void PlainVisualizer::AnimateElementSelected(engine::M3Element& element) { Pulse(element, 0.12, 0.2); }

void PlainVisualizer::AnimateElementNoAction(engine::M3Element& element) {
    if (const PieceView* view = Find(element)) platform::PunchAngle(*view->body, 12, 6).Over(0.35).Play();
}

void PlainVisualizer::SwapElements(engine::M3Element& first, engine::M3Element& second,
                                   std::function<void()> onComplete) {
    platform::Sequence swap = rooms->NewSequenceBeside();
    // Each piece goes to its own GetPosition, so the engine must have exchanged the positions
    // before this call.
    for (engine::M3Element* element : {&first, &second})
        swap.Insert(
            0, CreateElementMoveTween(*element, SwapDuration, rooms->board.GenerateM3Position(element->GetPosition()),
                                      element->row, platform::Ease::OutQuad, true));
    swap.OnComplete(std::move(onComplete));
    swap.Play();
}

void PlainVisualizer::ShowFailedSwap(engine::M3Element& element, engine::Position direction,
                                     std::function<void()> onComplete) {
    const PieceView* view = Find(element);
    if (!view) return Now(onComplete);
    const platform::Vector2 here = rooms->board.GenerateM3Position(element.GetPosition());
    const platform::Vector2 there = rooms->board.GenerateM3Position(element.GetPosition() + direction);
    platform::Sequence nudge = rooms->NewSequenceBeside();
    // Goes a tenth of the way and back in two legs of 0.1 seconds. It is measured from the cell
    // and not from where the view happens to be.
    nudge.Append(platform::MoveTo(*view->place, here + (there - here) * RefusedSwapReach)
                     .Over(SwapDuration / 2)
                     .With(platform::Ease::OutSine)
                     .Loop(2, platform::LoopKind::ThereAndBack));
    nudge.OnComplete(std::move(onComplete));
    nudge.Play();
}

void PlainVisualizer::HighlightTurn(const engine::HighlightData& data, bool needPause) {
    constexpr double Delay = 1;
    constexpr double Duration = 0.6;
    constexpr double Pause = 2;
    // The old hint has to end first, or the new one would start from bodies that are still half
    // scaled.
    ResetTurnHighlighting();
    hint = platform::Sequence();
    for (engine::M3Element* element : data.HighlightElements)
        if (const PieceView* view = Find(*element))
            hint.Insert(Delay, platform::PunchScale(*view->body, {0.1, 0.1}, 3).Over(Duration));
    // One round is the delay of 1, the punch of 0.6 and this pause of 2, so the hint comes back
    // every 3.6 seconds.
    hint.AppendPause(Pause);
    hint.Loop(platform::Endless);
    // With needPause the hint is ready but stands still until PlayHighlight.
    if (!needPause) hint.Play();
}

void PlainVisualizer::PlayHighlight() { hint.Play(); }

void PlainVisualizer::ResetTurnHighlighting() {
    if (!hint) return;
    hint.Kill();
    // Killing the hint can leave a body at any size in between. The hint does not remember its
    // pieces, so every view goes back to 1, a selected one too.
    for (const auto& [element, view] : pieces) view.body->SetScale(1);
}

// The rocket reports the first place outside the screen, at the latest the end of its flight.
void PlainVisualizer::ActivateRocket(engine::M3Element& rocket, engine::M3Direction direction,
                                     std::function<void(platform::Vector2)> onLeft, const std::map<double, bool>&) {
    constexpr double Reach = 20;
    // The whole flight takes 20 / 8 = 2.5 seconds, on screen or off.
    constexpr double Speed = 8;
    const PieceView* view = Find(rocket);
    if (!view) return onLeft(rooms->board.WorldPosition(rocket.GetPosition()));

    // Shared, because the check at each step and the end of the flight hold separate copies of
    // left, and only one of them may report.
    auto report = std::make_shared<std::function<void(platform::Vector2)>>(std::move(onLeft));
    const auto left = [report](platform::Vector2 at) {
        // The function is taken out before it is called, so a further report finds nothing, even
        // one made from inside the call.
        if (*report) std::exchange(*report, nullptr)(at);
    };
    const auto checkEdge = [this, left, place = platform::Ref(*view->place)] {
        if (!place) return;
        const platform::Vector2 at = place->WorldPosition();
        const platform::Vector2 pixel = rooms->camera.WorldToScreen(at);
        const platform::Vector2 size = rooms->camera.ScreenSize();
        if (pixel.x < 0 || pixel.y < 0 || pixel.x > size.x || pixel.y > size.y) left(at);
    };
    const platform::Vector2 way = engine::ToVector3(direction) * Reach;
    platform::Sequence flight = rooms->NewSequenceBeside();
    flight.Append(platform::MoveTo(*view->place, view->place->Position() + way)
                      .Over(Reach / Speed)
                      .With(platform::Ease::Linear)
                      .OnStep(checkEdge));
    flight.OnComplete([this, &rocket, left] {
        // Reports before the view is removed, since the position is read from it. If the edge was
        // already reported, this does nothing.
        left(TryGetVisualPosition(rocket).value_or(platform::Vector2{}));
        TryRemoveM3ElementViewForElem(rocket);
    });
    flight.Play();
}

void PlainVisualizer::MoveIntoVacuum(engine::M3Element& element, double delay, double duration) {
    const PieceView* view = Find(element);
    if (!view) return;
    platform::Sequence flight = rooms->NewSequenceBeside();
    // Moves and shrinks the body only. The place stays where it is, and the view stays in the map
    // at size 0.
    flight.Insert(delay, platform::MoveBy(*view->body, {0, 3}).Over(duration).With(platform::Ease::InQuad));
    flight.Insert(delay, platform::ScaleTo(*view->body, 0).Over(duration).With(platform::Ease::InQuad));
    flight.Play();
}

}  // namespace plain_board
