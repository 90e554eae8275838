/*
 * Draws a heart half or a piece of the way between halves with one picture, and moves it by tables
 * of poses. SetViewAsHeart or SetViewAlignment decides which of the two the view is, and both pick
 * sprites by clip name through Show. Swaps, damage and connections hand a table to Play, which
 * puts the body at rest and has Sequenced turn the table into tweens. The reaction to a touch uses
 * the same builder on the scale container instead, and its sequence is kept so that it can be
 * stopped when the view goes away.
 */
#include "board_view/pieces/heart_view.h"

#include <array>

#include "platform/log.h"

namespace board_view {
namespace {

using engine::M3Direction;
using engine::M3WallLikeAlignment;
using platform::Ease;
using Pose = M3HalfHearthView::Pose;

// Fills the size of a pose whose scaling is 0. Sequenced adds no scale tween for such a pose, so
// the value has no effect.
constexpr Vector2 Stay{1, 1};

// Serves both up and down, unturned. The last pose brings place and size back to rest at 0.7,
// which takes about 0.58 at the speed of 1.2 that AnimateSwap asks for.
constexpr std::array SwapUpright{Pose{0, {0, -0.04}, 0.1, {1.05, 0.95}, 0.1},
                                 Pose{0.133, {0, 0.04}, 0.067, {0.9, 1.1}, 0.067},
                                 Pose{0.2, {0, 0.01}, 0.1, {0.83, 1.24}, 0.1, Ease::OutQuad},
                                 Pose{0.3, {0, 0.02}, 0.1, {0.9, 1.1}, 0.1, Ease::OutQuad},
                                 Pose{0.4, {0, -0.03}, 0.1, {1.05, 0.95}, 0.1},
                                 Pose{0.533, {0, 0.04}, 0.067, {0.98, 1.02}, 0.067},
                                 Pose{0.6, {0, 0}, 0.1, {1, 1}, 0.1}};
// Written for a move to the right; for the left, x is mirrored. The pose at 0.2 moves for 0.1 but
// scales for 0.2, so the stretch ends at 0.4, just as the next pose begins.
constexpr std::array SwapToTheRight{Pose{0, {0.08, -0.02}, 0.1, {0.95, 1.05}, 0.1},
                                    Pose{0.133, {-0.02, 0}, 0.067, {1.14, 0.94}, 0.067},
                                    Pose{0.2, {0, 0}, 0.1, {1.28, 0.88}, 0.2, Ease::OutQuad},
                                    Pose{0.4, {0.13, 0}, 0.1, {1.02, 0.98}, 0.1},
                                    Pose{0.533, {-0.03, 0}, 0.067, {1, 1}, 0.067},
                                    Pose{0.6, {0, 0}, 0.1, Stay, 0}};
// The body flies up to 0.9, then falls back in one long move from 0.367 to 0.834. The poses from
// 0.434 on only scale, so the wobble runs on top of that fall.
constexpr std::array DamageUpwards{
    Pose{0, {0, -0.05}, 0.1, {1.05, 0.95}, 0.1},       Pose{0.133, {0, 0.05}, 0.067, {0.9, 1.1}, 0.067},
    Pose{0.2, {0, 0.64}, 0.1, {0.83, 1.24}, 0.1},      Pose{0.3, {0, 0.9}, 0.033, {1.083, 0.98}, 0.033},
    Pose{0.333, {0, 0.64}, 0.033, {0.9, 1.07}, 0.033}, Pose{0.367, {0, 0}, 0.467, {1.1, 0.9}, 0.067, Ease::OutCubic},
    Pose{0.434, {}, 0, {0.95, 1.05}, 0.067},           Pose{0.501, {}, 0, {1.08, 0.92}, 0.067},
    Pose{0.568, {}, 0, {0.97, 1.03}, 0.067},           Pose{0.635, {}, 0, {1.02, 0.98}, 0.067},
    Pose{0.702, {}, 0, {0.99, 1.01}, 0.067},           Pose{0.769, {}, 0, {1, 1}, 0.067}};
// The same moments as in DamageUpwards, with the flight along x and the squeezing along the other
// axis.
constexpr std::array DamageToTheRight{
    Pose{0, {0.1, 0}, 0.1, {0.95, 1.05}, 0.1},        Pose{0.133, {0, 0}, 0.067, {1.14, 0.94}, 0.067},
    Pose{0.2, {0.68, 0}, 0.1, {1.175, 0.925}, 0.1},   Pose{0.3, {1, 0}, 0.033, {0.95, 1.15}, 0.033},
    Pose{0.333, {0.64, 0}, 0.033, {1.1, 0.9}, 0.033}, Pose{0.367, {0, 0}, 0.467, {0.9, 1.1}, 0.067, Ease::OutCubic},
    Pose{0.434, {}, 0, {1.05, 0.95}, 0.067},          Pose{0.501, {}, 0, {0.92, 1.08}, 0.067},
    Pose{0.568, {}, 0, {1.03, 0.97}, 0.067},          Pose{0.635, {}, 0, {0.98, 1.02}, 0.067},
    Pose{0.702, {}, 0, {1.01, 0.99}, 0.067},          Pose{0.769, {}, 0, {1, 1}, 0.067}};
constexpr std::array Touched{
    Pose{0, {0, -0.07}, 0.1, {1.03, 0.98}, 0.1}, Pose{0.133, {0, 0.01}, 0.1, {0.96, 1.04}, 0.1},
    Pose{0.233, {0, -0.04}, 0.1, {1.03, 0.97}, 0.1}, Pose{0.333, {0, 0}, 0.133, {1, 1}, 0.133}};

// A direction for which this and IsHorizontal are both false gets no motion at all from the
// callers.
bool IsVertical(M3Direction direction) { return direction == M3Direction::Up || direction == M3Direction::Down; }
bool IsHorizontal(M3Direction direction) { return direction == M3Direction::Left || direction == M3Direction::Right; }

// Poses are inserted at absolute times, so they may overlap and needn't be sorted. The factors in
// turned apply to the place but not to the size: {0.68, 0} with {-1, 1} leads to -0.68, with the
// same stretch.
platform::Sequence Sequenced(Object& moved, std::span<const Pose> poses, Vector2 turned) {
    platform::Sequence motion;
    for (const Pose& pose : poses) {
        // Without this check, a pose that only scales would also move the body to its empty place,
        // in the middle of a longer move.
        if (pose.moving > 0)
            motion.Insert(pose.at, platform::MoveTo(moved, {pose.place.x * turned.x, pose.place.y * turned.y})
                                       .Over(pose.moving)
                                       .With(pose.ease));
        if (pose.scaling > 0) motion.Insert(pose.at, platform::ScaleTo(moved, pose.size).Over(pose.scaling));
    }
    return motion;
}

// How to lay one clip along one direction of the way: turned by angle, in degrees, and flipped
// over in y where height is -1.
struct WaySegment {
    M3WallLikeAlignment alignment;
    const char* clip;
    double angle;
    double height = 1;
};

using enum M3WallLikeAlignment;
// Angles grow counter-clockwise: the piece from the centre has 0 to the right, 90 upwards and -90
// downwards. Straight pieces use the flip for the opposite direction, while corners have a second
// clip for it. An alignment absent here ends in the warning of SetViewAlignment.
constexpr WaySegment WaySegments[] = {
    {LeftToRight, "heart_line", 0},          {RightToLeft, "heart_line", 0, -1},
    {UpToDown, "heart_line", 90, -1},        {DownToUp, "heart_line", 90},
    {CenterToRight, "heart_line_start", 0},  {RightToCenter, "heart_line_start", 0, -1},
    {CenterToDown, "heart_line_start", -90}, {DownToCenter, "heart_line_start", -90, -1},
    {CenterToLeft, "heart_line_start", 180}, {LeftToCenter, "heart_line_start", 180, -1},
    {CenterToUp, "heart_line_start", 90},    {UpToCenter, "heart_line_start", 90, -1},
    {UpToRight, "heart_corner_a", 0},        {RightToUp, "heart_corner_b", 0},
    {RightToDown, "heart_corner_a", -90},    {DownToRight, "heart_corner_b", -90},
    {DownToLeft, "heart_corner_a", 180},     {LeftToDown, "heart_corner_b", 180},
    {LeftToUp, "heart_corner_a", 90},        {UpToLeft, "heart_corner_b", 90},
};

}  // namespace

// Undoes what an earlier use may have left: the turn and flip of a way piece, the offset after a
// connection, a faded or darkened picture and a lit highlight.
void M3HalfHearthView::PreshowConfig() {
    M3BaseHeartView::PreshowConfig();
    body->SetAngle(0);
    body->SetScale(1);
    body->SetPosition({});
    picture->SetColor({});
    if (highlightBody) highlightBody->SetColor({1, 1, 1, 0});
}

void M3HalfHearthView::SetSortOrder(int order) {
    M3BaseHeartView::SetSortOrder(order);
    picture->SetOrder(order);
    if (lampRenderer) lampRenderer->SetOrder(order);
    if (highlightBody) highlightBody->SetOrder(order + 1);
}

void M3HalfHearthView::AnimateIdle(bool fromStart) {
    M3BaseHeartView::AnimateIdle(fromStart);
    body->SetActive(true);
}

void M3HalfHearthView::AnimateDarklight(Color color, double duration) {
    M3BaseHeartView::AnimateDarklight(color, duration);
    AddTintTween(*picture, duration, color);
}

// A clip missing from Sprites leaves the present sprite in place. The highlight is looked up on
// its own, as "heart_left_highlight" for "heart_left".
void M3HalfHearthView::Show(const std::string& clip) {
    if (const std::string* sprite = Sprites.Find(clip)) picture->SetSprite(*sprite);
    const std::string* highlight = Sprites.Find(clip + "_highlight");
    if (highlightBody && highlight) highlightBody->SetSprite(*highlight);
}

// The head is the left half. The angle is cleared because a way piece may have turned the body.
void M3HalfHearthView::SetViewAsHeart(bool isHead) {
    body->SetAngle(0);
    Show(isHead ? "heart_left" : "heart_right");
    if (lampRenderer) lampRenderer->SetSprite(isHead ? leftLamp : rightLamp);
}

void M3HalfHearthView::SetViewAlignment(M3WallLikeAlignment alignment) {
    const auto* segment = std::ranges::find(WaySegments, alignment, &WaySegment::alignment);
    if (segment == std::end(WaySegments)) {
        platform::LogWarning("Trying to use {} alignment", static_cast<int>(alignment));
    } else {
        Show(segment->clip);
        body->SetAngle(segment->angle);
        body->SetScale(Vector2{1, segment->height});
    }
    // Hidden for a known and an unknown alignment alike, until AnimateHeartHighlight fades it in.
    if (highlightBody) highlightBody->SetColor({1, 1, 1, 0});
}

void M3HalfHearthView::AnimateHeartWayFade(double duration, bool isAppearing) {
    AddTintTween(*picture, duration, {1, 1, 1, isAppearing ? 1.0F : 0.0F}, true);
}

void M3HalfHearthView::AnimateHeartHighlight(double in, double out) {
    if (!highlightBody || !highlightBody->GetSprite()) return;
    highlightBody->SetColor({1, 1, 1, 0});
    platform::Sequence flash;
    flash.Append(platform::Fade(*highlightBody, 1).Over(in));
    if (out > 0) flash.Append(platform::Fade(*highlightBody, 0).Over(out));
    AddTween(flash);
}

// The tables assume a start from rest, so scale and position are reset first. The poses are read
// before this returns, which lets callers pass a temporary array.
void M3HalfHearthView::Play(std::span<const Pose> poses, Vector2 turned, double speed) {
    body->SetScale(1);
    body->SetPosition({});
    AddTween(Sequenced(*body, poses, turned).SetTimeScale(speed));
}

void M3HalfHearthView::AnimateSwap(M3Direction direction) {
    constexpr double Speed = 1.2;
    if (IsVertical(direction))
        Play(SwapUpright, {1, 1}, Speed);
    else if (IsHorizontal(direction))
        Play(SwapToTheRight, {direction == M3Direction::Right ? 1.0 : -1.0, 1}, Speed);
}

void M3HalfHearthView::AnimateDamage(M3Direction direction) {
    if (IsVertical(direction))
        Play(DamageUpwards, {1, direction == M3Direction::Up ? 1.0 : -1.0});
    else if (IsHorizontal(direction))
        Play(DamageToTheRight, {direction == M3Direction::Right ? 1.0 : -1.0, 1});
}

// Leaves the half 0.24 off the centre, the head to the left and the other to the right, and
// slightly narrowed. It doesn't return to rest, unlike the swap and damage motions.
void M3HalfHearthView::AnimateConnectDynamic(M3Direction direction, bool isHead) {
    const double side = isHead ? -0.24 : 0.24;
    if (IsVertical(direction)) {
        Play(std::array{Pose{0, {0, -0.04}, 0.1, {1.05, 0.95}, 0.1}, Pose{0.133, {0, 0.04}, 0.067, {0.9, 1.1}, 0.067},
                        Pose{0.2, {side, 0}, 0.3, {0.83, 1.24}, 0.1}, Pose{0.3, {}, 0, {0.9, 1.1}, 0.1},
                        Pose{0.4, {}, 0, {0.93, 1.1}, 0.1}});
    } else if (IsHorizontal(direction)) {
        const bool isRight = direction == M3Direction::Right;
        // A half that ends a little way back, against its direction, sets off there earlier.
        const double last = isRight == isHead ? 0.3 : 0.4;
        // The last move ends at 0.5 either way: a head going right starts at 0.3 and takes 0.2, a
        // head going left starts at 0.4 and takes 0.1.
        Play(std::array{Pose{0, {isRight ? 0.08 : -0.08, -0.02}, 0.1, {0.95, 1.05}, 0.1},
                        Pose{0.133, {isRight ? -0.02 : 0.04, 0}, 0.067, {1.14, 0.94}, 0.067},
                        Pose{0.2, {0, 0}, 0.1, {1.28, 0.88}, 0.2}, Pose{0.4, {}, 0, {0.94, 1.1}, 0.1},
                        Pose{last, {side, 0}, 0.5 - last, Stay, 0}});
    }
}

// For the half that waits: it ends at the same offset of 0.24 as in AnimateConnectDynamic, without
// a direction.
void M3HalfHearthView::AnimateConnectStatic(bool isHead) {
    const double side = isHead ? -1 : 1;
    Play(std::array{Pose{0, {0, -0.08}, 0.1, {1.05, 0.95}, 0.1}, Pose{0.1, {0.1 * side, 0.01}, 0.1, {1.05, 0.95}, 0.1},
                    Pose{0.2, {0.24 * side, 0}, 0.167, {0.94, 1.1}, 0.167}});
}

void M3HalfHearthView::AnimateInteractiveAction() {
    constexpr double Speed = 0.7;
    // A touch during a running reaction is ignored rather than starting it again.
    if (bounceSequence.IsPlaying() || InInteractiveAction) return;
    Object& moved = ScaleContainer();
    moved.SetPosition({});
    moved.SetScale(1);
    // Cleared on completion, and also by ResetBounceSequence, so that a sequence killed halfway
    // doesn't leave the view deaf to later touches.
    InInteractiveAction = true;
    bounceSequence = Sequenced(moved, Touched, {1, 1});
    bounceSequence.SetTimeScale(Speed).OnComplete([this] { InInteractiveAction = false; });
    bounceSequence.Play();
}

void M3HalfHearthView::ResetBounceSequence() {
    bounceSequence.Kill();
    InInteractiveAction = false;
}

void M3HalfHearthView::OnDespawned() {
    ResetBounceSequence();
    M3BaseHeartView::OnDespawned();
}

// The callback of the bounce holds this, so the sequence is stopped before the base does its part.
void M3HalfHearthView::Destroyed() {
    ResetBounceSequence();
    M3BaseHeartView::Destroyed();
}

}  // namespace board_view
