/*
 * Gives the sheet look to boxes, granite, fireworks, souvenirs, ladybugs and empty places. Lives
 * select a clip, a picture or the number of visible parts, and none left hides the piece or
 * empties its picture. Sort orders are passed from the base class on to the sprites. The ladybug
 * also chains its own states, from one finished animation to the next.
 */
#include "board_view/pieces/sheet_piece_views.h"

#include "board_view/pieces/sheet_clips.h"

namespace board_view {

void M3BoxView::ChangeSortLayerToBoosterDamaged() { ChangeSpriteLayerTo(*body, BoosterDamagedSortingLayerName); }

void M3BoxView::SetSortOrder(int order) {
    HoppingView::SetSortOrder(order);
    body->SetOrder(order);
}

// Two lives play "box_2". At zero the clip is stopped as well as hidden.
void M3BoxView::UpdateLives(int lives) {
    body->GetObject().SetActive(lives > 0);
    if (lives > 0)
        bodyAnim->Play(platform::Numbered("box_{1..3}"_movement, lives));
    else
        bodyAnim->Stop();
}

void M3GraniteView::ChangeSortLayerToBoosterDamaged() { ChangeSpriteLayerTo(*body, BoosterDamagedSortingLayerName); }

void M3GraniteView::SetSortOrder(int order) {
    HoppingView::SetSortOrder(order);
    body->SetOrder(order);
}

void M3GraniteView::UpdateLives(int lives) {
    HoppingView::UpdateLives(lives);
    // Granite stays active at zero and shows the empty sprite instead.
    body->SetSprite(lives > 0 ? platform::Numbered("granite_{1..3}"_picture, lives) : std::string(EmptySpriteName));
}

void M3FireworksView::ChangeSortLayerToBoosterDamaged() {
    for (SpriteView* sprite : Sprites()) ChangeSpriteLayerTo(*sprite, BoosterDamagedSortingLayerName);
}

void M3FireworksView::SetSortOrder(int order) {
    HoppingView::SetSortOrder(order);
    // Each sprite gets the next order, so the fireworks take up as many orders as they have
    // sprites.
    for (SpriteView* sprite : Sprites()) sprite->SetOrder(order++);
}

void M3FireworksView::UpdateLives(int lives) {
    HoppingView::UpdateLives(lives);
    body->GetObject().SetActive(lives > 0);
    // Two lives show the body with the first two rockets; each loss hides the highest one.
    rocket1->GetObject().SetActive(lives > 0);
    rocket2->GetObject().SetActive(lives > 1);
    rocket3->GetObject().SetActive(lives > 2);
}

void M3NoPlaceView::SetSortOrder(int order) {
    M3BaseView::SetSortOrder(order);
    body->SetOrder(order);
}

void M3NoPlaceView::AnimateIdle(bool fromStart) {
    M3BaseView::AnimateIdle(fromStart);
    body->GetObject().SetActive(true);
}

void M3SouvenirView::PreshowConfig() {
    M3BaseView::PreshowConfig();
    body->SetColor({});
}

void M3SouvenirView::SetSortOrder(int order) {
    M3BaseView::SetSortOrder(order);
    body->SetOrder(order);
}

void M3SouvenirView::PlayIdleAnim() {
    constexpr std::string_view Idle = "souvenir_1";
    body->GetObject().SetActive(true);
    // Idle and fall share this clip, so one that already runs goes on without a jump when the
    // souvenir starts or stops falling.
    if (!bodyAnim->IsPlaying(Idle)) PlayFromAnywhere(*bodyAnim, Idle);
}

void M3SouvenirView::AnimateIdle(bool fromStart) {
    M3BaseView::AnimateIdle(fromStart);
    PlayIdleAnim();
}

void M3SouvenirView::AnimateFall() {
    M3BaseView::AnimateFall();
    PlayIdleAnim();
}

void M3SouvenirView::AnimateDarklight(Color color, double duration) { AddTintTween(*body, duration, color); }

void M3LadybugView::SetSortOrder(int order) {
    M3BaseView::SetSortOrder(order);
    body->SetOrder(order);
}

void M3LadybugView::UpdateLives(int lives) {
    M3BaseView::UpdateLives(lives);
    // Zero lives hide the ladybug at once and leave curName alone.
    if (lives <= 0) return AnimateDestroy(0);
    // Above 3 the earlier name stays, as the names set here end at "ladybug_3". AnimateIdle plays
    // the same name later.
    if (lives <= 3) curName = "ladybug_" + std::to_string(lives);
    body->GetObject().SetActive(true);
    bodyAnim->Play(curName);
}

void M3LadybugView::AnimateIdle(bool fromStart) {
    M3BaseView::AnimateIdle(fromStart);
    body->GetObject().SetActive(true);
    bodyAnim->Play(curName);
}

void M3LadybugView::AnimateDestroy(double duration) {
    M3BaseView::AnimateDestroy(duration);
    body->GetObject().SetActive(false);
}

// Selecting leads on to the selected state, and deselecting back to idle. A finished Show or Idle
// starts idle from the beginning, and other states lead nowhere.
void M3LadybugView::AnimationCompleted(ViewState state) {
    switch (state) {
        case ViewState::IdleToSelect:
            return AnimateSelected();
        case ViewState::SelectToIdle:
            // Reported before the idle state begins.
            ViewSelectionFinished(false);
            return AnimateIdle(true);
        case ViewState::Show:
        case ViewState::Idle:
            return AnimateIdle(true);
        default:
            return;
    }
}

}  // namespace board_view
