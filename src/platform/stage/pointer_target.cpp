/*
 * Keeps the list of enabled targets and finds those under a screen point. Targets enter it when
 * enabled and leave when disabled or destroyed, so its plain pointers don't outlast them. AllAt
 * drops targets that are off or lie elsewhere and sorts the rest by drawing place; TopAt takes the
 * first of them.
 */
#include "platform/stage/pointer_target.h"

#include <algorithm>
#include <optional>
#include <ranges>
#include <vector>

#include "platform/stage/camera.h"
#include "platform/stage/cameras.h"
#include "platform/stage/drawing_place.h"
#include "platform/stage/mask.h"
#include "platform/stage/pointer_targets.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"

namespace stage {
namespace {

std::vector<PointerTarget*> targets;

// Whether the target lies below this screen point, seen through its canvas or any camera that shows it.
bool Lies(const PointerTarget& target, const Surroundings& around, Vector2 screen) {
    if (!around.takesTouch) return false;
    // Every mask must show the point as well; without masks the shape alone decides.
    auto covers = [&](Vector2 world) {
        if (!target.Covers(world)) return false;
        auto masks = Surroundings::MasksOf(target.GetObject());
        return std::all_of(masks.begin(), masks.end(), [&](const Mask* mask) { return mask->Shows(world); });
    };
    // On a canvas the screen point is used as it is, so no camera is asked.
    if (around.canvas) return covers(screen);
    for (const Camera* camera : Cameras::On()) {
        // A camera without a root sees every object, one with a root only what stands below it.
        bool seesIt = !camera->Root() || Surroundings::Of(target.GetObject(), camera->Root()).isBelowRoot;
        if (seesIt && covers(camera->ToWorld(screen))) return true;
    }
    return false;
}

}  // namespace

void PointerTargets::Join(PointerTarget& target) {
    // Joining again lists a target once, now as the last to join.
    Leave(target);
    targets.push_back(&target);
}

void PointerTargets::Leave(PointerTarget& target) { std::erase(targets, &target); }

platform::Event<const PointerTarget*>& PointerTargets::Pressed() {
    static platform::Event<const PointerTarget*> pressed;
    return pressed;
}

// Doesn't ask whether something else lies on top or whether the target is on.
bool PointerTargets::IsOver(const PointerTarget& target, Vector2 screen) {
    return Lies(target, Surroundings::Of(target.GetObject()), screen);
}

PointerTarget* PointerTargets::TopAt(Vector2 screen) {
    const std::vector<PointerTarget*> all = AllAt(screen);
    return all.empty() ? nullptr : all.front();
}

std::vector<PointerTarget*> PointerTargets::AllAt(Vector2 screen) {
    DrawingPlace::LookAtTrees();
    std::vector<std::pair<DrawingPlace, PointerTarget*>> hit;
    for (PointerTarget* target : targets | std::views::reverse) {  // of two in one place, the last to join comes first
        if (!target->IsOn()) continue;
        Surroundings around = Surroundings::Of(target->GetObject());
        if (!Lies(*target, around, screen)) continue;
        hit.emplace_back(DrawingPlace(around.canvas, target->GetObject(), target->GetObject().FindBelow<Drawn>()),
                         target);
    }
    // Compared the other way round, for the topmost first; being stable, it keeps the later joined
    // ahead where places are equal.
    std::ranges::stable_sort(hit, [](const auto& one, const auto& other) { return other.first < one.first; });
    std::vector<PointerTarget*> found;
    for (const auto& [place, target] : hit) found.push_back(target);
    return found;
}

PointerTarget::~PointerTarget() { PointerTargets::Leave(*this); }
void PointerTarget::Enabled() { PointerTargets::Join(*this); }
void PointerTarget::Disabled() { PointerTargets::Leave(*this); }

// A set box wins over text, and text over a sprite; with none of them nothing is covered. A
// default box counts as unset.
bool PointerTarget::Covers(Vector2 world) const {
    const auto holds = [&](const Box& shape) { return shape.Holds(GetObject().ToLocal(world)); };
    if (box != Box{}) return holds(box);
    if (const auto* text = GetObject().Find<TextView>()) return holds(text->Bounds());
    const auto* sprite = GetObject().Find<SpriteView>();
    return sprite && sprite->Covers(world);
}

}  // namespace stage
