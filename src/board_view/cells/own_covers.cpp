/*
 * Shows covers that lie on a square while they have lives: a plain one, one with two thicknesses,
 * and honey with a random shape and drips. The derived covers first let M3Mist switch the body by
 * lives, then choose its picture. Honey also remembers whether it was bare, to tell a spread from
 * a first showing.
 */
#include "board_view/cells/own_covers.h"

#include "board_view/view_sounds.h"
#include "platform/asked_names.h"
#include "platform/random.h"

namespace board_view {

void M3Mist::SetSortOrder(int order) {
    M3BaseView::SetSortOrder(order);
    body->SetOrder(order);
}

void M3Mist::UpdateVisualMain(int lives, const NeighbourFlags&) { body->GetObject().SetActive(lives > 0); }

void M3Bubble::UpdateVisualMain(int lives, const NeighbourFlags& neighbours) {
    M3Mist::UpdateVisualMain(lives, neighbours);
    // One life shows Full01, two or more show Full02; at 0 the hidden picture is left alone.
    if (lives > 0) body->SetSprite(lives < 2 ? Full01 : Full02);
}

void M3Bubble::AnimateDarklight(Color color, double duration) {
    AddTween(platform::ColorTo(*body, color).Over(duration));
}

void M3HoneyView::OnSpawned() {
    M3Mist::OnSpawned();
    // A fresh view doesn't count as bare, so honey that is there from the start appears without a
    // splash.
    isBare = false;
}

void M3HoneyView::UpdateVisualMain(int lives, const NeighbourFlags& neighbours) {
    M3Mist::UpdateVisualMain(lives, neighbours);
    // Swaps in the new state and keeps the old one: lives going from 0 to 1 splash, from 2 to 1
    // they don't.
    const bool wasBare = std::exchange(isBare, lives <= 0);
    if (isBare) return ShowDrips({});
    if (wasBare) PlayViewSound("Paint splash"_sound);
    // Drawn at the first showing with lives, so that later updates don't change the blot under the
    // player's eyes.
    if (!std::exchange(isShaped, true)) {
        platform::Random& random = platform::Random::ForLooks();
        if (!bodyVariants.empty()) body->SetSprite(random.Pick(bodyVariants));
        if (!availableRotations.empty()) body->GetObject().SetAngle(random.Pick(availableRotations));
    }
    ShowDrips(neighbours);
}

void M3HoneyView::UpdateVusualForOtherLives(int, bool, const NeighbourFlags& neighbours) { ShowDrips(neighbours); }

void M3HoneyView::ShowDrips(const NeighbourFlags& there) const {
    // Drips follow the diagonal neighbours alone, and a template may lack some of them.
    for (const auto& [drip, shown] : {std::pair(&upperLeft, there.topLeft),
                                      {&upperRight, there.topRight},
                                      {&bottomLeft, there.bottomLeft},
                                      {&bottomRight, there.bottomRight}})
        if (*drip) (*drip)->GetObject().SetActive(shown);
}

void M3HoneyView::AnimateDarklight(Color color, double duration) {
    AddTween(platform::ColorTo(*body, color).Over(duration));
}

}  // namespace board_view
