/*
 * Builds, updates and removes the views of cells and what lies on or between them: covers, mist,
 * walls, conveyors, heart ways and connection lines. Each create method spawns a view, registers
 * it under its engine object and then dresses it; the update and remove methods find it again
 * through that register. Covers and mist are drawn according to their neighbours, so an update
 * also asks about the cells around. The delayed variants schedule the plain ones and pass the
 * delay on as the moment to ask the board about.
 */
#include "board_view/visualizer/cell_building.h"

#include "board_view/angle_of.h"
#include "board_view/effects/particle_list.h"
#include "engine/board/tiles.h"
#include "platform/asked_names.h"
#include "platform/log.h"

namespace board_view {
namespace {

using engine::M3CellBlockerKind;

constexpr int MostLivesOfACover = 2;

// Takes a smart pointer as well as a plain one, and no blocker counts as 0 lives. A timing of
// exactly 0 means the present lives; any other asks the blocker what it will have at that time.
int LivesAt(const auto& blocker, double timing, bool isGrowing) {
    if (!blocker) return 0;
    return timing == 0 ? blocker->lives : blocker->GetLivesAtTiming(timing, isGrowing);
}

}  // namespace

platform::Routine CellBuilding::ResetViews() {
    // Emptied before the wait, so that no lookup in these registers finds an old view while the
    // board is being cleared.
    m_wallViews.Clear();
    m_conveyorViews.Clear();
    m_visualConnectionLines.Clear();
    co_await ClearBoard();
}

void CellBuilding::ResetSortOrder() {
    kiteSortOrder = 0;
    elementsGroupDestroySortOrder = 0;
    notes.Reset();
}

void CellBuilding::PlayHeloweenParticles() {
    // Spawned on the first call and used again as long as the handle holds.
    if (!season) season = Match3Pool().Spawn("Season"_template, &rooms->container);
    if (!season) return;
    ParticleList clouds;
    clouds.Collect(*season);
    clouds.Play();
}

void CellBuilding::StopHeloweenParticles() {
    if (season) Remove(*season);
}

void CellBuilding::SetCullingBounds(Vector2 middle, Vector2 screen) {
    cullingMiddle = middle;
    // Both sides grow by the same factor, so the shape of the screen is kept and the offset is
    // what the height gains. For a screen of 10 by 20 and an offset of 2 the factor is 1.1, which
    // gives 11 by 22. The height must not be zero.
    cullingSize = screen * (1 + settings.cullingBoundsOffset / screen.y);
}

void CellBuilding::CreateM3CellView(M3Cell& cell, M3CellBlockerKind levelTileKind, M3Element* customSpawn) {
    const engine::Board& board = Board();
    const Spawned<BaseCellView> view = SpawnView<BaseCellView>(PresentLook().CellView, "Cell"_template);
    if (!view) return platform::LogWarning("No view for a cell");
    // Has to come before the blocker calls at the end, which look the view up in this register.
    m_cellViews.Set(cell, view);
    Object& object = *view.GetObject();
    object.SetParent(containers.cells);
    object.SetPosition(GenerateM3Position(cell.GetPosition()));
    object.SetScale(1);
    DressCell(board, cell, *view, customSpawn != nullptr);
    if (customSpawn) {
        // Not registered, so a lookup by element doesn't take this picture for a piece on the
        // board.
        const auto shown =
            CreateM3ElementView(*customSpawn, {.isRegistered = false, .parent = &view->CustomSpawnerContainer()});
        if (shown && shown->GetElemView())
            view->SetCustomSpawnerElemView(shown, SortOrderAt({board.MaxRows(), cell.col}));
    }
    // Several cells can refer to one topaz. Only the cell at the topaz's own position dresses it,
    // so it is drawn once.
    if (cell.topaz && cell.topaz->GetPosition() == cell.GetPosition()) DressTopaz(*cell.topaz, PresentLook(), *view);
    CreateM3BlockerViewForCell(cell, levelTileKind);
    CreateM3DynamicBlockerViewForCell(cell);
}

void CellBuilding::RemoveM3TopazView(M3Cell& cell) {
    BaseCellView* view = m_cellViews.Find(cell);
    if (!view) return;
    const Spawned<M3BaseView> topaz = view->TakeTopazView();
    // The first value speaks for the blocker and the second for the dynamic blocker; nullopt makes
    // no statement about either.
    view->UpdateCellBody(std::nullopt, std::nullopt);
    if (topaz) Remove(*topaz.GetObject());
}

// The kind comes from the caller, not from the cell's blocker. None is a normal case and returns
// quietly, while a missing view is logged.
void CellBuilding::CreateM3BlockerViewForCell(M3Cell& cell, M3CellBlockerKind kind) {
    if (kind == M3CellBlockerKind::None) return;
    BaseCellView* view = m_cellViews.Find(cell);
    if (!view) return platform::LogWarning("No view for cell [{}, {}]", cell.row, cell.col);
    DressCover(kind, cell, PresentLook(), *view);
}

void CellBuilding::CreateM3DynamicBlockerViewForCell(M3Cell& cell) {
    if (!cell.dynamicBlocker || cell.dynamicBlocker->kind == engine::M3CellDynamicBlockerKind::None) return;
    BaseCellView* view = m_cellViews.Find(cell);
    if (!view)
        return platform::LogWarning("Failed to find view for cell when creating dynamic blocker view at [{}, {}]",
                                    cell.row, cell.col);
    const ViewName name = PresentLook().CellDynamicBlockers.ViewFor(cell.dynamicBlocker->kind);
    if (name.empty())
        return platform::LogWarning("Failed to find cell dynamic blocker view for kind '{}'.",
                                    NameOf(cell.dynamicBlocker->kind));
    view->SetDynamicBlockerView(SpawnView<M3BaseView>(name, name), SortOrderAt(cell.GetPosition()));
}

bool CellBuilding::IsCellHasDynamicBlockerView(const M3Cell& cell) const {
    const BaseCellView* view = m_cellViews.Find(cell);
    return view && view->DynamicBlockerView();
}

// Redraws the cover as it will be at the given timing. The neighbours are asked about the same
// moment, so that the edges of adjoining covers match.
void CellBuilding::UpdateCellBlockerView(M3Cell& cell, M3Cell* topazCell, M3CellBlockerKind kind, double timing) {
    BaseCellView* view = m_cellViews.Find(cell);
    if (!view || kind == M3CellBlockerKind::None) return;
    const int lives = LivesAt(cell.blocker, timing, kind == M3CellBlockerKind::Honey);
    auto* cover = dynamic_cast<M3BaseCoverView*>(view->BlockerView());
    if (cover) {
        // Slime that shares its cell with a topaz is drawn in full as long as it has a life: 1
        // life is shown as 2. topazCell lets the caller claim a topaz that the cell itself doesn't
        // hold.
        const bool isUnderATopaz = lives >= 1 && (cell.topaz || topazCell) && kind == M3CellBlockerKind::Slime;
        cover->SetCellPosition(cell.GetPosition());
        cover->UpdateVisualMain(
            isUnderATopaz ? MostLivesOfACover : lives,
            AskNeighbours(cell.GetPosition(), [&](Position there) { return Board().GetCellBlockerAt(there, timing); }));
    }
    // Also runs for a view without a cover, so the body learns of the lost blocker in any case.
    view->UpdateCellBody(lives == 0, std::nullopt);
    if (!cover || kind == M3CellBlockerKind::Honey) return;
    const auto isFull = [&](Position there) {
        const engine::M3CellBlocker* blocker = Board().GetCellBlockerAt(there, timing);
        return blocker && LivesAt(blocker, timing, false) == MostLivesOfACover;
    };
    // Goes by the real lives, not the raised number: slime with 1 life under a topaz gets the full
    // main picture but no second layer. Honey has returned before this.
    cover->UpdateVusualForOtherLives(MostLivesOfACover, lives == MostLivesOfACover,
                                     AskNeighbours(cell.GetPosition(), isFull));
}

void CellBuilding::UpdateCellBlockerViewDelayed(M3Cell& cell, M3Cell* topazCell, M3CellBlockerKind kind,
                                                double timing) {
    const BaseCellView* view = m_cellViews.Find(cell);
    if (!view || !view->BlockerView()) return;
    // The timing serves twice, as the moment of the step and as the time for which lives are
    // asked. The cell is held by reference and must live until then.
    At(timing, [this, &cell, topazCell, kind, timing] { UpdateCellBlockerView(cell, topazCell, kind, timing); });
}

void CellBuilding::UpdateCellDynamicBlockerView(M3Cell& cell, double timing) {
    BaseCellView* view = m_cellViews.Find(cell);
    if (!view) return;
    // The cell's own lives are the present ones, whereas its neighbours are asked about the given
    // timing.
    const int lives = cell.dynamicBlocker ? cell.dynamicBlocker->lives : 0;
    if (auto* mist = dynamic_cast<M3BaseCoverView*>(view->DynamicBlockerView())) {
        mist->SetCellPosition(cell.GetPosition());
        mist->UpdateVisualMain(lives, AskNeighbours(cell.GetPosition(), [&](Position there) {
                                   return Board().GetCellDynamicBlockerAt(there, timing);
                               }));
    }
    view->UpdateCellBody(std::nullopt, lives == 0);
    if (lives == 0) view->SetDynamicBlockerView({}, 0);  // mist that comes back gets a new view
}

void CellBuilding::UpdateCellDynamicBlockerViewDelayed(M3Cell& cell, double delay) {
    if (!IsCellHasDynamicBlockerView(cell)) return;
    At(delay, [this, &cell, delay] { UpdateCellDynamicBlockerView(cell, delay); });
}

void CellBuilding::CreateWallView(engine::M3Wall& wall) {
    const Spawned<M3WallView> view = Match3Pool().Spawn<M3WallView>("Wall"_template, containers.walls);
    if (!view) return platform::LogWarning("No view for a wall");
    m_wallViews.Set(wall, view);
    DressWall(Board(), wall, *view);
}

// A wall without a view is passed over here, while RemoveM3WallView logs it.
void CellBuilding::UpdateM3WallView(const engine::M3Wall& wall, int lives) {
    if (M3WallView* view = m_wallViews.Find(wall)) view->UpdateWallDynamic(wall.horizontal, wall.isDestroyable, lives);
}

void CellBuilding::RemoveM3WallView(const engine::M3Wall& wall) {
    const Spawned<M3WallView> view = m_wallViews.Take(wall);
    if (!view) return platform::LogWarning("No view for removing wall");
    Remove(*view.GetObject());
}

void CellBuilding::CreateConveyorView(engine::M3Conveyor& conveyor) {
    const Spawned<M3BaseConveyorView> view = SpawnView<M3BaseConveyorView>(PresentLook().Conveyor, "Conveyor"_template);
    if (!view) return platform::LogWarning("No view for a conveyor");
    m_conveyorViews.Set(conveyor, view);
    view.GetObject()->SetParent(containers.conveyor);
    DressBelt(Board(), conveyor,
              AskNeighbours(conveyor.GetPosition(),
                            [&](Position there) { return rooms->tiles.GetConveyorInsideGroup(conveyor, there); }),
              *view);
}

void CellBuilding::CreateHeartWayView(engine::M3HeartsLine& way) {
    const Spawned<M3ElementView> composite = CreateElementViewGeneric(way.GetPosition());
    if (!composite) return;
    m_heartLineViews.Set(way, composite);
    DressHeartWay(way, PresentLook(), *composite);
}

void CellBuilding::RemoveHeartWay(const engine::M3HeartsLine& way) {
    if (const Spawned<M3ElementView> view = m_heartLineViews.Take(way)) Remove(*view.GetObject());
}

void CellBuilding::CreateLine(const M3Element& from, const M3Element& to) {
    const Spawned<VisualConnectionLine> line =
        Match3Pool().Spawn<VisualConnectionLine>("Connection Line"_template, containers.connectionLine);
    if (!line) return;
    // Registered under the element where the line ends, which is why RemoveLine needs no more than
    // that one.
    m_visualConnectionLines.Set(to, line);
    // Rows grow downwards and y grows upwards, hence the swapped order. From row 3, column 2 to
    // row 2, column 3 the way is (1, 1).
    const Vector2 way{static_cast<double>(to.col - from.col), static_cast<double>(from.row - to.row)};
    // A diagonal neighbour is farther away by the square root of 2, and 2 * 1.41 is about 2.8.
    line->SetLineScale(way.x != 0 && way.y != 0 ? Vector2{2.8, 2} : Vector2{2, 2});
    Object& object = *line.GetObject();
    object.SetScale(1);
    object.SetAngle(AngleOf(way));
    object.SetWorldPosition(GetVisualPosition(from));
    line->Play();
}

void CellBuilding::RemoveLine(const M3Element& to) {
    const Spawned<VisualConnectionLine> line = m_visualConnectionLines.Take(to);
    if (!line) return;
    line->Stop();
    Remove(*line.GetObject());
}

}  // namespace board_view
