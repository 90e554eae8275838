/*
 * Lays a dark blocker with a hole over the screen and keeps the hole on its target. Show sets the
 * target and the first state; after that LateUpdate asks each time whether the target can be
 * reached, switches the blocker through LeadOn when the answer changes, and fits the hole again.
 * The pulse runs apart from this and just changes scaleFactor, which FitHole reads.
 */
#include "meta/windows/hints/tutorial_panel.h"

#include "meta/ports/action_bus.h"
#include "meta/windows/hints/reach.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"

namespace meta {
namespace {

using platform::Fade;
using stage::Box;

const char* HoleAround(const Object& thing, TutorialMaskType type) {
    const Box box = BoxOf(thing);
    if (type == TutorialMaskType::Circle) return "hole_circle"_picture;
    // 200 by 100 is wide, as 200 is more than 160; 160 by 100 still gets the square.
    return box.Width() > 1.6 * box.Height() ? "hole_wide"_picture : "hole_square"_picture;
}

}  // namespace

// Read before any fade changes it, as LeadOn darkens up to this value.
void TutorialPanel::Made() { blockerAlpha = screenBlocker->GetColor().a; }

void TutorialPanel::Show(Object& unmaskRect, TutorialMaskType type) {
    fitTarget = unmaskRect;
    scaleFactor = 1;
    ActionBus::OnAction("tutorialHighlight"_action);
    unmask->SetSprite(HoleAround(unmaskRect, type));
    FitHole();
    shade.Kill();
    screenBlocker->SetColor({0, 0, 0, 0});
    // Called even if isLeading wouldn't change: the blocker has just been made transparent, and
    // LateUpdate acts on changes alone.
    LeadOn(IsInReach(unmaskRect, &GetObject()));
}

void TutorialPanel::LeadOn(bool leads) {
    constexpr double DarkensIn = 0.5, GivesWayIn = 0.15;
    isLeading = leads;
    presses->SetOn(leads);
    shade.Kill();
    shade = Fade(*screenBlocker, leads ? blockerAlpha : 0).Over(leads ? DarkensIn : GivesWayIn).Play();
}

void TutorialPanel::StartScaleSequence(double startScale, double endScale, double time) {
    scaleSeq.Kill();
    scaleSeq = platform::Change(startScale, endScale, [this](double now) { scaleFactor = now; })
                   .Over(time)
                   .Loop(platform::Endless, platform::LoopKind::ThereAndBack)
                   .SetTarget(*this)
                   .Play();
}

void TutorialPanel::LateUpdate() {
    // The panel looks through itself; otherwise its own blocker, once on, could count as lying
    // over the target and make it give way.
    const bool isInReach = fitTarget && IsInReach(*fitTarget, &GetObject());
    if (isInReach != isLeading) LeadOn(isInReach);
    FitHole();
}

void TutorialPanel::FitHole() {
    if (!fitTarget) return;
    const Box box = BoxOf(*fitTarget);
    const Object& hole = unmask->GetObject();
    // The corners go through world space, because target and hole each have their own units.
    // Corners (100, 50) and (300, 150) have the middle (200, 100) and the half (100, 50); at
    // factor 1.1 the box becomes 90, 45, 310, 155.
    const Vector2 low = hole.ToLocal(fitTarget->ToWorld({box.left, box.bottom}));
    const Vector2 high = hole.ToLocal(fitTarget->ToWorld({box.right, box.top}));
    const Vector2 middle = (low + high) / 2, half = (high - low) / 2 * scaleFactor;
    unmask->SetBox({middle.x - half.x, middle.y - half.y, middle.x + half.x, middle.y + half.y});
}

void TutorialPanel::Hide() {
    // The pulse is endless and wouldn't stop by itself.
    scaleSeq.Kill();
    UIManager::UIPool().Despawn(GetObject());
}

}  // namespace meta
