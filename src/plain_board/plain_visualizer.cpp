/*
 * Keeps a bare object for each piece the engine asks to have shown, and a set of coordinates for
 * covered cells. Layer builds the root and its two layers on first use, CreateElementView hangs a
 * hidden piece there, and ShowElementView turns it on. The pieces map leads from an element's
 * address to its objects, so lookups, moves and removals go through it. ResetViews drops all of
 * this, and the next Layer call starts afresh.
 */
#include "plain_board/plain_visualizer.h"

#include <algorithm>
#include <string_view>

#include "engine/board/board.h"
#include "engine/board/view_rooms.h"

namespace plain_board {
namespace {

constexpr const char* Cells = "Cells";
constexpr const char* Pieces = "Pieces";

}  // namespace

platform::Routine PlainVisualizer::ResetViews() {
    hint.Kill();
    // The entries hold raw pointers to objects under the root, so the map has to be emptied
    // whenever the root goes.
    pieces.clear();
    mists.clear();
    if (root) root->Destroy();
    root = nullptr;
    co_return;
}

std::vector<platform::Object*> PlainVisualizer::GetVisualContainers() const {
    if (!root) return {};
    return {root->Child(Cells), root->Child(Pieces)};
}

// Row 2, column 3 gives 230. A lower row number sorts first only while columns stay within 0 to 9:
// column 10 of row 2 gives 300, the same as column 0 of row 3.
int PlainVisualizer::GetSortOrderForElementAtRow(engine::Position at) const { return at.Column * 10 + at.Row * 100; }

platform::Object& PlainVisualizer::Layer(const char* name) {
    if (!root) {
        root = platform::Object::Make("Board Views", &rooms->container);
        for (const char* layer : {Cells, Pieces}) platform::Object::Make(layer, root.Get());
    }
    return *root->Child(name);
}

const PlainVisualizer::PieceView* PlainVisualizer::Find(const engine::M3Element& element) const {
    const auto found = pieces.find(&element);
    return found == pieces.end() ? nullptr : &found->second;
}

void PlainVisualizer::At(double time, std::function<void()> callback) {
    rooms->InsertCallback(time, std::move(callback));
}

void PlainVisualizer::LastUntil(double time) {
    At(std::max(0.0, time), [] {});
}

void PlainVisualizer::CreateM3CellView(engine::M3Cell& cell, engine::M3CellBlockerKind, engine::M3Element*) {
    CreateM3DynamicBlockerViewForCell(cell);
}

void PlainVisualizer::CreateElementView(engine::M3Element& element) {
    if (element.kind == engine::M3ElementKind::None) return;
    // Without this, a second view for the same element would overwrite the map entry and leave the
    // old object on the board with nothing pointing to it.
    TryRemoveM3ElementViewForElem(element);
    platform::Object& place = platform::Object::Make("Piece", &Layer(Pieces));
    place.SetPosition(rooms->board.GenerateM3Position(element.GetPosition()));
    platform::Object& body = platform::Object::Make("Body", &place);
    body.SetActive(false);
    pieces[&element] = {&place, &body};
}

void PlainVisualizer::ShowElementView(engine::M3Element& element) {
    if (const PieceView* view = Find(element)) view->body->SetActive(true);
}

void PlainVisualizer::CreateAndShowElementView(engine::M3Element& element) {
    CreateElementView(element);
    ShowElementView(element);
}

// Returns false when the element has no view, and then leaves its fillers alone as well.
bool PlainVisualizer::TryRemoveM3ElementViewForElem(engine::M3Element& element) {
    const auto found = pieces.find(&element);
    if (found == pieces.end()) return false;
    found->second.place->Destroy();
    pieces.erase(found);
    if (const auto* large = dynamic_cast<const engine::M3MulticellElement*>(&element))
        for (const engine::Position offset : large->Fillers) RemoveFillerView(element.GetPosition() + offset);
    return true;
}

// The offset names a cell, not an element, so this scans the map for a filler standing there. A
// large piece at row 2, column 3 with an offset of one column looks at row 2, column 4.
void PlainVisualizer::RemoveFillerView(engine::Position at) {
    const auto found = std::ranges::find_if(pieces, [at](const auto& view) {
        return engine::IsMulticellFillerKind(view.first->kind) && view.first->GetPosition() == at;
    });
    if (found == pieces.end()) return;
    found->second.place->Destroy();
    pieces.erase(found);
}

std::optional<platform::Vector2> PlainVisualizer::TryGetVisualPosition(const engine::M3Element& element) const {
    const PieceView* view = Find(element);
    return view ? std::optional(view->place->WorldPosition()) : std::nullopt;
}

std::optional<platform::Vector2> PlainVisualizer::GetBlockerVisualPosition(const engine::M3Element& element) const {
    return TryGetVisualPosition(element);
}

// No view changes here, only the time is kept.
void PlainVisualizer::UpdateCellBlockerViewDelayed(engine::M3Cell&, engine::M3Cell*, engine::M3CellBlockerKind,
                                                   double timing) {
    LastUntil(timing);
}

bool PlainVisualizer::IsCellHasDynamicBlockerView(const engine::M3Cell& cell) const {
    return mists.contains({cell.row, cell.col});
}

void PlainVisualizer::CreateM3DynamicBlockerViewForCell(engine::M3Cell& cell) {
    if (cell.dynamicBlocker) mists.insert({cell.row, cell.col});
}

void PlainVisualizer::UpdateCellDynamicBlockerView(engine::M3Cell& cell, double) {
    if (!cell.dynamicBlocker) mists.erase({cell.row, cell.col});
}

}  // namespace plain_board
