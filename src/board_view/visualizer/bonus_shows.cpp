/*
 * Turns the engine's calls about bonuses into tweens, effects and timed steps. A typical method
 * looks up the element's view when it is called, then schedules its step with At or puts it into a
 * Sequence; the step tests the view's handle again, since the view may be gone by then. The merge
 * methods hand their sequence back to the caller instead of playing it. Rays share CreateRay and
 * spawn motions share PlaySpawn. Lightning lines and the word's task outlive the call that starts
 * them, so they are kept in members and ended when the board is cleared.
 */
#include "board_view/visualizer/bonus_shows.h"

#include <algorithm>
#include <array>

#include "board_view/effects/cell_glow_effect.h"
#include "board_view/pieces/tiled_views.h"
#include "engine/board/view_reports.h"
#include "engine/model/special_elements.h"
#include "engine/ports/board_camera.h"
#include "platform/asked_names.h"
#include "platform/log.h"

namespace board_view {
namespace {

using engine::M3Direction;
using platform::Sequence;

constexpr Vector2 Down{0, -1};

// How two bonuses swing past each other while they fuse, in 1/128 of the way between them.
struct Swing {
    // Shifts are relative, so only their sums decide where the bonuses end. The first column adds
    // up to 0, which brings the first bonus back to its place; the second adds up to -128, the
    // whole way to the first one's place. Changing one number needs a matching change elsewhere in
    // its column.
    double first;
    double second;
    double time;
};
constexpr std::array Swings{Swing{56, -184, 0.67}, Swing{-110, 110, 0.5}, Swing{96, -96, 0.4},  Swing{-64, 64, 0.26},
                            Swing{64, -64, 0.26},  Swing{-64, 64, 0.2},   Swing{32, -32, 0.17}, Swing{-32, 32, 0.13},
                            Swing{32, -32, 0.13},  Swing{-32, 32, 0.13},  Swing{32, -32, 0.1},  Swing{-10, 10, 0.07}};

// Ice shows a picture of the spring in it, which turns, too.
void TurnSpring(const M3ElementView& view, bool isHorizontal, bool animated) {
    // The two tests are independent, and a cast of null gives null, so a view that lacks either
    // part passes through untouched.
    if (auto* spring = dynamic_cast<M3BaseSpringView*>(view.GetElemView())) spring->SetHor(isHorizontal, animated);
    if (auto* ice = dynamic_cast<M3BaseIceView*>(view.BlockerView())) ice->TurnTo(isHorizontal);
}

}  // namespace

BonusShows::BonusShows() {
    onCleared = BoardCleared.Subscribe([this] {
        // The exchange empties the member before the loop starts, so no handle to a removed line
        // stays behind. A handle that tests false has already lost its line and is passed over.
        for (const Spawned<M3BaseLightingLine>& line : std::exchange(lightingLineEffects, {})) {
            if (!line) continue;
            line->Hide();
            Remove(*line.GetObject());
        }
        wordRoutine.Stop();
    });
}

// Without a delay the motion plays at once, otherwise at that time. The tween is built now in both
// cases. A missing view is logged, whereas an empty factory slot simply means no motion.
void BonusShows::PlaySpawn(M3Element& element, std::optional<double> delay,
                           const engine::TweenFactoriesConfig::Slot& factory) {
    const Spawned<M3ElementView> view = m_elementViews.Held(element);
    if (!view) return platform::LogWarning("No view for fall bounce");
    if (!factory) return;
    const platform::Tween motion = engine::CreateTween(*factory, *view, Down);
    if (!delay) return void(motion.Play());
    At(*delay, [view, motion] {
        // The view may have been removed during the delay, and the motion acts on it.
        if (view) motion.Play();
    });
}

void BonusShows::AnimateBonusSpawn(M3Element& element, double delay) {
    PlaySpawn(element, delay, TweenFactories().BonusSpawn);
}

void BonusShows::LetBonusTremble(M3Element& element, double duration) {
    constexpr double AfterSpawn = 0.3;
    // The duration counts from the spawn, not from the first tremble: for 1.0 the view trembles
    // from 0.3 on for 0.7.
    if (M3ElementView* view = GetElementView(element)) view->Tremble(AfterSpawn, duration - AfterSpawn);
}

void BonusShows::AnimatePreboosterSpawn(M3Element& element, double delay, bool playNow) {
    // With playNow the delay is dropped altogether, and PlaySpawn takes its immediate branch.
    PlaySpawn(element, playNow ? std::nullopt : std::optional(delay), TweenFactories().PreboosterSpawn);
}

// Falls back to the bomb match effect when the named one can't be created. The result is still
// empty if both fail.
Spawned<M3Effect> BonusShows::CreateSpark(std::string_view name, const M3Element& element) {
    const Vector2 place = GenerateM3Position(element.GetPosition());
    const Spawned<M3Effect> effect = CreateEffect(name, place);
    return effect ? effect : CreateEffect("Bomb Match Spawn Effect"_template, place);
}

void BonusShows::ShowBonusSpawnEffect(M3Element& element, double delay) {
    // Taken at the time of the call, so it belongs to the cell where the bonus stands now. One
    // less than that cell's order puts the spark behind the bonus.
    const int order = SortOrderAt(element.GetPosition()) - 1;
    At(delay, [this, &element, view = m_elementViews.Held(element), order] {
        // The element is captured by reference and read only while its view still exists.
        const Spawned<M3Effect> spark = view ? CreateSpark("Bonus Create"_template, element) : Spawned<M3Effect>();
        if (!spark) return;
        Object& object = *spark.GetObject();
        // As a child of the view at position zero, the spark follows the bonus if it moves.
        object.SetParent(view.GetObject());
        object.SetPosition({});
        spark->SetSortOrder(order);
        spark->Show();
    });
}

void BonusShows::ShowPreboosterSpawnEffect(M3Element& element) {
    ShowEffect(CreateSpark("Prebooster Spawn Effect"_template, element), 0);
}

// Calls onFinish once, at whichever comes first: the end of the view's own animation or the clock
// below. Without a view only the clock is left to call it.
void BonusShows::PlayShowBonusAnim(M3Element& element, std::function<void()> onFinish) {
    constexpr double Longest = 0.35;  // for views that have no such animation, or go off before its end
    // Both callers share this one holder. The function is taken out before it is called, so a
    // second finish, even one from within the callback, finds null and does nothing. An empty
    // onFinish is passed over in the same way.
    const auto held = std::make_shared<std::function<void()>>(std::move(onFinish));
    const auto finish = [held] {
        if (const auto once = std::exchange(*held, nullptr)) once();
    };
    M3ElementView* view = GetElementView(element);
    if (view && view->GetElemView()) view->GetElemView()->PlayShowBonusAnim(finish);
    // The burst hides how suddenly the piece makes way for the bonus.
    ShowEffect(CreateEffect("Burst"_template, GenerateM3Position(element.GetPosition())));
    platform::After(Longest, finish);
}

// The kind of view is looked at only when the time comes, and one that is no M3BaseEvoBombView is
// left alone.
void BonusShows::AnimateBombCollapse(double delay, M3Element& bomb) {
    At(delay, [view = m_elementViews.Held(bomb)] {
        if (auto* shown = view ? dynamic_cast<M3BaseEvoBombView*>(view->GetElemView()) : nullptr)
            shown->AnimateCollapse();
    });
}

// Returns an empty tween if the element has no view. An element that already stands on the target
// neither moves nor fades: its sequence holds just the removal at the end of the duration.
platform::Tween BonusShows::CreateElementMerge(M3Element& element, Position target, double duration) {
    const Spawned<M3ElementView> view = m_elementViews.Held(element);
    if (!view) return {};
    Sequence merge;
    if (target != element.GetPosition()) {
        merge.Insert(
            0, platform::MoveTo(*view.GetObject(), GenerateM3Position(target)).Over(duration).With(settings.MergeEase));
        // The notes are taken before the view is tested, so that happens even if the view has gone
        // since the sequence was built.
        merge.Insert(0, [this, view, duration] {
            notes.Take(*rooms);
            if (!view || !view->GetElemView()) return;
            view->GetElemView()->AnimateFade(settings.MergeFadeAmount, duration, settings.MergeFadeEase);
            view->GetElemView()->TryChangeLayerTo(settings.MergeLayer);
        });
    }
    // Holds the element by reference, so the element must live until the sequence has run.
    merge.Insert(duration, [this, &element] { TryRemoveM3ElementViewForElem(element); });
    return merge;
}

// Two bonuses swing past each other until the second stands where the first one was.
platform::Tween BonusShows::CreateBonusMergeSequence(M3Element& positionTarget, M3Element& visualTarget,
                                                     const engine::ElementList& bonuses, double) {
    // Both bonuses and visualTarget need a view, or the tween is empty. visualTarget serves for
    // this test alone, and bonuses after the second are ignored. The caller's duration is unused,
    // as the length follows from Swings.
    if (!GetElementView(visualTarget) || bonuses.size() < 2) return {};
    M3Element& first = *bonuses[0];
    M3Element& second = *bonuses[1];
    const Spawned<M3ElementView> views[] = {m_elementViews.Held(first), m_elementViews.Held(second)};
    if (!views[0] || !views[1]) return {};
    // Spawned while the sequence is being built, not when it plays; the closing step removes it.
    Spawned<> swirl = Match3Pool().Spawn("Tap2 Merge Create"_template, containers.effects);
    if (swirl) swirl->SetWorldPosition(GetVisualPosition(positionTarget));

    Object* objects[] = {views[0].GetObject(), views[1].GetObject()};
    // Measured once, before anything moves, since every swing counts in parts of the starting
    // distance. With the bonuses 128 units apart, one part is one unit.
    const Vector2 way = (objects[1]->Position() - objects[0]->Position()) / 128;
    Sequence fusion;
    fusion.Insert(0, [this] { rooms->PlaySound("Bonuses fuse"_sound); });
    // The first swing scales until 0.67 / 4 = 0.1675. The shrinking to 0.7 takes over there and
    // ends at 0.335, just as the second swing begins, so the two don't pull at the scale together.
    const double drawnTogether = Swings[0].time / 4;
    for (Object* object : objects) fusion.Insert(drawnTogether, platform::ScaleTo(*object, 0.7).Over(drawnTogether));
    double at = 0;
    for (std::size_t i = 0; i < Swings.size(); ++i) {
        const Swing& swing = Swings[i];
        // True for the first, third and fifth swing counted from one, which are the even values of
        // i.
        const bool isOdd = i % 2 == 0;
        const double step = static_cast<double>(i + 1);
        const double offsets[] = {swing.first, swing.second};
        for (const std::size_t which : {0U, 1U}) {
            fusion.Insert(at, platform::MoveBy(*objects[which], way * offsets[which]).Over(swing.time / 2));
            // The bonuses take turns at being the larger one. In the first swing they go to 0.76
            // and 0.72; in the twelfth the second bonus reaches 0.7 + 12 * 0.06 = 1.42 and the
            // first 0.94.
            const bool grows = isOdd == (which == 0);
            fusion.Insert(at,
                          platform::ScaleTo(*objects[which], 0.7 + step * (grows ? 0.06 : 0.02)).Over(swing.time / 4));
        }
        // The bonus that grows in this swing also gets the higher sort order, so it seems to pass
        // in front of the other.
        fusion.Insert(at, [first = views[0], second = views[1], isOdd] {
            if (first) first->SetSortOrder(isOdd ? 1050 : 1000);
            if (second) second->SetSortOrder(isOdd ? 1000 : 1050);
        });
        // A swing takes half of its time value. The values add up to 3.02, so the closing step
        // comes at 1.51.
        at += swing.time / 2;
    }
    const bool withLightning = first.kind == M3ElementKind::Lightning || second.kind == M3ElementKind::Lightning;
    fusion.Insert(at, [this, &first, &second, seen = views[1], swirl, withLightning] {
        rooms->PlaySound("Bonus + bonus combined"_sound);
        rooms->Vibrate();
        // Must be read before the views are removed below. By now the second bonus has swung to
        // the first one's place; if its view is gone, the first one's cell stands in.
        const Vector2 place = seen ? seen->PushTrans().WorldPosition() : Board().WorldPosition(first.GetPosition());
        CreateDestroyAnimationForElement(withLightning ? M3ElementKind::EvoBomb4 : M3ElementKind::Trash, M3Color::None,
                                         1, place, 999);
        for (M3Element* element : {&first, &second}) TryRemoveM3ElementViewForElem(*element);
        if (swirl) Remove(*swirl);
    });
    return fusion.With(Ease::InOutCubic);
}

// The word waits on a clock of its own, beside the timeline.
void BonusShows::CreateAwesomeWordEffect(double delay, Position at, engine::AwesomeWordType) {
    // Raised at the request, not when the word appears, so the word already counts as active
    // during the delay. ShowAwesomeWord lowers it again if no word can be shown.
    rooms->reports.SetAwesomeWordActive(true);
    wordRoutine = platform::StartTask(ShowAwesomeWord(delay, GenerateM3Position(at)));
}

// The parameters are taken by value because the task goes on after its caller has returned, when
// references could be dangling.
platform::Routine BonusShows::ShowAwesomeWord(double delay, Vector2 place) {
    co_await platform::Seconds(delay);
    const Spawned<M3Effect> effect = CreateEffect("AwesomeWordEffect"_template, place);
    // The difference between two opposite screen corners in world space gives the visible size
    // wherever the camera stands. A failed spawn gives null here and ends in the else branch.
    if (auto* word = dynamic_cast<M3BaseAwesomeWord*>(effect.Get()))
        word->Config(rooms->reports,
                     rooms->camera.ScreenToWorld(rooms->camera.ScreenSize()) - rooms->camera.ScreenToWorld({}));
    else
        rooms->reports.SetAwesomeWordActive(false);
}

bool BonusShows::TryAnimateSpringView(engine::M3SpringElement& spring, double turnDelay) {
    constexpr double JustAfter = 0.0001;
    const Spawned<M3ElementView> view = m_elementViews.Held(spring);
    if (!view) return false;
    // The new direction is worked out now, as the opposite of the present one. Read inside the
    // step, it would depend on whether the engine had already turned the spring. The tiny addition
    // places the step after those at exactly turnDelay, for instance at 0.5001 for 0.5.
    At(turnDelay + JustAfter, [view, isHor = !spring.isHor] {  // as the engine is about to turn it
        if (view) TurnSpring(*view, isHor, true);
    });
    return true;
}

// Unlike TryAnimateSpringView, this takes the direction that the spring has at the call, without
// negating it, and sets it with no animation.
void BonusShows::SetSpringViewDirection(double delay, engine::M3SpringElement& spring) {
    At(delay, [view = m_elementViews.Held(spring), isHor = spring.isHor] {
        if (view) TurnSpring(*view, isHor, false);
    });
}

// Builds a ray that waits, hidden, until the delay is over and then flies LineEffectCellsCount
// cells in a straight line. For a diagonal direction the way is zero, so start and end coincide
// and the ray goes through the same phases on the spot. Returns an empty handle if the effect
// can't be made or is no ray.
Spawned<M3Effect> BonusShows::CreateRay(double delay, Position start, M3Direction direction, double offset) {
    const Vector2 from = GenerateM3Position(start) + Vector2{0, offset};
    const Vector2 way = engine::IsSide(direction) ? engine::ToVector3(direction) : Vector2();  // a diagonal ray stays
    const Vector2 end = from + way * engine::CellPitch * settings.LineEffectCellsCount;
    const Spawned<M3Effect> effect = CreateEffect("Ray Effect"_template, from + way);
    auto* ray = dynamic_cast<M3BaseRayEffect*>(effect.Get());
    if (!ray) return {};
    ray->SetDirection(direction);
    ray->SetSortOrder(NextFlyerOrder());

    Object& object = *effect.GetObject();
    Sequence flight;
    // The time grows with the number of cells, so the speed doesn't depend on the range: at 0.05 a
    // cell, 10 cells take 0.5.
    const double flown = flight.Insert(0, platform::MoveTo(object, end)
                                              .Over(timings.rayCellFlyDuration * settings.LineEffectCellsCount)
                                              .With(Ease::Linear)       // as the squares are hit
                                              .OnStep([this, effect] {  // nobody sees it beyond the screen
                                                  if (effect && !IsInCullingBounds(effect.GetObject()->WorldPosition()))
                                                      effect->AnimationFinished();
                                              }));
    // First the emitters stop, and only after LineEffectStopDuration does the effect end, which
    // leaves the particles already in the air time to die out. The raw ray pointer belongs to the
    // effect, so each step tests the effect's handle before using it.
    flight.Insert(flown, [effect, ray] {
        if (effect) ray->SetEmittersActive(false);
    });
    flight.Insert(flown + settings.LineEffectStopDuration, [effect] {
        if (effect) effect->AnimationFinished();
    });
    ray->SetMove(flight);
    // Hidden until the delay has passed; otherwise the ray would be seen standing at its start.
    object.SetActive(false);
    ray->SetActive(false);
    At(delay, [effect, ray] {
        if (!effect) return;
        effect.GetObject()->SetActive(true);
        ray->SetActive(true);
        ray->SetEmittersActive(true);
        ray->PlayMove();
    });
    return effect;
}

engine::M3EffectRef BonusShows::CreateLineEffect(double delay, M3Element& spring, M3Direction direction) {
    // The look's offset for this kind of spring moves the ray's start along the y axis.
    return HandleOf(CreateRay(delay, spring.GetPosition(), direction, PresentLook().GetOffset(spring.kind)));
}

void BonusShows::ShowBoosterCrossEffect(M3Cell& cell, double delay, bool showCellEffect) {
    constexpr double RaysAfter = 0.1;
    constexpr double SecondBlast = 1.1;  // seconds from the start of the turn's timeline
    // The rays wait for the delay plus 0.1, while Booster_Cross and its sound start with the call
    // itself.
    for (const M3Direction direction : {M3Direction::Up, M3Direction::Down, M3Direction::Left, M3Direction::Right})
        CreateRay(delay + RaysAfter, cell.GetPosition(), direction, 0);
    const Vector2 place = InSpaceOfEffects(GetVisualCellPosition(cell));
    CreateEffect("Booster_Cross"_template, place);
    rooms->PlaySound("Booster cross charges"_sound);
    if (showCellEffect) {
        const Spawned<M3Effect> glow = CreateEffect("Cell Glow Effect"_template, place);
        if (auto* shown = dynamic_cast<M3CellGlowEffect*>(glow.Get())) shown->SetShowDurationMult(delay + RaysAfter);
        ShowEffect(glow);
    }
    // This time is fixed and doesn't shift with the delay. The rays leave at the same moment only
    // if the delay is 1.0.
    At(SecondBlast, [this, place] {
        CreateEffect("Cross_prebooster_effect"_template, place);
        rooms->PlaySound("Bonus line boom"_sound);
    });
}

// Returns what the line's Show gives, or 0 if no line could be spawned.
double BonusShows::ShowLightningEffect(M3Element& from, M3Element& to, double delay, bool isHorizontal,
                                       M3ElementKind extra) {
    const Spawned<M3BaseLightingLine> line =
        Match3Pool().Spawn<M3BaseLightingLine>("LightingLine"_template, containers.effects);
    if (!line) return 0;
    // Handles whose line is gone are dropped at each new one, so the list doesn't grow from turn
    // to turn.
    std::erase_if(lightingLineEffects, [](const auto& held) { return !held; });
    lightingLineEffects.push_back(line);
    const M3Cell* cell = Board().GetCellAt(to.GetPosition());
    // The target may have lost its view already; then its cell gives the place, if there is one.
    Vector2 last = GetElementView(to) || !cell ? GetVisualPosition(to) : GetVisualCellPosition(*cell);
    const bool isCovered = to.blocker || Board().GetCellBlockerAt(to.GetPosition());
    constexpr double TremblesAfter = 0.8;
    constexpr double LongestTrembling = 1.8;  // the blow comes two to two and a half seconds after the ray begins
    // Counted from the delay, the trembling lasts from 0.8 to 0.8 + 1.8 = 2.6 and so covers the
    // latest blow at 2.5.
    if (M3ElementView* view = GetElementView(to)) view->Tremble(delay + TremblesAfter, LongestTrembling);
    // The line asks for its target's place through a function that remembers the last answer, so
    // it keeps aiming there once the view has gone. A covered target passes on no extra kind. The
    // leave callback refers to the target itself, which must therefore outlive the line.
    return line->Show(
        {.target = to,
         .from = GetVisualPosition(from),
         .to = [view = m_elementViews.Held(to),
                last]() mutable { return last = view ? view->PushTrans().WorldPosition() : last; },
         .delay = delay,
         .isHorizontal = isHorizontal,
         .extra = isCovered ? M3ElementKind::None : extra,
         .leave = [this, &to](engine::LightingLineRef icon) { rooms->reports.AddLightingBonus(to, std::move(icon)); }});
}

}  // namespace board_view
