#include "plain_board/plain_visualizer.h"

#include <algorithm>
#include <string_view>

#include "engine/board/board.h"
#include "engine/board/view_rooms.h"

namespace plain_board {
namespace {

BoardSkin& NoSkin() {
    static BoardSkin none;
    return none;
}

constexpr const char* Cells = "Cells";
constexpr const char* Covers = "Covers";
constexpr const char* Pieces = "Pieces";
constexpr const char* Mists = "Mists";

}  // namespace

PlainVisualizer::PlainVisualizer(BoardSkin* boardSkin) : skin(boardSkin ? *boardSkin : NoSkin()) {}

platform::Routine PlainVisualizer::ResetViews() {
    hint.Kill();
    pieces.clear();
    covers.clear();
    mists.clear();
    topazes.clear();
    heartWays.clear();
    darkened.clear();
    if (root) root->Destroy();
    root = nullptr;
    co_return;
}

std::vector<platform::Object*> PlainVisualizer::GetVisualContainers() const {
    if (!root) return {};
    return {root->Child(Cells), root->Child(Pieces)};
}

int PlainVisualizer::GetSortOrderForElementAtRow(engine::Position at) const { return at.Column * 10 + at.Row * 100; }

// Layers are drawn in the order of this list.
platform::Object& PlainVisualizer::Layer(const char* name) {
    if (!root) {
        root = platform::Object::Make("Board Views", &rooms->container);
        double depth = 0;
        for (const char* layer : {Cells, Covers, Pieces, Mists, EffectsLayer})
            platform::Object::Make(layer, root.Get()).SetDepth(depth--);
    }
    return *root->Child(name);
}

platform::Object& PlainVisualizer::NewView(const char* name, const char* layer, platform::Vector2 place) {
    platform::Object& view = platform::Object::Make(name, &Layer(layer));
    view.SetPosition(place);
    return view;
}

platform::Object& PlainVisualizer::ViewAt(CellViews& views, const char* layer, engine::Position at) {
    platform::Object*& view = views[{at.Row, at.Column}];
    if (!view) view = &NewView("Cover", layer, rooms->board.GenerateM3Position(at));
    return *view;
}

void PlainVisualizer::Remove(CellViews& views, engine::Position at) {
    const auto found = views.find({at.Row, at.Column});
    if (found == views.end()) return;
    found->second->Destroy();
    views.erase(found);
}

const PlainVisualizer::PieceView* PlainVisualizer::Find(const engine::M3Element& element) const {
    const auto found = pieces.find(&element);
    return found == pieces.end() ? nullptr : &found->second;
}

void PlainVisualizer::At(double time, std::function<void()> callback) {
    rooms->InsertCallback(time, std::move(callback));
}

void PlainVisualizer::CreateM3CellView(engine::M3Cell& cell, engine::M3CellBlockerKind, engine::M3Element*) {
    const engine::Position at = cell.GetPosition();
    if (!cell.isNoCell) skin.DressCell(NewView("Cell", Cells, rooms->board.GenerateM3Position(at)), cell);
    if (cell.dynamicBlocker) CreateM3DynamicBlockerViewForCell(cell);
    if (cell.topaz && cell.topaz->GetPosition() == at) skin.DressTopaz(ViewAt(topazes, Cells, at), *cell.topaz);
}

void PlainVisualizer::CreateWallView(engine::M3Wall& wall) {
    skin.DressWall(NewView("Wall", Pieces, rooms->board.GenerateM3Position(wall.GetPosition())), wall);
}

void PlainVisualizer::CreateHeartWayView(engine::M3HeartsLine& way) {
    skin.DressHeartWay(ViewAt(heartWays, Cells, way.GetPosition()), way);
}

void PlainVisualizer::CreateConveyorView(engine::M3Conveyor& conveyor) {
    skin.DressConveyor(NewView("Belt", Cells, rooms->board.GenerateM3Position(conveyor.GetPosition())), conveyor);
}

void PlainVisualizer::CreateElementView(engine::M3Element& element) {
    if (element.kind == engine::M3ElementKind::None) return;
    TryRemoveM3ElementViewForElem(element);
    platform::Object& place = NewView("Piece", Pieces, rooms->board.GenerateM3Position(element.GetPosition()));
    platform::Object& body = platform::Object::Make("Body", &place);
    body.SetActive(false);
    pieces[&element] = {&place, &body};
    Redress(element);
}

void PlainVisualizer::ShowElementView(engine::M3Element& element) {
    if (const PieceView* view = Find(element)) view->body->SetActive(true);
}

void PlainVisualizer::CreateAndShowElementView(engine::M3Element& element) {
    CreateElementView(element);
    ShowElementView(element);
}

void PlainVisualizer::UpdateElementView(engine::M3Element& element) { Redress(element); }

bool PlainVisualizer::TryRemoveM3ElementViewForElem(engine::M3Element& element) {
    const auto found = pieces.find(&element);
    if (found == pieces.end()) return false;
    found->second.place->Destroy();
    pieces.erase(found);
    if (const auto* large = dynamic_cast<const engine::M3MulticellElement*>(&element))
        for (const engine::Position offset : large->Fillers) RemoveFillerView(element.GetPosition() + offset);
    return true;
}

void PlainVisualizer::RemoveFillerView(engine::Position at) {
    const auto found = std::ranges::find_if(pieces, [at](const auto& view) {
        return engine::IsMulticellFillerKind(view.first->kind) && view.first->GetPosition() == at;
    });
    if (found == pieces.end()) return;
    found->second.place->Destroy();
    pieces.erase(found);
}

void PlainVisualizer::UpdateM3ElementViewForElement(engine::M3Element& element, engine::M3Color, int lives) {
    UpdateElemLives(element, lives);
}

void PlainVisualizer::UpdateElemLives(engine::M3Element& element, int lives) {
    const PieceView* view = Find(element);
    if (!view) return;
    view->place->SetDepth(-GetSortOrderForElementAtRow(element.GetPosition()));
    skin.DressPiece(*view->body, element, lives);
}

std::optional<platform::Vector2> PlainVisualizer::TryGetVisualPosition(const engine::M3Element& element) const {
    const PieceView* view = Find(element);
    return view ? std::optional(view->place->WorldPosition()) : std::nullopt;
}

std::optional<platform::Vector2> PlainVisualizer::GetBlockerVisualPosition(const engine::M3Element& element) const {
    return TryGetVisualPosition(element);
}

void PlainVisualizer::UpdateCellBlockerView(engine::M3Cell& cell, engine::M3Cell*, engine::M3CellBlockerKind kind,
                                            double) {
    if (!cell.blocker || cell.blocker->lives <= 0) return Remove(covers, cell.GetPosition());
    skin.DressCover(ViewAt(covers, Covers, cell.GetPosition()), kind, cell.blocker->lives);
}

void PlainVisualizer::UpdateCellBlockerViewDelayed(engine::M3Cell& cell, engine::M3Cell* topazCell,
                                                   engine::M3CellBlockerKind kind, double timing) {
    At(timing, [this, &cell, topazCell, kind, timing] { UpdateCellBlockerView(cell, topazCell, kind, timing); });
}

void PlainVisualizer::CreateM3BlockerViewForCell(engine::M3Cell& cell, engine::M3CellBlockerKind kind) {
    skin.DressCover(ViewAt(covers, Covers, cell.GetPosition()), kind, 1);
}

void PlainVisualizer::RemoveM3TopazView(engine::M3Cell& cell) { Remove(topazes, cell.GetPosition()); }

bool PlainVisualizer::IsCellHasDynamicBlockerView(const engine::M3Cell& cell) const {
    return mists.contains({cell.row, cell.col});
}

void PlainVisualizer::CreateM3DynamicBlockerViewForCell(engine::M3Cell& cell) {
    if (cell.dynamicBlocker) skin.DressMist(ViewAt(mists, Mists, cell.GetPosition()), cell.dynamicBlocker->lives);
}

void PlainVisualizer::UpdateCellDynamicBlockerView(engine::M3Cell& cell, double) {
    if (!cell.dynamicBlocker) Remove(mists, cell.GetPosition());
}

}  // namespace plain_board
