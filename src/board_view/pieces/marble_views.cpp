#include "board_view/pieces/marble_views.h"

#include <array>

#include "board_view/view_sounds.h"
#include "platform/random.h"

namespace board_view {
namespace {

struct ScaleStep {
    Vector2 scale;
    double duration;
};
constexpr std::array PickedUp{ScaleStep{{1.2, 0.8}, 0.03}, ScaleStep{{0.8, 1.3}, 0.09}, ScaleStep{{1.08, 0.92}, 0.09},
                              ScaleStep{{1, 1}, 0.09}};
constexpr std::array PutDown{ScaleStep{{1.1, 0.9}, 0.06}, ScaleStep{{0.95, 1.05}, 0.12}, ScaleStep{{1.02, 0.98}, 0.18},
                             ScaleStep{{1, 1}, 0.04}};

platform::Sequence Squash(Object& object, const std::array<ScaleStep, 4>& steps) {
    platform::Sequence squash;
    for (const ScaleStep& step : steps) squash.Append(platform::ScaleTo(object, step.scale).Over(step.duration));
    return squash;
}

}  // namespace

bool M3NativeMarbleView::PlayState(std::string_view name) {
    if (!animator) return false;
    if (animator->HasState(name)) return animator->Replay(name);
    animator->Stop();
    return false;
}

double M3NativeMarbleView::TimeLeftOf(std::string_view name) const {
    return animator && animator->HasState(name) ? animator->GetLength(name) - animator->GetTime(name) : 0;
}

void M3NativeMarbleView::PreshowConfig() {
    M3BaseView::PreshowConfig();
    PlayState("_idle");
    marble->SetColor({});
    marble->GetObject().SetScale(1);
}

void M3NativeMarbleView::SetSortOrder(int order) {
    M3BaseView::SetSortOrder(order);
    marble->SetOrder(order);
}

void M3NativeMarbleView::ChangeLayerToBonusMergeTarget() { ChangeSpriteLayerTo(*marble, BonusMergeTargetLayer); }

bool M3NativeMarbleView::TryChangeLayerTo(std::string_view layer) {
    ChangeSpriteLayerTo(*marble, layer);
    return true;
}

// Marbles that come to rest together idle out of step.
void M3NativeMarbleView::AnimateIdle(bool fromStart) {
    M3BaseView::AnimateIdle(fromStart);
    marble->GetObject().SetActive(true);
    if (PlayState("_idle") && !fromStart)
        animator->SetTime("_idle", platform::Random::ForLooks().Real(0, animator->GetLength("_idle")));
    if (disableTransformTweens) return;
    ResetScaleTween();
    Object& scaled = ScaleContainer();
    if (scaled.Scale() == Vector2{1, 1}) return;
    platform::Sequence back;
    back.Insert(0, platform::ScaleTo(scaled, 1).Over(0.1));
    back.Insert(0, platform::MoveTo(scaled, {}).Over(0.1));
    ReplaceScaleSequence(back);
}

void M3NativeMarbleView::ChangeSelection(bool selected) {
    M3BaseView::ChangeSelection(selected);
    const std::string_view state = selected ? "_idle-to-select" : "_select-to-idle";
    PlayState(state);
    marble->GetObject().SetActive(true);
    WaitForStateDelay(selected ? ViewState::IdleToSelect : ViewState::SelectToIdle, TimeLeftOf(state));
}

void M3NativeMarbleView::AnimateSelected() {
    M3BaseView::AnimateSelected();
    PlayState("_selected");
}

void M3NativeMarbleView::AnimateSelectionScale() {
    if (disableTransformTweens) return;
    platform::Sequence squash = Squash(ScaleContainer(), PickedUp);
    squash.Insert(0, platform::Jump(ScaleContainer(), {}, 0.5).Over(0.18));
    ReplaceScaleSequence(squash);
}

void M3NativeMarbleView::AnimateNormalScale() {
    if (disableTransformTweens) return;
    platform::Sequence squash = Squash(ScaleContainer(), PutDown);
    squash.Insert(0, platform::MoveTo(ScaleContainer(), {}).Over(0.1));
    ReplaceScaleSequence(squash);
}

void M3NativeMarbleView::AnimateFall() {
    M3BaseView::AnimateFall();
    ResetScaleTween();
    marble->GetObject().SetActive(true);
    PlayState("_static");
}

void M3NativeMarbleView::AnimateSideBounce(bool left, bool end, bool big) {
    M3BaseView::AnimateSideBounce(left, end, big);
    const std::string_view state = left ? "_skew-left" : "_skew-right";
    marble->GetObject().SetActive(true);
    PlayState(state);
    if (end) WaitForStateDelay(left ? ViewState::SlideLeft : ViewState::SlideRight, TimeLeftOf(state));
}

void M3NativeMarbleView::AnimateDestroy(double duration) {
    M3BaseView::AnimateDestroy(duration);
    const bool isPlayed = PlayState("_destroy");
    if (!isPlayed) marble->GetObject().SetActive(false);
    WaitForStateDelay(ViewState::Destroy, isPlayed ? TimeLeftOf("_destroy") : duration);
}

void M3NativeMarbleView::AnimateDarklight(Color color, double duration) {
    AddTween(platform::ColorTo(*marble, color).Over(duration));
}

void M3NativeMarbleView::AnimateSpawn(double duration) {
    M3BaseView::AnimateSpawn(duration);
    if (animator && animator->HasState("_spawn")) PlayState("_spawn");
}

void M3NativeMarbleView::AnimateFade(double alpha, double duration, platform::Ease ease) {
    AddTween(platform::Fade(*marble, alpha).Over(duration).With(ease));
}

void M3GenericMarbleView::SetRoomObject(bool active, std::string_view sprite) {
    if (!roomObject) return;
    roomObject->GetObject().SetActive(active);
    if (active) roomObject->SetSprite(sprite);
}

bool M3GenericMarbleView::TryChangeLayerTo(std::string_view layer) {
    if (BonusIcon) BonusIcon->ChangeLayerTo(layer);
    return M3NativeMarbleView::TryChangeLayerTo(layer);
}

void M3GenericMarbleView::SetSortOrder(int order) {
    M3NativeMarbleView::SetSortOrder(order);
    if (BonusIcon) BonusIcon->SetSortOrder(order);
    if (roomObject) roomObject->SetOrder(order + 1);
}

void M3GenericMarbleView::ShowBonusIcon(M3ElementKind bonus, bool isHorizontal) {
    if (BonusIcon) BonusIcon->ShowBonusIcon(bonus, isHorizontal);
    ScaleContainer().SetScale(1);
    GetObject().SetScale(1);
}

void M3GenericMarbleView::PlaySFX(engine::ViewSound sound) {
    if (sound == engine::ViewSound::Touch) PlayViewSound("Marbles tap");
    if (sound == engine::ViewSound::Damage) PlayViewSound("Marbles destroyed");
}

}  // namespace board_view
