/*
 * Shows a cell's gravity and portal marks and carries the views that lie on it: blocker, dynamic
 * blocker, topaz and the spawner's element. Each has a slot, and a view that is replaced goes back
 * to the pool, as do all four when the cell itself is despawned.
 */
#include "board_view/cells/base_cell_view.h"

#include "board_view/match3_pool.h"

namespace board_view {
namespace {

void GiveBack(auto& slot) {
    if (slot) Match3Pool().Despawn(*slot.GetObject());
    // Emptied at once, so a second call can't give the same view back again.
    slot = {};
}

}  // namespace

void BaseCellView::SetGravity(engine::M3Direction gravity, bool goesOn) {
    if (gravityFrame) gravityFrame->SetAngle(engine::Rotate(gravity, 0.0));
    if (gravityMark) gravityMark->SetActive(goesOn && gravity != engine::M3Direction::Down);  // down needs no mark
}

void BaseCellView::SetPortalDirection(engine::M3Direction direction, bool isEnter) {
    // Without an enter mark the exit mark is turned, even for an entrance.
    const auto& mark = isEnter && portalEnterMark ? portalEnterMark : portalExitMark;
    if (mark) mark->SetAngle(engine::Rotate(direction, 0.0));
}

void BaseCellView::ShowPortals(bool enter, bool exit) const {
    if (portalEnterMark) portalEnterMark->SetActive(enter);
    if (portalExitMark) portalExitMark->SetActive(exit);
}

void BaseCellView::Carry(Spawned<M3BaseView>& slot, Spawned<M3BaseView> view, int sortOrder) {
    GiveBack(slot);
    slot = view;
    // An empty view just clears the slot.
    if (!view) return;
    view->SetSortOrder(sortOrder);
    Object& object = *view.GetObject();
    object.SetParent(&GetObject());
    // Set after the parent, so the view sits in the middle of this cell whatever its place was
    // before.
    object.SetPosition({});
    object.SetScale(1);
    object.SetActive(true);
}

void BaseCellView::SetBlockerView(Spawned<M3BaseView> view, int sortOrder) { Carry(blockerView, view, sortOrder); }

void BaseCellView::SetDynamicBlockerView(Spawned<M3BaseView> view, int sortOrder) {
    Carry(dynamicBlockerView, view, sortOrder);
}

void BaseCellView::SetTopazView(Spawned<M3BaseView> view) { Carry(topazView, view, 0); }

void BaseCellView::SetCustomSpawnerElemView(Spawned<M3ElementView> view, int sortOrder) {
    GiveBack(customSpawnerElementView);
    customSpawnerElementView = view;
    if (!view) return;
    Object& object = *view.GetObject();
    object.SetPosition({});
    object.SetScale(CustomSpawnerScale());
    // Keeps the element upright even if the cell is turned.
    object.SetWorldAngle(0);
    view->SetSortOrder(sortOrder);
    view->Show(true);
}

void BaseCellView::OnDespawned() {
    GiveBack(blockerView);
    GiveBack(dynamicBlockerView);
    GiveBack(topazView);
    GiveBack(customSpawnerElementView);
}

}  // namespace board_view
