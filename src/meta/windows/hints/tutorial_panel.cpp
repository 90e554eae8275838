#include "meta/windows/hints/tutorial_panel.h"

#include "meta/ports/action_bus.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "views/rect.h"

namespace meta {
namespace {

using platform::Fade;
using stage::Box;

Box BoxOf(const Object& thing) {
    if (const auto* rect = thing.Find<views::Rect>()) return rect->Inside();
    const auto* picture = thing.FindBelow<stage::SpriteView>();
    const Vector2 half = picture ? picture->Size() / 2 : Vector2{64, 64};
    return {-half.x, -half.y, half.x, half.y};
}

const char* HoleAround(const Object& thing, TutorialMaskType type) {
    const Box box = BoxOf(thing);
    if (type == TutorialMaskType::Circle) return "hole_circle"_picture;
    return box.Width() > 1.6 * box.Height() ? "hole_wide"_picture : "hole_square"_picture;
}

}  // namespace

void TutorialPanel::Made() { blockerAlpha = screenBlocker->GetColor().a; }

void TutorialPanel::Show(Object& unmaskRect, TutorialMaskType type) {
    fitTarget = unmaskRect;
    scaleFactor = 1;
    ActionBus::OnAction("tutorialHighlight"_action);
    screenBlocker->SetColor({0, 0, 0, 0});
    Fade(*screenBlocker, blockerAlpha).Over(0.75).Play();
    unmask->SetSprite(HoleAround(unmaskRect, type));
    FitHole();
}

void TutorialPanel::StartScaleSequence(double startScale, double endScale, double time) {
    scaleSeq.Kill();
    scaleSeq = platform::Change(startScale, endScale, [this](double now) { scaleFactor = now; })
                   .Over(time)
                   .Loop(platform::Endless, platform::LoopKind::ThereAndBack)
                   .SetTarget(*this)
                   .Play();
    Fade(*screenBlocker, 0.45).Over(0.5).Play();
}

void TutorialPanel::LateUpdate() { FitHole(); }

void TutorialPanel::FitHole() {
    if (!fitTarget) return;
    const Box box = BoxOf(*fitTarget);
    const Object& hole = unmask->GetObject();
    const Vector2 low = hole.ToLocal(fitTarget->ToWorld({box.left, box.bottom}));
    const Vector2 high = hole.ToLocal(fitTarget->ToWorld({box.right, box.top}));
    const Vector2 middle = (low + high) / 2, half = (high - low) / 2 * scaleFactor;
    unmask->SetBox({middle.x - half.x, middle.y - half.y, middle.x + half.x, middle.y + half.y});
}

void TutorialPanel::Hide() {
    scaleSeq.Kill();
    UIManager::UIPool().Despawn(GetObject());
}

}  // namespace meta
