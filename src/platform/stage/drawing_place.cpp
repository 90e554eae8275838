/*
 * Makes the key by which drawn things are sorted. Below a canvas it uses numbers given by walking
 * the canvas's tree, which are kept until the world's tree edition changes, so LookAtTrees has to
 * run before places are made.
 */
#include "platform/stage/drawing_place.h"

#include <tuple>
#include <unordered_map>

#include "platform/stage/canvas.h"
#include "platform/stage/drawn.h"
#include "platform/world.h"

namespace stage {
namespace {

std::unordered_map<const Object*, unsigned> numbers;

// Parents come before their children and siblings in order, so children lie on top. Inactive
// branches get no number.
void Number(const Object& object) {
    numbers.emplace(&object, static_cast<unsigned>(numbers.size()));
    for (const auto* child : object.Children())
        if (child->IsActiveSelf()) Number(*child);
}

}  // namespace

void DrawingPlace::LookAtTrees() {
    static unsigned known = 0;
    const unsigned edition = platform::World::Shared().TreeEdition();
    if (edition != known) numbers.clear();
    known = edition;
}

DrawingPlace::DrawingPlace(Canvas* itsCanvas, const Object& object, const Drawn* drawn)
    : canvas(itsCanvas), layer(SortingLayers::Rank(SortingLayers::Number("Default"))), depth(object.Depth()) {
    if (drawn) layer = drawn->LayerRank(), order = drawn->Order(), turn = drawn->Age();
    if (!canvas) return;
    if (!numbers.contains(&canvas->GetObject())) Number(canvas->GetObject());
    // Replaces the age set above.
    turn = numbers[&object];
}

bool DrawingPlace::operator<(const DrawingPlace& other) const {
    if (canvas != other.canvas) {
        // What has no canvas lies beneath everything that has one.
        if (!canvas || !other.canvas) return !canvas;
        if (canvas->Order() != other.canvas->Order()) return canvas->Order() < other.canvas->Order();
    }
    return std::tie(layer, order, depth, turn) < std::tie(other.layer, other.order, other.depth, other.turn);
}

}  // namespace stage
