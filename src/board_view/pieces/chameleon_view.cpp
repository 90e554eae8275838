/*
 * Draws the chameleon as eight stacked sprites, seven of which play matching sheet clips, and
 * tints four of them with an endless walk round a palette. State changes go through
 * PlayAllLayersAnimation(), and transitions wait for the clip of the osnova layer. The colour loop
 * starts with the first idle and runs on through the other states until the view is despawned or
 * destroyed. Darkening therefore changes two separate layers and leaves the tinted ones to the
 * loop.
 */
#include "board_view/pieces/chameleon_view.h"

#include <cmath>

#include "board_view/pieces/sheet_clips.h"
#include "platform/random.h"
#include "platform/stage/hex_color.h"

namespace board_view {
namespace {

constexpr std::array AnimColorsHex{"#FF2F36", "#F628D6", "#A541EB", "#565AFF",
                                   "#0999D2", "#16C542", "#EBD112", "#F7951C"};
constexpr double SlowColorizeStep = 1.3;  // from one colour to the next
constexpr double ColorizeLayerDelay = 0.6;
// Eight steps of 1.3 s make a full round of 10.4 s.
constexpr double ColorizeDuration = SlowColorizeStep * AnimColorsHex.size();
constexpr float Dimmed = 0.55F;

// Parsed once, on first use. The literals above must all be valid colours, since the results are
// dereferenced without a test.
const std::array<Color, AnimColorsHex.size()>& AnimColors() {
    static const auto colors = [] {
        std::array<Color, AnimColorsHex.size()> parsed;
        for (std::size_t i = 0; i < parsed.size(); ++i) parsed[i] = *stage::ColorFromHex(AnimColorsHex[i]);
        return parsed;
    }();
    return colors;
}

}  // namespace

// Blends two neighbouring palette colours. At 1.95 s the step is 1.5, halfway from the second
// colour to the third; at 9.75 s it is 7.5, halfway from the eighth back to the first. The time
// must not be negative, because the step is cast to an unsigned index.
Color M3ChameleonView::ColorizedAtTime(double time) {
    const auto& colors = AnimColors();
    const double step = time / SlowColorizeStep;
    const auto part = static_cast<float>(step - std::floor(step));
    const auto at = static_cast<std::size_t>(step) % colors.size();
    const Color& from = colors[at];
    const Color& to = colors[(at + 1) % colors.size()];
    return {std::lerp(from.r, to.r, part), std::lerp(from.g, to.g, part), std::lerp(from.b, to.b, part), 1};
}

std::array<SpriteView*, M3ChameleonView::ColorLayerCount> M3ChameleonView::ColoredSprites() const {
    return {&*colorLayer1, &*colorLayer2, &*colorLayer3, &*colorLayer4};
}

// Listed from back to front, since SetSortOrder() numbers the layers in this sequence: an order of
// 10 gives osnova 10 and svet 17.
std::array<SpriteView*, 8> M3ChameleonView::AllSprites() const {
    return {&*osnova, &*colorLayer1, &*colorLayer2, &*colorLayer3, &*colorLayer4, &*detali, &*darklight, &*svet};
}

void M3ChameleonView::PlayAllLayersAnimation(const std::string& animationName) {
    // AnimateDestroy() switches the layers off, so a reused view needs them on again. The
    // darklight layer is included although it has no clip.
    for (SpriteView* layer : AllSprites()) layer->GetObject().SetActive(true);
    const auto play = [&](const views::Part<SpriteView>& layer, const char* suffix) {
        // Each layer played here must carry a SheetAnimator on its own object.
        layer->GetObject().Find<stage::SheetAnimator>()->Play(animationName + suffix);
    };
    play(osnova, "_osnova");
    play(colorLayer1, "_color-1");
    play(colorLayer2, "_color-2");
    play(colorLayer3, "_color-3");
    play(colorLayer4, "_color-4");
    play(detali, "_detali");
    play(svet, "_svet");
}

void M3ChameleonView::PreshowConfig() {
    M3BaseView::PreshowConfig();
    for (SpriteView* layer : AllSprites()) {
        layer->GetObject().SetScale(1);
        layer->SetColor({});
    }
    // Has to follow the loop, which gives this layer the default colour like the rest. Transparent
    // black lets AnimateDarklight() darken it through alpha alone.
    darklight->SetColor({0, 0, 0, 0});
}

void M3ChameleonView::SetSortOrder(int order) {
    M3BaseView::SetSortOrder(order);
    for (SpriteView* layer : AllSprites()) layer->SetOrder(order++);
}

void M3ChameleonView::AnimateIdle(bool fromStart) {
    M3BaseView::AnimateIdle(fromStart);
    PlayAllLayersAnimation("chameleon_idle");
    // The random place in the round keeps chameleons from showing the same colours together. It
    // has no effect while a loop is still alive.
    RunColorTween(platform::Random::ForLooks().Real(0, ColorizeDuration));
}

// Goes round the palette without end. Each round ends where it began.
void M3ChameleonView::RunColorTween(double startTime) {
    // Coming back to idle carries on with the existing loop; a second one would fight it over the
    // same colours.
    if (colorizeSeq.IsAlive()) {
        colorizeSeq.Play();
        return;
    }
    platform::Sequence ripple;
    double time = startTime;
    // Each layer runs 0.6 s ahead of the one before it. A start time of 2 gives 2, 2.6, 3.2 and
    // 3.8, so the colours seem to travel across the body.
    for (SpriteView* layer : ColoredSprites()) {
        layer->SetColor(ColorizedAtTime(time));
        // The tweens lie end to end: the first starts at 0 and the eighth at 9.1 s, ending at 10.4
        // s. That is one whole round after the layer's first colour, so the loop repeats without a
        // jump.
        for (std::size_t step = 0; step < AnimColorsHex.size(); ++step) {
            const double at = SlowColorizeStep * static_cast<double>(step);
            ripple.Insert(
                at, platform::ColorTo(*layer, ColorizedAtTime(time + at + SlowColorizeStep)).Over(SlowColorizeStep));
        }
        time += ColorizeLayerDelay;
    }
    colorizeSeq = ripple.Loop(platform::Endless).Play();
}

void M3ChameleonView::ChangeSelection(bool selected) {
    M3BaseView::ChangeSelection(selected);
    PlayAllLayersAnimation(selected ? "chameleon_idle-to-select" : "chameleon_select-to-idle");
    // The clip of this one layer stands for all of them, so the others should not run longer.
    WaitForClipEnd(*osnova->GetObject().Find<stage::SheetAnimator>(),
                   selected ? ViewState::IdleToSelect : ViewState::SelectToIdle);
}

void M3ChameleonView::AnimateSelected() {
    M3BaseView::AnimateSelected();
    PlayAllLayersAnimation("chameleon_selected");
}

void M3ChameleonView::AnimateFall() {
    M3BaseView::AnimateFall();
    PlayAllLayersAnimation("chameleon_static");
}

void M3ChameleonView::AnimateSideBounce(bool left, bool end, bool big) {
    M3BaseView::AnimateSideBounce(left, end, big);
    PlayAllLayersAnimation("chameleon_skew" + SkewEnding(left, end, big));
    // Only the closing clip leads on to a slide state; for the other part of the bounce no wait is
    // set.
    if (end)
        WaitForClipEnd(*osnova->GetObject().Find<stage::SheetAnimator>(),
                       left ? ViewState::SlideLeft : ViewState::SlideRight);
}

void M3ChameleonView::AnimateDestroy(double duration) {
    M3BaseView::AnimateDestroy(duration);
    // The layers vanish at once, while the state still lasts for the given duration.
    for (SpriteView* layer : AllSprites()) layer->GetObject().SetActive(false);
    WaitForStateDelay(ViewState::Destroy, duration);
}

// Its colours go on changing. While it is dark a shadow lies over them, and the light on them is out.
void M3ChameleonView::AnimateDarklight(Color color, double duration) {
    // Only whether the colour is the default one matters, not its shade. Lit takes svet to alpha 1
    // and darklight to 0; anything else takes them to 0 and 0.55.
    const bool isLit = color == Color();
    AddTintTween(*svet, duration, {0, 0, 0, isLit ? 1.0F : 0.0F}, true);
    AddTintTween(*darklight, duration, {0, 0, 0, isLit ? 0.0F : Dimmed}, true);
}

void M3ChameleonView::OnDespawned() {
    // The loop is endless and keeps writing to the layers, so it must be gone before the view
    // rests in the pool. The next idle then builds a new one from a new random time.
    colorizeSeq.Kill();
    M3BaseView::OnDespawned();
}

void M3ChameleonView::Destroyed() {
    colorizeSeq.Kill();
    M3BaseView::Destroyed();
}

}  // namespace board_view
