/*
 * Turns a life count into clips for two layered pieces. UpdateLives() runs the base's update first
 * and then picks a clip; at zero lives or fewer neither piece starts one. The box chains a moving
 * clip and an idle clip through one tween handle, while the pinata keeps its count to replay the
 * right level later.
 */
#include "board_view/pieces/animated_views.h"

#include <fmt/core.h>

#include "platform/random.h"

namespace board_view {

M3BaseView::Sounds M3JewelryBoxView::SoundsOfIt() const {
    return {.touch = "sfx_cake"_sound, .damage = "sfx_rabit"_sound};
}

void M3JewelryBoxView::UpdateLives(int lives) {
    LayeredView::UpdateLives(lives);
    if (lives > 0) PlayAnimation(lives == 2);
}

void M3JewelryBoxView::PlayAnimation(bool isShutting) {
    constexpr double Moving = 0.667;
    waiting.Kill();
    waiting = Later(0, [this, isShutting] {
        animator->Play(isShutting ? "Close" : "Open");
        // Stored in the same handle from inside the first wait, so that a new call's Kill()
        // reaches this one too.
        waiting = Later(Moving, [this, isShutting] {
            animator->Play(isShutting ? "IdleClose" : "IdleOpen", platform::Random::ForLooks().Real(0, 1));
        });
    });
}

M3BaseView::Sounds M3PinataView::SoundsOfIt() const {
    return {.touch = "sfx_pinata_select"_sound, .damage = "sfx_pinata_activ"_sound};
}

void M3PinataView::UpdateLives(int lives) {
    LayeredView::UpdateLives(lives);
    mLives = lives;
    if (lives <= 0) return;
    AnimatePseudoDamage();
    int number = 0;
    for (Object* part : renderers->Children()) part->SetActive(number++ < lives);
}

void M3PinataView::AnimatePseudoDamage() {
    constexpr double JustBegun = 0.01;
    const int most = static_cast<int>(renderers->Children().size());
    // Capped by the number of parts: 5 lives on 3 parts play PinataLevel3.
    animator->Play(fmt::format("PinataLevel{}", std::min(mLives, most)), JustBegun);
}

void M3PinataView::Enabled() {
    LayeredView::Enabled();
    if (mLives > 0) AnimatePseudoDamage();
}

}  // namespace board_view
