/*
 * Changes a lantern's lamp to a colour, either at once or after a delay. Only the delayed way also
 * makes the glass and light pulse and the sparks fly in that colour's tint.
 */
#include "board_view/pieces/jar_view.h"

#include "board_view/config/m3_elements_config.h"

namespace board_view {

void M3JarView::PreshowConfig() {
    LayeredView::PreshowConfig();
    // Killed before the scales are reset, or a running pulse would change them again.
    lampSeq.Kill();
    for (Object* part : {&*lampTransformToScale, &*lampLightTransform}) part->SetScale(1);
    for (stage::Particles* sparks : {&*effect1, &*effect2}) sparks->SetColor({});
    SetLampSprite(M3Color::None);
}

void M3JarView::SetLampSprite(M3Color color) {
    if (const std::string* sprite = coloredLampSprites.Find(color)) lampRend->SetSprite(*sprite);
}

void M3JarView::SetLampSpriteWithDelay(double delay, M3Color color) {
    // The old sprite stays until the delay is over; then sprite and pulse change together.
    Later(delay, [this, color] {
        SetLampSprite(color);
        AnimateLamp(PresentLook().TintOf(color));
    });
}

void M3JarView::AnimateLamp(Color tint) {
    for (stage::Particles* sparks : {&*effect1, &*effect2}) {
        sparks->SetColor(tint);
        sparks->Play();
    }
    lampSeq.Kill();
    lampSeq = {};
    const auto step = [&](double at, Vector2 glass, double light, double duration) {
        lampSeq.Insert(at, platform::ScaleTo(*lampTransformToScale, glass).Over(duration));
        lampSeq.Insert(at, platform::ScaleTo(*lampLightTransform, light).Over(duration));
    };
    // Swells until 0.2, sinks until 0.5 and is back at scale 1 at 0.7.
    step(0, {1.07, 1.15}, 2, 0.2);
    step(0.2, {0.95, 1.02}, 1.3, 0.3);
    step(0.5, {1, 1}, 1, 0.2);
    lampSeq.Play();
}

}  // namespace board_view
