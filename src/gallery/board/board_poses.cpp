/*
 * Finds out what there is to show of the board's templates. One list of looks serves all kinds of
 * view; a look is tried on a fresh view, and its picture is written down as text, so that looks
 * which change nothing visible drop out. Pieces, effects, break-ups and fireflies get movements as
 * well. The poses are closures that search a view for the component they are meant for, so they
 * work again on views that MakeBoardView makes later.
 */
#include "gallery/board/board_poses.h"

#include <fmt/core.h>

#include <algorithm>
#include <set>

#include "board_view/cells/m3_base_cover_view.h"
#include "board_view/cells/m3_conveyor_view.h"
#include "board_view/cells/m3_wall_view.h"
#include "board_view/config/m3_elements_config.h"
#include "board_view/destroy/m3_destroy_view.h"
#include "board_view/effects/flyers.h"
#include "board_view/match3_pool.h"
#include "board_view/pieces/lives_views.h"
#include "board_view/pieces/match_round_views.h"
#include "board_view/pieces/tiled_views.h"
#include "platform/random.h"
#include "platform/stage/clip.h"
#include "platform/stage/clip_mixer.h"
#include "platform/templates.h"

namespace gallery {
namespace {

using namespace board_view;

constexpr M3Color SomeColor = M3Color::Marble3;
constexpr int MostLives = 3;  // of most views

// Which neighbours a joined thing may have: a few of all cases.
struct Neighbourhood {
    const char* caption;
    NeighbourFlags there;
};
constexpr Neighbourhood Neighbourhoods[]{
    {"alone", {}},
    {"left", {.left = true}},
    {"right", {.right = true}},
    {"above", {.top = true}},
    {"below", {.bottom = true}},
    {"a row", {.left = true, .right = true}},
    {"a column", {.top = true, .bottom = true}},
    {"a corner", {.left = true, .top = true}},
    {"a corner", {.right = true, .bottom = true}},
    {"a filled corner", {.left = true, .top = true, .topLeft = true}},
    {"a cross", {.left = true, .right = true, .top = true, .bottom = true}},
    {"all", {true, true, true, true, true, true, true, true}},
};

// Wraps a deed for one kind of view into a pose for any object. The view is looked for below the
// root too, since MakeBoardView may have put it inside an M3ElementView; where there is none, the
// pose does nothing. The pose keeps a copy of the deed and runs after the caller's loop is over,
// so what the deed captures must still be there then.
template <typename View, typename Deed>
void Offer(std::vector<BoardPose>& poses, std::string caption, Deed deed) {
    poses.push_back({std::move(caption), [deed](Object& root) {
                         if (auto* view = root.FindBelow<View>(true)) deed(*view);
                     }});
}

// Each is a look that some kind of view can take; the other kinds ignore it.
std::vector<BoardPose> AllLooks() {
    // The empty look comes first: it stands for the view as it was made, and Describe drops later
    // looks with the same picture.
    std::vector<BoardPose> all{{"", [](Object&) {}}};
    for (const auto& [color, name] : platform::EnumMembers<M3Color>) {
        Offer<M3BaseView>(all, std::string(name),
                          [color = color](M3BaseView& view) { view.SetTintColor(color, PresentLook().TintOf(color)); });
        Offer<M3BaseJarView>(all, std::string(name),
                             [color = color](M3BaseJarView& view) { view.SetLampSpriteWithDelay(0, color); });
    }
    for (int lives = 1; lives <= MostLives; ++lives) {
        const std::string caption = fmt::format("lives {}", lives);
        Offer<M3BaseView>(all, caption, [lives](M3BaseView& view) { view.UpdateLives(lives); });
        Offer<M3WallView>(all, caption, [lives](M3WallView& view) { view.UpdateWallDynamic(true, true, lives); });
    }
    Offer<M3CakeView>(all, "lives 4", [](M3CakeView& view) { view.UpdateLives(4); });
    Offer<M3BonusMatchRoundView>(all, "lives 4", [](M3BonusMatchRoundView& view) { view.UpdateLives(4); });
    Offer<M3NativeMatchRoundWhole>(all, "lives 4", [](M3NativeMatchRoundWhole& view) { view.UpdateLives(4); });
    Offer<M3WallView>(all, "upright", [](M3WallView& view) { view.UpdateWallDynamic(false, false, 0); });
    for (int level = 2; level <= 4; ++level)
        Offer<M3BaseEvoBombView>(all, fmt::format("level {}", level),
                                 [level](M3BaseEvoBombView& view) { view.SetLvl(level); });
    for (const bool isHorizontal : {true, false})
        Offer<M3BaseSpringView>(all, isHorizontal ? "lying" : "standing",
                                [isHorizontal](M3BaseSpringView& view) { view.SetHor(isHorizontal, false); });
    for (const auto& [kind, name] : platform::EnumMembers<engine::M3MoldKind>)
        Offer<M3BaseMoldView>(all, std::string(name),
                              [kind = kind](M3BaseMoldView& view) { view.SetCurTarget(kind, 5, false); });
    Offer<M3BaseMoldView>(all, "counts", [](M3BaseMoldView& view) { view.SetCurTarget({}, 5, true); });
    Offer<M3BaseHeartView>(all, "half", [](M3BaseHeartView& view) { view.SetViewAsHeart(true); });
    for (const auto& [way, name] : platform::EnumMembers<engine::M3WallLikeAlignment>)
        if (way >= engine::M3WallLikeAlignment::LeftToRight)
            Offer<M3BaseHeartView>(all, std::string(name),
                                   [way = way](M3BaseHeartView& view) { view.SetViewAlignment(way); });
    for (const auto direction :
         {engine::M3Direction::Up, engine::M3Direction::Right, engine::M3Direction::Down, engine::M3Direction::Left}) {
        const std::string caption = fmt::format("to {}", NameOf(direction));
        Offer<M3BaseRocketView>(all, caption, [direction](M3BaseRocketView& view) { view.SetDirection(direction); });
        Offer<M3BaseConveyorView>(all, caption,
                                  [direction](M3BaseConveyorView& view) { view.SetDirection(direction); });
    }
    for (const Neighbourhood& around : Neighbourhoods) {
        // Captured by reference below, which holds because Neighbourhoods is a constant of the
        // whole file; Surrounded further down is a local and has to be copied.
        const NeighbourFlags& there = around.there;
        Offer<M3TileableBaseView>(all, around.caption, [&there](auto& view) { view.UpdateVisual(1, there); });
        Offer<M3BaseConveyorView>(all, around.caption, [&there](auto& view) { view.UpdateVisual(there); });
        // Two looks for each neighbourhood: with lives 1 the second call gets false, with lives 2
        // true. The caption tells them apart, as in "left, 2".
        for (int lives = 1; lives <= 2; ++lives)
            Offer<M3BaseCoverView>(all, fmt::format("{}, {}", around.caption, lives), [&there, lives](auto& view) {
                view.UpdateVisualMain(lives, there);
                view.UpdateVusualForOtherLives(2, lives == 2, there);
            });
    }
    constexpr NeighbourFlags Surrounded{true, true, true, true, true, true, true, true};
    Offer<BaseCellView>(all, "a square", [](auto& view) { view.UpdateVisual(true, {}, {true, true, true, true}); });
    Offer<BaseCellView>(all, "among others", [=](auto& view) { view.UpdateVisual(true, Surrounded, {}); });
    Offer<BaseCellView>(all, "a hole", [=](auto& view) { view.UpdateVisual(false, Surrounded, {}); });
    for (int level = 0; level <= 3; ++level)
        Offer<BaseCellView>(all, fmt::format("spawner {}", level),
                            [level](auto& view) { view.ConfigCellStatic(true, true, level, false, false, false); });
    Offer<BaseCellView>(all, "portals", [](auto& view) { view.ConfigCellStatic(false, false, 0, true, true, false); });
    Offer<BaseCellView>(all, "an exit", [](auto& view) { view.SetSouvenirExitActive(true); });
    return all;
}

// These act on the M3ElementView that MakeBoardView puts around a piece, not on the piece's own
// view; just the hit goes through to that one.
std::vector<BoardPose> DeedsOfPieces() {
    std::vector<BoardPose> deeds;
    using Piece = M3ElementView;
    Offer<Piece>(deeds, "held", [](Piece& piece) { piece.SetSelected(true); });
    Offer<Piece>(deeds, "tapped", [](Piece& piece) { piece.AnimateInteractiveAction(); });
    Offer<Piece>(deeds, "refuses", [](Piece& piece) { piece.AnimateElementNoAction(); });
    Offer<Piece>(deeds, "hit", [](Piece& piece) { piece.GetElemView()->AnimateDamageTo(1); });
    Offer<Piece>(deeds, "lands", [](Piece& piece) {
        piece.AnimateFall();
        piece.AnimateFallEnd();
        piece.AnimateFallBounce({1.1, 0.9}, 0.1);
    });
    Offer<Piece>(deeds, "leans", [](Piece& piece) { piece.AnimateSideBounce(true, false, false); });
    Offer<Piece>(deeds, "goes", [](Piece& piece) { piece.AnimateElementDestroy(0.25); });
    return deeds;
}

void PlayEffect(M3Effect& effect) {
    effect.SetActive(true);
    effect.SetSortOrder(0);
    effect.Show();
}

void PlayBreakUp(M3DestroyView& view) {
    view.SetupElement(M3ElementKind::Marble, SomeColor);
    view.SetLives(1);
    view.SetTintColor(SomeColor, PresentLook().TintOf(SomeColor));
    view.Play();
}

// The same deed again and again, each a little later than the one before: a strip of film.
std::vector<BoardPose> Film(const std::function<void(Object&)>& deed) { return {6, BoardPose{"", deed}}; }

double LengthOf(const Object& view) {
    constexpr double Unknown = 1.2;
    constexpr double Pause = 0.1;
    double length = 0;
    if (const auto* mixer = view.FindBelow<stage::ClipMixer>(true))
        for (const stage::Clip* clip : mixer->Clips()) length = std::max(length, clip->length);
    return length > 0 ? length + Pause : Unknown;
}

// What can be seen of it, as a text that is the same for the same picture.
std::string PictureOf(const Object& object) {
    if (!object.IsActiveSelf()) return {};
    std::string picture;
    if (const auto* sprite = object.Find<SpriteView>(); sprite && sprite->GetSprite()) {
        const auto [r, g, b, a] = sprite->GetColor();
        picture = fmt::format("{} {:.2f} {:.2f} {:.2f} {:.2f}", sprite->GetSprite()->name, r, g, b, a);
    }
    for (const Object* child : object.Children()) picture += PictureOf(*child);
    // An object with no sprite in it or below it leaves no trace. Otherwise its place alone would
    // make a text, and Describe would keep looks in which nothing is seen.
    if (picture.empty()) return {};
    // The brackets keep the nesting, so the same sprites in a group that was moved or turned give
    // another text. Rounding keeps tiny differences from counting as a new look.
    return fmt::format("[{:.2f} {:.2f} {:.0f} {:.2f} {}]", object.Position().x, object.Position().y, object.Angle(),
                       object.Scale().x, picture);
}

bool IsOnSquares(const Object& view) { return view.Find<M3BaseCoverView>() || view.Find<M3BaseConveyorView>(); }

BoardView Describe(const std::string& name, const std::vector<BoardPose>& looks) {
    BoardView described{.name = name, .looks = {}, .deeds = {}, .round = 1.8};
    Object& sample = Object::Make("sample");
    std::set<std::string> known;
    for (const BoardPose& look : looks) {
        // Seeded before the view is made, so that making it and striking the look both start from
        // the same numbers each time.
        platform::Random::Seed(1);  // what is drawn by chance makes no new look
        Object* view = MakeBoardView(name, sample);
        if (!view) break;
        // Effects and break-ups are shown by playing them, so no looks are tried on them and their
        // list stays empty.
        if (view->FindBelow<M3Effect>(true) || view->FindBelow<M3DestroyView>(true)) break;
        look.strike(*view);
        // The first look to give a picture is the one that stays, with its caption.
        if (const std::string picture = PictureOf(*view); !picture.empty() && known.insert(picture).second)
            described.looks.push_back(look);
        // Given back after each look, so that the next one starts from a newly spawned view and
        // not from this pose.
        Match3Pool().Despawn(*view);
    }
    if (Object* view = MakeBoardView(name, sample)) {
        // The later a test stands, the more it counts: each that holds replaces the deeds chosen
        // before. A piece without a visible look doesn't get the usual ones.
        if (view->Find<M3ElementView>() && !described.looks.empty()) described.deeds = DeedsOfPieces();
        // Film gives six poses without a caption, and by the empty caption Hanging knows a film
        // and spreads the starts over one round.
        if (view->FindBelow<M3Effect>(true))
            described.deeds = Film([](Object& root) { PlayEffect(*root.FindBelow<M3Effect>(true)); });
        if (view->FindBelow<M3DestroyView>(true))
            described.deeds = Film([](Object& root) { PlayBreakUp(*root.FindBelow<M3DestroyView>(true)); });
        // Pieces keep the 1.8 seconds from above; for the others the round follows from their
        // clips.
        if (!view->Find<M3ElementView>()) described.round = LengthOf(*view);
        if (view->FindBelow<M3BaseFirefly>(true))
            described.deeds = Film([](Object& root) { root.FindBelow<M3BaseFirefly>(true)->Show(0.3); });
    }
    sample.Destroy();
    return described;
}

}  // namespace

// The result need not be the template's own object: a view with an M3BaseView, unless it is a
// cover or a conveyor, is put into an M3ElementView, and the object of that is returned. Callers
// must therefore search below the root for the view itself.
Object* MakeBoardView(const std::string& name, Object& parent) {
    const platform::Spawned<> view = Match3Pool().Spawn(name, &parent);
    if (!view) return nullptr;
    if (!view->Find<M3BaseView>() || IsOnSquares(*view)) return &*view;
    const platform::Spawned<M3ElementView> composite = Match3Pool().Spawn<M3ElementView>("M3ElementView", &parent);
    composite->SetElemView({view->Find<M3BaseView>(), *view, platform::Pool::HandOut(*view)}, name, 0, {});
    composite->UpdateElemLives(1);
    composite->Show(true);
    return composite.GetObject();
}

std::vector<BoardView> AllBoardViews() {
    std::vector<std::string> names;
    // M3ElementView is left out because it is the wrapping that MakeBoardView adds by itself.
    for (const std::string& name : platform::Templates::Names())
        if (const std::string& file = platform::Templates::FileOf(name);
            file.starts_with("board") && name != "M3ElementView")
            names.push_back(name);
    // Hanging turns the page when the file changes, so templates of one file have to stand
    // together; a stable sort keeps their own order within the file.
    std::ranges::stable_sort(names, {}, [](const std::string& name) { return platform::Templates::FileOf(name); });
    const std::vector<BoardPose> looks = AllLooks();
    std::vector<BoardView> all;
    for (const std::string& name : names) {
        BoardView view = Describe(name, looks);
        if (!view.looks.empty() || !view.deeds.empty()) all.push_back(std::move(view));
    }
    return all;
}

}  // namespace gallery
