/*
 * Makes the views of pieces, keeps them in step with the model and takes them away. A composite
 * view holds the view of the piece and, if there is one, of the blocker that covers it; it is
 * spawned, registered by piece and then dressed. Pieces that leave through a portal have their
 * views in a second map, by number, and ViewInSight prefers those. Delayed work either keeps a
 * handle and tests it when the time comes, or looks the view up anew. A missing view is no error:
 * the work is skipped, in some places with a warning.
 */
#include "board_view/visualizer/piece_building.h"

#include "board_view/pieces/tiled_views.h"
#include "engine/board/m3_data_helper.h"
#include "engine/board/tiles.h"
#include "engine/board/turn_facts.h"
#include "engine/model/special_elements.h"
#include "platform/log.h"

namespace board_view {
namespace {

using engine::M3DataHelper;

// A mark and not a length of time. UpdateTilableElementsBlockers compares with it exactly, and
// JoinsOf passes it where a timing is asked for.
constexpr double AtOnce = -1;
constexpr double JustAfter = 0.001;       // what the damage of the same moment has changed is seen then
constexpr double BushShowsBefore = 0.03;  // seconds before the bush counts as grown
// A piece that becomes selectable later than this does not take part in the gravity effect.
constexpr double FreeToMove = 0.1;

}  // namespace

// Without a parent the view goes under containers.elements. If nothing could be spawned, the empty
// handle is returned and callers must test it.
Spawned<M3ElementView> PieceBuilding::CreateElementViewGeneric(Position at, Object* parent) {
    const Spawned<M3ElementView> composite =
        SpawnView<M3ElementView>(PresentLook().ElementView, "M3ElementView"_template);
    if (!composite) return composite;
    Object& object = *composite.GetObject();
    object.SetParent(parent ? parent : containers.elements);
    object.SetPosition(GenerateM3Position(at));
    return composite;
}

Spawned<M3ElementView> PieceBuilding::CreateM3ElementView(M3Element& element, How how) {
    const Spawned<M3ElementView> composite = CreateElementViewGeneric(element.GetPosition(), how.parent);
    if (!composite) return composite;
    // An unregistered view is not found by a lookup for its piece, so the caller has to hold on to
    // the returned handle.
    if (how.isRegistered) m_elementViews.Set(element, composite);
    DressPiece(element, PresentLook(), JoinsOf(element), *composite, how.forDestroy);
    return composite;
}

// Piece and cover are asked separately, since either may be tileable without the other. What is
// not tileable keeps the default joins.
PieceJoins PieceBuilding::JoinsOf(const M3Element& element) const {
    PieceJoins joins;
    if (M3DataHelper::IsElementTileable(element))
        joins.piece = ToFlags(rooms->tiles.GetTileConnections(element, AtOnce, false));
    if (M3DataHelper::IsElementBlockerTilable(element.blocker.get()))
        joins.cover = ToFlags(rooms->tiles.GetBlockerTileConnections(element, false));
    return joins;
}

// An entry in the map must hold at least one view, because front() is taken without a test. That
// view may itself be gone, and then the answer is null even if the piece has a registered view.
M3ElementView* PieceBuilding::ViewInSight(const M3Element& element) const {
    const auto leaving = m_teleportedM3ElementViews.find(element.number);
    return leaving == m_teleportedM3ElementViews.end() ? GetElementView(element) : leaving->second.front().Get();
}

void PieceBuilding::ShowElementView(M3Element& element) {
    M3ElementView* view = ViewInSight(element);
    if (!view) return platform::LogWarning("No view for element elem");
    view->UpdateElemLives(element.lives);
    // The order comes from the square where the view is seen, not from the position of the piece,
    // so a piece that is still on its way is sorted by where it is drawn.
    view->SetSortOrder(SortOrderAt(Board().TransformPointToGrid(view->GetObject().WorldPosition())));
    view->Show(false);
}

void PieceBuilding::CreateAndShowElementView(M3Element& element) {
    if (const auto view = CreateM3ElementView(element, {}); view && view->GetElemView()) view->Show(true);
}

// A piece that is still leaving through a portal has more than one view.
void PieceBuilding::UpdateElementView(M3Element& element) {
    if (M3ElementView* view = GetElementView(element)) {
        DressElement(element, PresentLook(), *view);
        if (auto* ice = dynamic_cast<M3BaseIceView*>(view->BlockerView())) ice->SetElement(element);
    }
    const auto found = m_teleportedM3ElementViews.find(element.number);
    if (found == m_teleportedM3ElementViews.end()) return;
    for (const Spawned<M3ElementView>& leaving : found->second)
        if (leaving) DressElement(element, PresentLook(), *leaving);
}

// The view leaves the map but not the scene. The caller receives the handle and decides what
// becomes of the object.
Spawned<M3ElementView> PieceBuilding::TakeView(const M3Element& element) {
    const Spawned<M3ElementView> view = m_elementViews.Take(element);
    if (!view) platform::LogWarning("No view for removing element");
    return view;
}

bool PieceBuilding::TryRemoveM3ElementViewForElem(M3Element& element) {
    const Spawned<M3ElementView> view = TakeView(element);
    if (view) Remove(*view.GetObject());
    return bool(view);
}

// True means that the removal is planned, not done. Without a view the call goes straight to the
// plain removal, which logs the warning and returns false.
bool PieceBuilding::TryRemoveM3ElementViewForElemDelayed(double delay, M3Element& element) {
    if (!GetElementView(element)) return TryRemoveM3ElementViewForElem(element);
    At(delay, [this, &element] { TryRemoveM3ElementViewForElem(element); });
    return true;
}

// The view is unregistered and not passed to Remove, so another one can be registered for the same
// piece.
void PieceBuilding::ChangeElementToBonus(M3Element& element) { TakeView(element); }

// The colour has no name because it is not used; the lives alone are passed on.
void PieceBuilding::UpdateM3ElementViewForElement(M3Element& element, M3Color, int lives) {
    UpdateElemLives(element, lives);
}

void PieceBuilding::UpdateElemLives(M3Element& element, int lives) {
    if (M3ElementView* view = ViewInSight(element); view && view->GetElemView()) view->UpdateElemLives(lives);
}

void PieceBuilding::UpdateM3BlockerViewForElement(M3Element& element, int lives) {
    if (M3ElementView* view = ViewInSight(element))
        view->UpdateBlockerLives(lives);
    else if (element.lives > 0)
        platform::LogWarning("No elem view for blockerview update");
}

void PieceBuilding::RemoveM3BlockerViewForElem(M3Element& element) {
    if (M3ElementView* view = ViewInSight(element)) {
        // The composite gives up its cover first and the cover's object is removed afterwards, so
        // the composite does not keep a removed cover. The piece itself stays.
        if (const Spawned<M3BaseView> cover = view->ResetBlockerView()) Remove(*cover.GetObject());
    } else if (element.lives > 0) {
        platform::LogWarning("No view for blocker removing");
    }
}

void PieceBuilding::UpdateMoldCounter(engine::M3MoldElem& mold, int targetCount) {
    if (auto* view = PieceViewOf<M3BaseMoldView>(mold)) view->UpdateCounterTo(targetCount);
}

void PieceBuilding::PlayViewSound(M3Element& element, engine::ViewSound sound) {
    if (M3BaseView* view = PieceViewOf<M3BaseView>(element)) view->PlaySFX(sound);
}

void PieceBuilding::ShowRoomObjectIcon(M3Element& element) {
    // Without a room object the view gets an empty name along with false, and the rooms are not
    // asked for one.
    if (M3BaseView* view = PieceViewOf<M3BaseView>(element))
        view->SetRoomObject(element.isHaveRoomObject, element.isHaveRoomObject ? rooms->RoomObject() : "");
}

// Shifts the pieces that could fall, one after another. The wait is a multiple of the cell's
// gravityOrder: with a step of 0.05, a cell of order 3 starts after 0.15.
void PieceBuilding::ShowGravityEffect() {
    for (M3ElementView* view : m_elementViews.All()) {
        const M3Element* element = view->ElemData();
        const M3Cell* cell = element ? Board().GetCellAt(element->GetPosition()) : nullptr;
        // The cell is tested first, because it is null for a view without a piece and the later
        // tests use both. Order 0 takes the cell out of the effect.
        if (!cell || element->selectionAvailableDelay > FreeToMove || cell->gravityOrder == 0 ||
            !Board().IsElementCanFallDown(*element))
            continue;
        view->AnimateGravityShift(cell->gravity, settings.gravityShiftElementDelay * cell->gravityOrder,
                                  settings.gravityShiftCurve);
    }
}

// An empty result lets the caller tell a piece without a view from one that stands at the origin.
std::optional<Vector2> PieceBuilding::TryGetVisualPosition(const M3Element& element) const {
    M3ElementView* view = GetElementView(element);
    return view ? std::optional(view->PushTrans().WorldPosition()) : std::nullopt;
}

std::optional<Vector2> PieceBuilding::GetBlockerVisualPosition(const M3Element& element) const {
    const M3ElementView* view = GetElementView(element);
    if (!view || !view->BlockerView()) return std::nullopt;
    return view->BlockerView()->GetObject().WorldPosition();
}

// Zero means that there is nothing to wait for, be it for want of a view or because the view is of
// another kind.
double PieceBuilding::GetFlyingObjectDelay(const M3Element& element) const {
    const auto* view = PieceViewOf<M3BaseMatchRoundView>(element);
    return view ? view->GetAnimationLength() : 0;
}

Vector2 PieceBuilding::GetFlyingObjectOffset(const M3Element& element) const {
    const auto* view = PieceViewOf<M3BaseMatchRoundView>(element);
    return view ? view->GetActualOffset() : Vector2();
}

// Lives and joins are read for the same timing, so that the picture does not mix two states of the
// board.
void PieceBuilding::UpdateTileableViewForElem(const M3Element& element, M3ElementView& composite, double timing) const {
    auto* view = dynamic_cast<M3TileableBaseView*>(composite.GetElemView());
    if (!view) return;
    view->UpdateVisual(element.GetLivesAtTiming(timing, false),
                       ToFlags(rooms->tiles.GetTileConnections(element, timing, false)));
    view->UpdateDestroyTargetColor(element.destroyColor);
}

void PieceBuilding::UpdateTilableViewForElemBlocker(const M3Element& element, M3ElementView& composite) const {
    auto* view = dynamic_cast<M3TileableBaseView*>(composite.BlockerView());
    // The view and the model are both tested, since a cover can still be shown when the piece no
    // longer has a blocker.
    if (view && element.blocker)
        view->UpdateVisual(element.blocker->lives, ToFlags(rooms->tiles.GetBlockerTileConnections(element, false)));
}

void PieceBuilding::UpdateTileableElements(const engine::ElementList& elements, double delay) {
    // The same shifted time is used for the wait and for the question to the model. A delay of 0.5
    // updates at 0.501 and asks for the state at 0.501.
    const double timing = delay + JustAfter;
    for (M3Element* element : elements)
        At(timing, [this, element, timing] {
            if (M3ElementView* view = GetElementView(*element)) UpdateTileableViewForElem(*element, *view, timing);
        });
}

void PieceBuilding::UpdateTilableElementsBlockers(const engine::ElementList& elements, double delay) {
    for (M3Element* element : elements) {
        const auto update = [this, element] {
            if (M3ElementView* view = GetElementView(*element)) UpdateTilableViewForElemBlocker(*element, *view);
        };
        // With AtOnce the update is done before the method returns. A delay of 0 is not the same,
        // as it goes through At.
        if (delay == AtOnce)
            update();
        else
            At(delay, update);
    }
}

// A late icon is blanked now with None and set when its time comes, so the old one is not seen in
// between. A delay up to CalculationsDelay counts as now. The room object's icon is renewed at
// once in either case.
void PieceBuilding::ShowBonusIcon(M3Element& element, M3ElementKind bonus, double delay, bool isHorizontal) {
    const Spawned<M3ElementView> view = m_elementViews.Held(element);
    if (!view) return;
    if (delay <= engine::TurnFacts::CalculationsDelay) {
        view->ShowBonusIcon(bonus, isHorizontal);
    } else {
        view->ShowBonusIcon(M3ElementKind::None, isHorizontal);
        At(delay, [view, bonus, isHorizontal] {
            if (view) view->ShowBonusIcon(bonus, isHorizontal);
        });
    }
    ShowRoomObjectIcon(element);
}

// The marble's view is made and registered now but shown after the delay, when the bomb's view is
// taken away first. The order is read now, from the square that the bomb holds at the call.
void PieceBuilding::ReplaceIceBombView(M3Element& bomb, double delay, M3Element& marble) {
    const Spawned<M3ElementView> next = CreateM3ElementView(marble, {});
    const int order = SortOrderAt(bomb.GetPosition());
    At(delay, [this, &bomb, next, order] {
        TryRemoveM3ElementViewForElem(bomb);
        if (!next || !next->GetElemView()) return;
        next->UpdateElemLives(1);
        next->SetSortOrder(order);
        next->Show(false);
    });
}

// The cover is put on at once and shown later, so the blocker must exist when this is called.
void PieceBuilding::CreateIceBlockerView(double delay, M3Element& element) {
    const Spawned<M3ElementView> view = m_elementViews.Held(element);
    if (!view || !element.blocker) return;
    DressBlocker(element, PresentLook(), *view);
    const int order = SortOrderAt(element.GetPosition());
    At(delay, [view, order] {
        if (!view) return;
        view->SetSortOrder(order);
        view->Show(false);
    });
}

// Unlike the ice, the vine is put on after the delay. Its blocker is therefore tested then, and
// its joins with the neighbours are those of that moment. The sort order is still the one from the
// time of the call.
void PieceBuilding::CreateVineBlockerView(double delay, M3Element& element) {
    const Spawned<M3ElementView> view = m_elementViews.Held(element);
    const int order = SortOrderAt(element.GetPosition());
    At(delay, [this, view, order, &element] {
        if (!view || !element.blocker) return;
        DressBlocker(element, PresentLook(), *view);
        UpdateTilableViewForElemBlocker(element, *view);
        view->SetSortOrder(order);
        view->Show(false);
    });
}

// With a delay of 0.5 the view is made at 0.47. It is placed by the bush's own position when made,
// while the given square decides the sort order.
void PieceBuilding::CreateBushView(Position at, M3Element& bush, double delay) {
    At(delay - BushShowsBefore, [this, at, &bush] {
        const Spawned<M3ElementView> view = CreateM3ElementView(bush, {});
        if (!view || !view->GetElemView()) return;
        view->SetSortOrder(SortOrderAt(at));
        view->Show(false);
    });
}

void PieceBuilding::SetLampSpriteWithDelay(M3Element& jar, double delay, M3Color color) {
    // The delay is handed to the view and not to At, so the view is looked up now, and a jar
    // without one is skipped.
    if (auto* view = PieceViewOf<M3BaseJarView>(jar)) view->SetLampSpriteWithDelay(delay, color);
}

void PieceBuilding::SetTaskAmount(M3Element& rocket, int amount, std::optional<double> delay) {
    auto* view = PieceViewOf<M3BaseRocketView>(rocket);
    if (!view) return;
    // An absent delay sets the amount directly. A delay of 0 is still a delay and takes the first
    // branch.
    if (delay)
        view->SetTaskAmountWithDelay(amount, *delay);
    else
        view->SetTaskAmount(amount);
}

}  // namespace board_view
