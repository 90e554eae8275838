/*
 * Draws the edited tier with pooled views and turns world places into squares and back. Changes
 * from the editor only mark squares; LateUpdate then has ShowCell dress the marked squares and
 * their neighbours, and ShowThings rebuild what lies on the marked ones. A heart that is still
 * being drawn has its own list and is shown at once. The handles in squares and drawnHeart are
 * what Clear gives back to the pool, so a view has to be stored there when it is spawned.
 */
#include "tools/editor/editor_board.h"

#include <algorithm>
#include <cmath>

#include "board_view/cells/m3_base_cover_view.h"
#include "platform/asked_names.h"
#include "platform/log.h"
#include "tools/library/thing_pictures.h"

namespace tools {
namespace {

using board_view::NeighbourFlags;
using engine::CellPitch;
using engine::M3CellBlockerKind;

// Belts, molds and cupcakes only know the sides on which they are joined.
NeighbourFlags FlagsOf(const engine::M3DirectionGroup& joined) {
    return {.left = joined.Contains(M3Direction::Left),
            .right = joined.Contains(M3Direction::Right),
            .top = joined.Contains(M3Direction::Up),
            .bottom = joined.Contains(M3Direction::Down),
            .topLeft = joined.Contains(M3Direction::UpLeft),
            .topRight = joined.Contains(M3Direction::UpRight),
            .bottomLeft = joined.Contains(M3Direction::DownLeft),
            .bottomRight = joined.Contains(M3Direction::DownRight)};
}

// The type is found by casting, and a piece that is neither a mold nor a cupcake gets no joins at
// all.
board_view::PieceJoins JoinsOf(const engine::M3Element& piece) {
    if (const auto* mold = dynamic_cast<const engine::M3MoldElem*>(&piece))
        return {FlagsOf(mold->connectDirections), {}};
    if (const auto* cupcake = dynamic_cast<const engine::M3CupcakeElem*>(&piece))
        return {FlagsOf(cupcake->connectDirections), {}};
    return {};
}

struct ArrowLook {
    double angle;
    stage::Color color;
};
// The unturned arrow stands for down, which has no case of its own; the other three are turned
// from there.
ArrowLook LookOf(M3Direction gravity) {
    switch (gravity) {
        case M3Direction::Right:
            return {90, {0.3F, 0.5F, 1, 1}};
        case M3Direction::Up:
            return {180, {1, 0.3F, 0.3F, 1}};
        case M3Direction::Left:
            return {-90, {1, 0.85F, 0.2F, 1}};
        default:
            return {0, {0.3F, 0.85F, 0.3F, 1}};
    }
}

}  // namespace

void EditorBoard::Made() { highlight->GetObject().SetActive(false); }

void EditorBoard::FitInto(const stage::Box& newRoom) {
    // The room is kept even while no tier is open, so that OnBoardChanged can fit a later tier
    // into it.
    room = newRoom;
    if (!IsOpen()) return;
    constexpr double Margin = 0.86;  // for spawners, as on the played board
    // The smaller ratio wins, so the whole board fits: with 0.8 for the width and 0.6 for the
    // height the scale is 0.6.
    const double scale = std::min(room.Width() / (Tier().MaxColumns() * CellPitch + Margin),
                                  room.Height() / (Tier().MaxRows() * CellPitch + Margin));
    GetObject().SetScale(scale);
    GetObject().SetPosition(room.Middle());
}

// ---- Places

std::optional<Position> EditorBoard::SquareAt(Vector2 world) const {
    if (!IsOpen()) return std::nullopt;
    const Vector2 local = GetObject().ToLocal(world) / CellPitch;
    // Rows count downwards from the top while y grows upwards, hence the subtraction. On a board
    // of 9 by 9, local (-4.2, 3.7) gives 4.5 - 3.7 = 0.8, row 0, and -4.2 + 4.5 = 0.3, column 0.
    const Position at{static_cast<int>(std::floor(Tier().MaxRows() / 2.0 - local.y)),
                      static_cast<int>(std::floor(local.x + Tier().MaxColumns() / 2.0))};
    return Tier().cells.Contains(at) ? std::optional(at) : std::nullopt;
}

// Needs an open tier, which SquareAt checks for itself and this does not.
Vector2 EditorBoard::PlaceInSquare(Vector2 world) const {
    const Vector2 local = GetObject().ToLocal(world) / CellPitch;
    const auto part = [](double length, int count) {
        // Half the count moves the edges of the squares to whole numbers, also when the count is
        // odd. With 9 columns, 1.2 becomes 5.7, and its fraction less a half is 0.2 to the right
        // of the middle.
        const double along = length + count / 2.0;
        return along - std::floor(along) - 0.5;
    };
    return {part(local.x, Tier().MaxColumns()), part(local.y, Tier().MaxRows())};
}

Vector2 EditorBoard::WorldOf(Position at, Vector2 inSquare) const {
    return GetObject().ToWorld(Tier().GenerateM3Position(at) + inSquare * CellPitch);
}

// ---- What is shown

void EditorBoard::OnBoardChanged() {
    // Comes before the check, so that closing a tier empties the board too.
    Clear();
    if (!IsOpen()) return;
    squares.Resize(Tier().MaxRows(), Tier().MaxColumns());
    // The new tier may have other measures, so the scale is worked out again.
    FitInto(room);
    for (int row = 0; row < Tier().MaxRows(); ++row)
        for (int column = 0; column < Tier().MaxColumns(); ++column) changed.insert({row, column});
}

void EditorBoard::Clear() {
    // Squares still waiting belong to the old board and must not be dressed on the next one.
    changed.clear();
    Despawn(drawnHeart);
    for (Square& square : squares) {
        if (square.cell) board_view::Match3Pool().Despawn(*square.cell.GetObject());
        Despawn(square.things);
    }
    // The grid may shrink only after its views are back in the pool, because it holds their
    // handles.
    squares.Resize(0, 0);
    // Without a square Highlight returns before it reads the tier, so this also works when none is
    // open.
    Highlight(std::nullopt);
}

void EditorBoard::Despawn(std::vector<Spawned<>>& things) {
    for (const Spawned<>& thing : things)
        if (thing) board_view::Match3Pool().Despawn(*thing);
    things.clear();
}

// Each square draws the edges that it has towards the others.
void EditorBoard::LateUpdate() {
    if (changed.empty() || !IsOpen()) return;
    // A set, so that squares near several changes are dressed once: two changed neighbours give 12
    // cells, not 18. Places beyond the edge get in here and are dropped by Contains below.
    std::set<std::pair<int, int>> around;
    for (const auto& [row, column] : changed)
        for (int down = -1; down <= 1; ++down)
            for (int right = -1; right <= 1; ++right) around.insert({row + down, column + right});
    for (const auto& [row, column] : around)
        if (squares.Contains({row, column})) ShowCell({row, column});
    // The set is emptied before the loop, so a square marked meanwhile waits for the next step.
    for (const auto& [row, column] : std::exchange(changed, {}))
        if (squares.Contains({row, column})) ShowThings({row, column});
}

void EditorBoard::ShowCell(Position at) {
    const engine::M3Cell* cell = Tier().cells.At(at);
    Spawned<board_view::BaseCellView>& view = squares.Ref(at).cell;
    // A hole keeps no cell view. The handle is emptied after the despawn, so that a cell put here
    // later spawns a new one.
    if (!cell) {
        if (view) board_view::Match3Pool().Despawn(*view.GetObject());
        view = {};
        return;
    }
    const board_view::M3ElementsConfig& look = board_view::PresentLook();
    // A view that is already there is dressed again, which is why the branches below also take
    // away a topaz or blocker that is gone.
    if (!view) view = board_view::SpawnView<board_view::BaseCellView>(look.CellView, "Cell"_template);
    if (!view) return;
    view.GetObject()->SetParent(&GetObject());
    view.GetObject()->SetPosition(Tier().GenerateM3Position(at));
    view.GetObject()->SetScale(1);
    board_view::DressCell(Tier(), *cell, *view);
    view->ConfigCellStatic(true, cell->hasSpawner, cell->spawnerLevel, cell->portalEnter, cell->portalExit, false);
    // Several cells may point to one topaz; it is drawn just on the square that it gives as its
    // position.
    if (cell->topaz && cell->topaz->GetPosition() == at)
        board_view::DressTopaz(*cell->topaz, look, *view);
    else
        view->SetTopazView({});
    if (!cell->blocker) return view->SetBlockerView({}, 0);
    const M3CellBlockerKind kind = cell->blocker->cellBlockerKind;
    board_view::DressCover(kind, *cell, look, *view);
    auto* cover = dynamic_cast<board_view::M3BaseCoverView*>(view->BlockerView());
    if (!cover) return;
    const bool isSlime = kind == M3CellBlockerKind::Slime;
    const bool hasSides = kind != M3CellBlockerKind::Snow;
    // Slime joins on the four sides and the four corners, snow nowhere, and the other kinds on the
    // sides alone.
    const NeighbourFlags joins{hasSides, hasSides, hasSides, hasSides, isSlime, isSlime, isSlime, isSlime};
    cover->SetCellPosition(at);
    cover->UpdateVisualMain(cell->blocker->lives, joins);
    // The flag for the second layer is true at exactly 2 lives; honey is left out.
    if (kind != M3CellBlockerKind::Honey) cover->UpdateVusualForOtherLives(2, cell->blocker->lives == 2, joins);
}

void EditorBoard::ShowThings(Position at) {
    std::vector<Spawned<>>& things = squares.Ref(at).things;
    // The list is rebuilt from nothing, or each change would lay a second set of views over the
    // first.
    Despawn(things);
    if (const engine::M3Conveyor* belt = Tier().conveyors.At(at)) {
        const auto view = board_view::SpawnView<board_view::M3BaseConveyorView>(board_view::PresentLook().Conveyor,
                                                                                "Conveyor"_template);
        if (Keep(view, things)) board_view::DressBelt(Tier(), *belt, FlagsOf(belt->connectDirections), *view);
    }
    // A square can have a wall in both grids, so both are asked, and an empty one is skipped.
    for (const engine::M3Wall* wall : {Tier().horWalls.At(at), Tier().vertWalls.At(at)}) {
        if (!wall) continue;
        const auto view = board_view::Match3Pool().Spawn<board_view::M3WallView>("Wall"_template);
        if (Keep(view, things)) board_view::DressWall(Tier(), *wall, *view);
    }
    // Casting a null pointer gives null, so a square without a way needs no check of its own.
    if (const auto* way = dynamic_cast<const engine::M3HeartsLine*>(Tier().elemWays.At(at))) ShowWay(*way, things);
    if (const engine::M3Element* piece = Tier().elements.At(at)) ShowPiece(*piece, things);
    ShowMarks(at, things);
}

// Makes the view a child of the board and stores its handle without the type, so that one list can
// hold belts, walls and pieces and Despawn can return them all alike.
template <typename Shown>
bool EditorBoard::Keep(const Spawned<Shown>& view, std::vector<Spawned<>>& things) {
    if (!view) return false;
    view.GetObject()->SetParent(&GetObject());
    things.push_back({view.GetObject(), *view.GetObject(), platform::Pool::HandOut(*view.GetObject())});
    return true;
}

// The handle may be empty when nothing was spawned, so callers test it before they dress the view.
Spawned<board_view::M3ElementView> EditorBoard::AddPieceView(Position at, std::vector<Spawned<>>& things) {
    const auto view = board_view::SpawnView<board_view::M3ElementView>(board_view::PresentLook().ElementView,
                                                                       "M3ElementView"_template);
    if (Keep(view, things)) view.GetObject()->SetPosition(Tier().GenerateM3Position(at));
    return view;
}

void EditorBoard::ShowPiece(const engine::M3Element& piece, std::vector<Spawned<>>& things) {
    const auto view = AddPieceView(piece.GetPosition(), things);
    if (!view) return;
    board_view::DressPiece(piece, board_view::PresentLook(), JoinsOf(piece), *view);
    if (view->GetElemView()) view->Show(false);
}

void EditorBoard::ShowWay(const engine::M3HeartsLine& way, std::vector<Spawned<>>& things) {
    if (const auto view = AddPieceView(way.GetPosition(), things))
        board_view::DressHeartWay(way, board_view::PresentLook(), *view);
}

// Returns the mark so that the caller can turn, tint or move it; when none could be spawned the
// handle is empty and nothing is stored.
Spawned<> EditorBoard::AddMark(const char* name, Position at, std::vector<Spawned<>>& things) {
    const Spawned<> mark = board_view::Match3Pool().Spawn(name, &GetObject());
    if (!mark) return mark;
    mark->SetPosition(Tier().GenerateM3Position(at));
    things.push_back(mark);
    return mark;
}

void EditorBoard::ShowMarks(Position at, std::vector<Spawned<>>& things) {
    const engine::M3Cell* cell = Tier().cells.At(at);
    // Leaves here because the marks below read the cell, and a hole has none.
    if (!cell) return void(AddMark("Editor Hole"_template, at, things));  // where a square could be
    if (Tier().keysBunchSpawnIgnores.At(at)) AddMark("Editor No Keys"_template, at, things);
    if (cell->dynamicBlocker)
        if (const Spawned<> mist = AddMark("Editor Mist"_template, at, things))
            mist->Find<stage::SpriteView>()->SetColor(ColorOfMist(cell->dynamicBlocker->lives));
    if (isGravityShown)
        if (const Spawned<> arrow = AddMark("Editor Gravity"_template, at, things)) {
            const ArrowLook look = LookOf(cell->gravity);
            arrow->SetAngle(look.angle);
            arrow->Find<stage::SpriteView>()->SetColor(look.color);
        }
    // The entrance alone draws the line, so a pair gets one. It is kept with the things of the
    // entrance's square and is made anew when that square is marked.
    if (cell->portalEnter && cell->portalEnter->pair) ShowPortalLine(*cell->portalEnter, things);
}

void EditorBoard::ShowPortalLine(const engine::M3Portal& enter, std::vector<Spawned<>>& things) {
    const Vector2 from = Tier().GenerateM3Position(enter.cell->GetPosition());
    const Vector2 way = Tier().GenerateM3Position(enter.pair->cell->GetPosition()) - from;
    const Spawned<> line = AddMark("Editor Portal Line"_template, enter.cell->GetPosition(), things);
    if (!line) return;
    // The sprite lies with its middle halfway and is turned along the way. From (0, 0) to (1, 1)
    // it sits at (0.5, 0.5), at 45 degrees, and is about 1.41 long.
    line->SetPosition(from + way / 2);
    line->SetAngle(std::atan2(way.y, way.x) * 180 / M_PI);
    // The lower limit keeps some length when both ends share a place.
    line->Find<stage::SpriteView>()->SetSize({std::max(way.Length(), 0.01), 0.07});
}

void EditorBoard::OnRocketMade(int id) { platform::LogInfo("ROCKET ID = {}", id); }

void EditorBoard::OnHeartDrawn() {
    // The heart is drawn anew at each call, and when the editor has none any more this leaves
    // nothing of it.
    Despawn(drawnHeart);
    const engine::M3HeartsElem* heart = editor->groups.DrawnHeart();
    if (!heart) return;
    for (const engine::M3HeartsLine* line : heart->wayPoints) ShowWay(*line, drawnHeart);
    ShowPiece(*heart, drawnHeart);
    // With a single way point only the heart itself is shown; its pair appears from the second one
    // on.
    if (heart->wayPoints.size() > 1) ShowPiece(*heart->PairedHeart(), drawnHeart);
}

void EditorBoard::ShowGravity(bool isShown) {
    // Arrows are made in ShowMarks, so a real change marks all the squares. With no board there
    // are none to mark, and the flag is used when one opens.
    if (std::exchange(isGravityShown, isShown) == isShown) return;
    for (int row = 0; row < squares.Rows(); ++row)
        for (int column = 0; column < squares.Columns(); ++column) changed.insert({row, column});
}

// Lights the whole square for the centre or for no side, and otherwise a thin bar over the edge.
// For the top the bar is a pitch wide and 0.18 high, half a pitch above the middle.
void EditorBoard::Highlight(std::optional<Position> square, LevelGridCellSide side) {
    highlight->GetObject().SetActive(square.has_value());
    if (!square) return;
    constexpr double Thin = 0.18;
    const bool isLying = side == LevelGridCellSide::kTop || side == LevelGridCellSide::kBottom;
    const bool isWhole = side == LevelGridCellSide::kCenter || side == LevelGridCellSide::kNone;
    const Vector2 toSide = isWhole                              ? Vector2{}
                           : side == LevelGridCellSide::kTop    ? Vector2{0, 0.5}
                           : side == LevelGridCellSide::kBottom ? Vector2{0, -0.5}
                           : side == LevelGridCellSide::kLeft   ? Vector2{-0.5, 0}
                                                                : Vector2{0.5, 0};
    highlight->GetObject().SetPosition(Tier().GenerateM3Position(*square) + toSide * CellPitch);
    highlight->SetSize(isWhole   ? Vector2{CellPitch, CellPitch}
                       : isLying ? Vector2{CellPitch, Thin}
                                 : Vector2{Thin, CellPitch});
}

}  // namespace tools
