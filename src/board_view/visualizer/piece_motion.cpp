/*
 * Moves the views of pieces as they enter, fall, slide, land, jump, pass through portals or circle
 * towards a target. Some methods return a tween or a function for the caller to run, others
 * schedule the motion themselves at a given delay. Facts about the piece are mostly read when the
 * motion is planned, while the view is kept as a handle and tested again when a delayed step runs,
 * as it may be gone by then. A view that crosses the edge of a square is put under a masked
 * entrance for that time. For portals, CreateTeleportOutTween must come before
 * HandleTeleportedElement, which takes the leaving view out of the register.
 */
#include "board_view/visualizer/piece_motion.h"

#include <algorithm>
#include <cmath>

#include "platform/asked_names.h"
#include "platform/clock.h"
#include "platform/log.h"
#include "platform/random.h"
#include "platform/stage/mask.h"

namespace board_view {
namespace {

constexpr int RowsInFront = 5;
constexpr int SlidesThatMakeABigBounce = 4;
constexpr double GrowthStep = 1.0 / 60;  // the spiral grows by the clock, not by the frame

// Pieces that bounce like a box when they land, where others bounce like a marble.
bool IsLikeABlocker(const M3Element& element) {
    switch (element.kind) {
        case M3ElementKind::Box:
        case M3ElementKind::Granite:
        case M3ElementKind::Fireworks:
        case M3ElementKind::IceCube:
        case M3ElementKind::HoneyPot:
            return true;
        default:
            // Any other piece counts as boxlike while ice lies on it, so a marble under ice takes
            // the blocker sound and bounce, and goes back to the marble ones once the ice is gone.
            return element.blocker && element.blocker->elemBlockerKind == engine::M3ElementBlockerKind::Ice;
    }
}

}  // namespace

PieceMotion::PieceMotion() {
    // Pieces may still be halfway through an entrance when the board is cleared. They are handed
    // back to the common container first, so that destroying the entrance does not take them
    // along.
    onCleared = BoardCleared.Subscribe([this] {
        for (const auto& [edge, entrance] : entrances) {
            // Walks a copy of the children, because SetParent changes the entrance's own list
            // during the loop.
            for (Object* piece : std::vector(entrance->Children())) piece->SetParent(containers.elements);
            entrance->Destroy();
        }
        // The map holds bare pointers. If the entries stayed, EntranceTo would hand out destroyed
        // objects on the next board.
        entrances.clear();
    });
}

int PieceMotion::RaisedOrder(int row, int column) {
    // Which way is in front depends on the sorting order: row 3 is sorted as row -2 with DownToTop
    // and as row 8 otherwise. The result may lie outside the board, so it serves for sorting and
    // not for finding a cell.
    const bool isReversed = BoardConfig().SortingOrder == engine::ElementsSortingOrder::DownToTop;
    return SortOrderAt({isReversed ? row - RowsInFront : row + RowsInFront, column});
}

void PieceMotion::PlayAt(double delay, platform::Sequence motion) const {
    // The sequence is captured by value, since the caller's own copy is gone by the time it plays.
    At(delay, [motion] { motion.Play(); });
}

void PieceMotion::AnimateSlide(M3Element& element, engine::M3DropType dropType, double delay) {
    // Every drop type other than kSlideLeft is treated as a slide to the right.
    const bool isLeft = dropType == engine::M3DropType::kSlideLeft;
    At(delay, [this, view = m_elementViews.Held(element), isLeft] {
        if (!view) return;
        view->AnimateSideBounce(!isLeft, false, false);
        // The tilt is left in place when this turn ends. AnimateFalling or the landing in
        // AnimateFallEnd brings the piece back to 0.
        view->AnimateSlideRotation(isLeft ? -settings.SlideRotation : settings.SlideRotation,
                                   settings.SlideRotationDuration);
    });
}

// Sets the piece upright in any case: after a slide that was held up for a moment, afterSlide is false and the piece is
// still tilted.
void PieceMotion::AnimateFalling(M3Element& element, double delay, bool /*afterSlide*/) {
    At(delay, [this, view = m_elementViews.Held(element)] {
        if (!view) return;
        view->AnimateSlideRotation(0, settings.SlideRotationDuration);
        view->AnimateFall();
    });
}

void PieceMotion::AnimateFallEnd(M3Element& element) {
    const Spawned<M3ElementView> view = m_elementViews.Held(element);
    const double landed = element.flowDelay;
    if (element.lastDropIsSlide) {
        // Names the side of the bounce, which is opposite to the slide. After a slide to the left
        // it is false, so the view gets the same side as in AnimateSlide and tilts to
        // -SlideBounceRotation1.
        const bool isLeft = !element.lastSlideIsLeft;
        // The comparison is strict: four squares slid still give the ordinary bounce, and the
        // fifth makes it big.
        const bool isBig = element.cellsSlided > SlidesThatMakeABigBounce;
        platform::Sequence landing;
        landing.Insert(0, [view, isLeft, isBig] {
            if (view) view->AnimateSideBounce(isLeft, true, isBig);
        });
        if (const double tilt = settings.SlideRotationDuration; tilt > 0) {
            const double angle = isLeft ? settings.SlideBounceRotation1 : -settings.SlideBounceRotation1;
            // Makes a step for a given angle; the inner function runs when the sequence reaches
            // it. With a SlideRotationDuration of 0.1 the tilt starts at 0 and the way back to
            // upright at 0.1, just as the first turn ends.
            const auto turn = [view, tilt](double to) {
                return [view, tilt, to] {
                    if (view) view->AnimateSlideRotation(to, tilt);
                };
            };
            landing.Insert(0, turn(angle));
            landing.Insert(tilt, turn(0));
        }
        PlayAt(landed, landing);
        AnimateSlideBounce(element, landed);
    } else {
        AnimateFallBounce(element, landed);
    }
    At(landed, [view] {
        if (view) view->AnimateFallEnd();
    });
}

void PieceMotion::PlayBounceSound(const M3Element& element, double delay) const {
    // The clip is settled when the bounce is planned, and just the playing waits for the delay.
    const std::string clip = IsLikeABlocker(element) ? "blocker_fall_bounce"_sound
                                                     : platform::Numbered("marble_fall_bounce_{1..3}"_sound,
                                                                          platform::Random::ForLooks().Whole(1, 4));
    At(delay, [this, clip] { rooms->PlaySound(clip, {.randomPitch = true, .isHeard = false}); });
}

void PieceMotion::Bounce(M3Element& element, double delay, const engine::TweenFactoriesConfig::Slot& factory,
                         Vector2 push) {
    const Spawned<M3ElementView> view = m_elementViews.Held(element);
    const bool isMarble = !IsLikeABlocker(element);
    // An empty slot means that no bounce is configured. A marble goes on even then, because its
    // idle scaling still has to follow; for a boxlike piece there is nothing left to do.
    if (!view || (!factory && !isMarble)) return;
    platform::Sequence bounce;
    // The moment at which the idle scaling begins. It is 0 without a factory, and 0.3 after a
    // bounce that lasts 0.3, so the two don't work on the marble at the same time.
    double end = 0;
    if (factory) {
        bounce.Insert(0, engine::CreateTween(*factory, *view, push));
        end = engine::GetDuration(*factory);
    }
    if (isMarble)
        bounce.Insert(end, [view] {
            if (view) view->AnimateIdleScale();
        });
    PlayAt(delay, bounce);
}

void PieceMotion::AnimateSlideBounce(M3Element& element, double delay) {
    // A missing view is logged, but the sound is still played; Bounce then returns by itself.
    // AnimateFallBounce differs here and stops before the sound.
    if (!GetElementView(element)) platform::LogWarning("No view for slide bounce");
    PlayBounceSound(element, delay);
    const engine::TweenFactoriesConfig& factories = TweenFactories();
    const bool isLeft = element.lastSlideIsLeft;
    // The slot is named after the side of the bounce and not of the slide: a marble that slid left
    // takes SlideRightBounce.
    const auto& factory = IsLikeABlocker(element)
                              ? (isLeft ? factories.BlockerSlideRightBounce : factories.BlockerSlideLeftBounce)
                              : (isLeft ? factories.SlideRightBounce : factories.SlideLeftBounce);
    Bounce(element, delay, factory, engine::ToVector3(element.animationGravity));
}

void PieceMotion::AnimateFallBounce(M3Element& element, double delay) {
    if (!GetElementView(element)) return platform::LogWarning("No view for fall bounce");
    PlayBounceSound(element, delay);
    const Vector2 down = engine::ToVector3(element.animationGravity);
    // Boxlike pieces leave here: their bounce does not depend on the height of the fall, and they
    // don't squash the marble below.
    if (IsLikeABlocker(element)) return Bounce(element, delay, TweenFactories().BlockerFallBounce, down);
    // The push grows with the fall, within limits. With a MaxCellsMultiplier of 3, a drop of 0
    // squares counts as 1, of 2 as 2 and of 7 as 3. The setting must be at least 1, since
    // std::clamp is undefined when its lower bound exceeds the upper one.
    const int strength = std::clamp(element.cellsDropped, 1, settings.MaxCellsMultiplier);
    Bounce(element, delay, TweenFactories().FallBounce, down * strength);
    GiveWay(element.GetPosition() + engine::ToPosition(element.animationGravity), delay, down);
}

// A marble that has been lying there for a moment may be squashed by what lands on it.
void PieceMotion::GiveWay(Position below, double delay, Vector2 down) {
    constexpr double AtRestFor = 0.3;
    M3Element* lying = Board().GetElementAt(below);
    // flowDelay is when the lying marble itself landed, on the same scale as delay. One that
    // landed at 1.0 gives way to a landing at 1.4, but not at 1.2, where its own bounce may still
    // be running. Marbles under ice don't give way.
    if (lying && lying->kind == M3ElementKind::Marble && !IsLikeABlocker(*lying) && GetElementView(*lying) &&
        lying->flowDelay + AtRestFor < delay)
        Bounce(*lying, delay, TweenFactories().FallBounce, down);
}

// An entrance hides the part of a piece that is not yet, or no longer, on its square's side of the edge. So new pieces
// come out from under the rim, and portals swallow what leaves.
Object& PieceMotion::EntranceTo(Position square, Position from) {
    // A reference into the map: the lookup adds a null entry for a new pair of squares, and the
    // assignment further down fills it. Later pieces that cross the same edge in the same
    // direction share the entrance.
    Object*& entrance = entrances[{square.Row, square.Column, from.Row, from.Column}];
    if (entrance) return *entrance;
    constexpr double Far = 100;
    const Vector2 edge = (GenerateM3Position(square) + GenerateM3Position(from)) * 0.5;
    stage::Box seen{-Far, -Far, Far, Far};
    // Just the side that faces the other square is drawn in to the edge between them; the rest
    // stay Far away. A piece that enters row 2 from row 1 in the same column is cut at the top and
    // nowhere else. A diagonal step draws in two sides.
    if (from.Row < square.Row) seen.top = edge.y;
    if (from.Row > square.Row) seen.bottom = edge.y;
    if (from.Column < square.Column) seen.left = edge.x;
    if (from.Column > square.Column) seen.right = edge.x;
    entrance = &Object::Make("Entrance", containers.elements);
    entrance->Add<stage::Mask>().SetBox(seen);
    return *entrance;
}

platform::Tween PieceMotion::CreateElementSpawnAnimation(M3Element& element, Position from, double duration) {
    const Spawned<M3ElementView> view = m_elementViews.Held(element);
    if (!view) return {};
    const Position to = element.GetPosition();
    // Done while the tween is being built, whereas parent, order and showing wait for its start.
    // The piece thus stands in its starting place before it is shown.
    view.GetObject()->SetPosition(GenerateM3Position(from));
    return platform::MoveTo(*view.GetObject(), GenerateM3Position(to))
        .Over(duration)
        .With(settings.FallStartEase)
        .OnStart([this, view, from, to] {
            if (!view) return;
            view.GetObject()->SetParent(&EntranceTo(to, from));
            view->SetSortOrder(RaisedOrder(to.Row, to.Column));
            view->Show(false);
            view->AnimateSpawn(BoardConfig().Timings.DropTime);
        })
        .OnComplete([this, view, to] {
            if (!view) return;
            // Once inside its square the piece leaves the mask. Otherwise the entrance would go on
            // cutting it when it moves on across another edge.
            view.GetObject()->SetParent(containers.elements);
            view->SetSortOrder(SortOrderAt(to));
        });
}

platform::Tween PieceMotion::CreateElementMoveTween(M3Element& element, double duration, Vector2 target, int sortRow,
                                                    Ease ease, bool changeSortOrder) {
    const Spawned<M3ElementView> view = m_elementViews.Held(element);
    if (!view) return {};
    const platform::Tween move = platform::MoveTo(*view.GetObject(), target).Over(duration).With(ease);
    if (!changeSortOrder) return move;
    // The order comes from sortRow and from the column the piece has now, not from target. A
    // caller that moves a piece to another column gets the old column's order at the end.
    const Position to{sortRow, element.col};
    return move
        .OnStart([view, to] {
            if (view) view->SetSortOrder(RaisedOrder(to.Row, to.Column));
        })
        .OnComplete([view, to] {
            if (view) view->SetSortOrder(SortOrderAt(to));
        });
}

platform::Tween PieceMotion::CreateElementMergeSequence(const engine::ElementList& elements, Position target,
                                                        double duration, Ease ease) {
    platform::Sequence merge;
    // Every move is inserted at 0, so the pieces travel together. One without a view adds an empty
    // tween, and an empty list gives an empty sequence.
    for (M3Element* element : elements)
        merge.Insert(0, CreateElementMoveTween(*element, duration, GenerateM3Position(target), target.Row, ease, true));
    return merge;
}

platform::Tween PieceMotion::CreateScaleElementTween(M3Element& element, double duration, double scale) const {
    M3ElementView* view = GetElementView(element);
    return view ? platform::ScaleTo(view->GetObject(), scale).Over(duration) : platform::Tween();
}

platform::Tween PieceMotion::CreateJumpBeforeDropTween(M3Element& element, Vector2 offset) {
    M3ElementView* view = GetElementView(element);
    if (!view) return {};
    return platform::MoveBy(view->GetObject(), offset)
        .Over(BoardConfig().Timings.JumpBeforeFallDuration)
        .With(settings.jumpEase);
}

void PieceMotion::AnimateTeleportOut(Position at, engine::M3Direction gravity, double delay) {
    const Spawned<M3Effect> puff = CreateEffect("TeleportOut"_template, GenerateM3Position(at));
    if (puff) puff.GetObject()->SetAngle(engine::Rotate(gravity, 0.0));
    ShowEffect(puff, delay);
}

std::function<void()> PieceMotion::CreateTeleportOutTween(M3Element& element, double duration) {
    const Spawned<M3ElementView> view = m_elementViews.Held(element);
    // The caller must test the result, because calling an empty std::function throws.
    if (!view) return nullptr;
    return [this, view, duration] {
        if (!view) return;
        Object& leaving = *view.GetObject();
        // The square is worked out from where the view is when the function runs, and not from the
        // piece's own position. If the cell there has no portal entrance, the view plays its exit
        // without a mask.
        const Position at = Board().TransformPointToGrid(leaving.WorldPosition());
        if (const M3Cell* cell = Board().GetCellAt(at); cell && cell->portalEnter)
            leaving.SetParent(&EntranceTo(at, at + engine::ToPosition(DirectionOf(*cell->portalEnter, *cell))));
        view->AnimateTeleportOut(duration);
    };
}

// The view that leaves and the one that arrives are two.
void PieceMotion::HandleTeleportedElement(M3Element& element, double delay, M3Cell& from) {
    // Taking the view out frees the piece's number in the register, so the arriving view can be
    // entered under it while this one is still leaving.
    const Spawned<M3ElementView> leaving = m_elementViews.Take(element);
    if (leaving) m_teleportedM3ElementViews[element.number].push_back(leaving);
    // The step keeps the piece's number and not the piece, which need not last that long. The cell
    // is held by reference, though, and must outlive the delay.
    At(delay, [this, leaving, &from, number = element.number] {
        if (BaseCellView* cell = m_cellViews.Find(from)) cell->ShowTeleportOutAnimation();
        const auto found = m_teleportedM3ElementViews.find(number);
        if (found != m_teleportedM3ElementViews.end()) {
            // A piece that passes two portals in quick succession has two views under its number,
            // so just this one is taken from the list. The entry goes when the list is empty.
            std::erase_if(found->second, [&](const auto& held) { return held.Get() == leaving.Get(); });
            if (found->second.empty()) m_teleportedM3ElementViews.erase(found);
        }
        if (leaving) Remove(*leaving.GetObject());
    });
}

std::optional<engine::Arrival> PieceMotion::AnimateTeleportIn(M3Element& element, M3Cell& to,
                                                              engine::M3Direction direction, double duration,
                                                              double delay) {
    // Needs the arriving view to be registered already. If it isn't, the empty result tells the
    // caller that there is no arrival.
    const Spawned<M3ElementView> view = m_elementViews.Held(element);
    if (!view) return std::nullopt;
    const Position at = to.GetPosition();
    const Position before = at - engine::ToPosition(direction);
    const Vector2 middle = GenerateM3Position(before);
    const Vector2 start = middle + engine::Rotate(direction, Vector2{0, settings.TeleportInAddPos});
    view.GetObject()->SetPosition(start);

    // The part of the way already covered by the start offset. Travelling down with a cell height
    // of 1, TeleportInAddPos 0.25, duration 0.4 and delay 2, hidden is 0.25, the view appears at
    // 2.1 and moves for 0.3. It arrives at 2.4, which is delay plus duration. The offset must not
    // exceed the cell height, or rest turns negative.
    const double hidden = std::abs(start.y - middle.y) / BoardConfig().CellSize.y;  // of the way
    const double appears = delay + hidden * duration;
    const double rest = (1 - hidden) * duration;
    const Spawned<M3Effect> puff = CreateEffect("Teleport In Effect"_template, GenerateM3Position(at));
    if (puff) puff.GetObject()->SetAngle(engine::Rotate(direction, 0.0));
    ShowEffect(puff, appears);

    const platform::Tween entry =
        platform::MoveTo(*view.GetObject(), GenerateM3Position(at)).Over(rest).With(Ease::Linear);
    // The lives are copied now, so the view appears with the count the piece had when the entry
    // was planned, even if it has been hit since. The cell is captured by reference and must last
    // until the start.
    rooms->Insert(appears, entry
                               .OnStart([this, view, &to, at, before, rest, lives = element.lives] {
                                   if (!view) return;
                                   view.GetObject()->SetParent(&EntranceTo(at, before));
                                   view->UpdateElemLives(lives);
                                   if (BaseCellView* cell = m_cellViews.Find(to)) cell->ShowTeleportInAnimation();
                                   view->Show(true);
                                   view->SetSortOrder(SortOrderAt(at));
                                   view->AnimateTeleportIn(rest);
                               })
                               .OnComplete([this, view] {
                                   if (view) view.GetObject()->SetParent(containers.elements);
                               }));
    return engine::Arrival{appears + rest};
}

bool PieceMotion::StartSpiralMoveCoroutine(M3Element& element, double duration, Vector2 target, int row) {
    const Spawned<M3ElementView> view = m_elementViews.Held(element);
    if (!view) return false;
    // The column is read here and handed over, so the routine doesn't need the piece while it
    // runs.
    view->Start(Spiral(view, duration, target, row, element.col));
    return true;
}

// Works in two stages of duration each, so the whole takes twice the given time: first the view
// travels to the target in widening circles, then it circles there as they narrow. The handle is
// taken by value because a coroutine keeps its parameters across its waits, and a reference could
// dangle. With a duration of 0 both loops are skipped and the view goes straight to the target.
platform::Routine PieceMotion::Spiral(Spawned<M3ElementView> view, double duration, Vector2 target, int row,
                                      int column) {
    constexpr int RowsAbove = 8;
    constexpr double WidestCircle = 20;
    platform::Random& random = platform::Random::ForLooks();
    const double speed = random.Real(1, 5);
    const double growth = random.Real(0.01, 0.05);
    Object& object = *view.GetObject();
    const Vector2 start = object.Position();
    const double size = object.Scale().x;
    double radius = 0;
    // radius is captured by reference so that the loops below can change it between calls. It
    // lives in the coroutine's frame and survives the waits.
    const auto circle = [&radius, speed] {
        const double angle = platform::Clock::Now() * speed;
        return Vector2{std::cos(angle), std::sin(angle)} * radius;
    };

    view->ChangeLayerToBonusMergeTarget();
    view->SetSortOrder(SortOrderAt({row + RowsAbove, column}));
    platform::ScaleTo(object, size * random.Real(1.2, 1.5)).Over(duration).Play();
    for (double left = duration; left > 0; left -= platform::Clock::Delta()) {
        const double part = std::clamp((duration - left) / duration, 0.0, 1.0);
        object.SetPosition(start + (target - start) * part + circle());
        // growth is the amount for a sixtieth of a second: a frame of 1/30 adds it twice, so the
        // spiral widens equally fast at either frame rate. The limit is tested before adding, so
        // the radius can pass it by one step.
        if (radius <= WidestCircle) radius += growth * platform::Clock::Delta() / GrowthStep;
        co_await platform::NextStep();
    }
    platform::ScaleTo(object, size).Over(duration).Play();
    for (double left = duration; left > 0; left -= platform::Clock::Delta()) {
        object.SetPosition(target + circle());
        // Shrinks at the pace at which it grew, over the same time, and may end slightly above or
        // below zero.
        if (radius > 0) radius -= growth * platform::Clock::Delta() / GrowthStep;
        co_await platform::NextStep();
    }
    // Removes what is left of the circle, so that the piece rests exactly on its square.
    object.SetPosition(target);  // from now on it may fall
    view->SetSortOrder(SortOrderAt({row, column}));
    view->ResetLayerToDefault();
}

}  // namespace board_view
