/*
 * Draws tiles that join up with their neighbours, and grass that wears a target colour. For hedges
 * and trays, UpdateVisual turns the neighbour flags into picture names and hides or shows corner
 * parts. UpdateLives handles what changes with damage, and in the grass it gives way to a target
 * colour as long as one is set. Fruits and flares are scaled from the clock on each Update,
 * without tweens.
 */
#include "board_view/pieces/joined_views.h"

#include <cmath>
#include <numbers>

#include "board_view/view_sounds.h"
#include "platform/clock.h"
#include "platform/random.h"

namespace board_view {
namespace {

using platform::Ease;

// Between 1 and its least, by the one clock, so that no hedge needs a tween.
double Breath(double least, double lag = 0) {
    constexpr double Duration = 5;  // there and back
    const double phase = (platform::Clock::Now() - lag) / Duration * 2 * std::numbers::pi;
    // With least 0.95 this gives 1 at phase 0, 0.95 half a period later, after 2.5, and 1 again
    // after 5. A lag shifts the same curve to a later time.
    return 1 - (1 - least) * (1 - std::cos(phase)) / 2;
}

// One quarter of a hedge with the neighbours that meet at its corner: the one to the side, the one
// above or below, and the diagonal one.
struct Corner {
    const char* name;
    bool beside;
    bool above;  // or below, for the lower ones
    bool across;
};

std::string BushPicture(const Corner& corner) {
    std::string name = std::string("bush_") + corner.name;
    // With both sides joined the suffixes don't simply add up: "bush_t_l_v_h" without the diagonal
    // neighbour, "bush_t_l_h_v_d" with it. A single side gives "_h" or "_v", followed by "_d" if
    // the diagonal is joined.
    if (corner.beside && corner.above) return name + (corner.across ? "_h_v_d" : "_v_h");
    if (corner.beside) name += "_h";
    if (corner.above) name += "_v";
    return corner.across ? name + "_d" : name;
}

}  // namespace

void M3NativeBushView::PreshowConfig() {
    LayeredView::PreshowConfig();
    platform::Random& random = platform::Random::ForLooks();
    // With an empty list there is nothing to pick, and the sprite stays as it is.
    if (!fruitsSprites.empty()) fruit->SetSprite(random.Pick(fruitsSprites));
    if (!flareSprites.empty()) flare->SetSprite(random.Pick(flareSprites));
}

void M3NativeBushView::SetSortOrder(int order) {
    LayeredView::SetSortOrder(order);
    fruit->SetOrder(order + InFrontOfNextRow);
    flare->SetOrder(order + InFrontOfNextRow + 1);
}

void M3NativeBushView::UpdateLives(int lives) {
    LayeredView::UpdateLives(lives);
    body->SetActive(lives > 0);
}

// Where several hedges share a corner, one of them draws it.
void M3NativeBushView::UpdateVisual(int, const NeighbourFlags& joined) {
    const auto show = [](SpriteView& quarter, const Corner& corner, bool isShown) {
        quarter.GetObject().SetActive(isShown);
        if (isShown) quarter.SetSprite(BushPicture(corner));
    };
    // Of the cells around a corner, the upper left one draws it first of all, then the lower left,
    // the upper right and the lower right. So each quarter is hidden if a cell before it in this
    // order is joined. Of two hedges side by side, the left one draws both corners between them.
    // Changing one condition alone would leave a corner drawn twice or not at all.
    show(*topLeftRend, {"t_l", joined.left, joined.top, joined.topLeft},
         !joined.top && !joined.left && !joined.topLeft);
    show(*topRightRend, {"t_r", joined.right, joined.top, joined.topRight}, !joined.top);
    show(*bottomLeftRend, {"b_l", joined.left, joined.bottom, joined.bottomLeft}, !joined.left && !joined.bottomLeft);
    show(*bottomRightRend, {"b_r", joined.right, joined.bottom, joined.bottomRight}, true);
}

void M3NativeBushView::Update() {
    constexpr double FruitsLeast = 0.95, FlaresLeast = 0.9, FlaresLag = 0.8;
    // Overwrites the scale each time, so another animation of it wouldn't last.
    fruit->GetObject().SetScale(Breath(FruitsLeast));
    flare->GetObject().SetScale(Breath(FlaresLeast, FlaresLag));
}

void M3NativeCupcakeView::UpdateLives(int lives) {
    LayeredView::UpdateLives(lives);
    FlowerHolder->SetSprite(lives > 0 ? emptySprite : fillSprite);
    if (lives < 1 && FlowerHolder->GetObject().IsActive()) PlayViewSound("Flower removed"_sound);
}

void M3NativeCupcakeView::UpdateVisual(int, const NeighbourFlags& joined) {
    std::string picture = "tray";
    if (joined.top) picture += "_up";
    if (joined.right) picture += "_right";
    if (joined.bottom) picture += "_down";
    if (joined.left) picture += "_left";
    // The suffixes come in a fixed order, so neighbours above and to the left give "tray_up_left".
    // A tray with no neighbours has a picture of its own.
    BodyHolder->SetSprite(picture == "tray" ? "tray_closed" : picture);
    for (SpriteView* part : SpritesToOrder) part->SetColor({});
    // A shadow belongs in an inner corner, where both sides are joined but the diagonal cell
    // between them isn't.
    ShadowLT->GetObject().SetActive(joined.left && joined.top && !joined.topLeft);
    ShadowRT->GetObject().SetActive(joined.right && joined.top && !joined.topRight);
    ShadowRB->GetObject().SetActive(joined.right && joined.bottom && !joined.bottomRight);
    ShadowLB->GetObject().SetActive(joined.left && joined.bottom && !joined.bottomLeft);
}

// Squashes and stretches the flower alone, and has it back at rest after 0.86.
void M3NativeCupcakeView::AnimateNoAction() {
    Object& moved = FlowerHolder->GetObject();
    platform::Sequence wiggle;
    const auto step = [&](double at, Vector2 scale, double height, double duration) {
        wiggle.Insert(at, platform::ScaleTo(moved, scale).Over(duration).With(Ease::InOutQuad));
        wiggle.Insert(at, platform::MoveYTo(moved, height).Over(duration).With(Ease::InOutQuad));
    };
    step(0, {1.1, 0.96}, -0.04, 0.23);
    step(0.23, {0.96, 1.04}, 0.04, 0.3);
    step(0.53, {1, 1}, 0, 0.33);
    wiggle.Play();
}

M3BaseView::Sounds M3Grass::SoundsOfIt() const {
    return {.touch = "sfx_box_select"_sound, .damage = "sfx_box_select"_sound};
}

void M3Grass::PreshowConfig() {
    LayeredView::PreshowConfig();
    // AnimateDestroy switches the container off at its end, so a view used again has to switch it
    // on.
    ScaleContainer().SetActive(true);
    destroyColor = M3Color::None;
}

void M3Grass::UpdateLives(int lives) {
    LayeredView::UpdateLives(lives);
    Tile->GetObject().SetActive(lives > 0);
    Inner->GetObject().SetActive(lives > 0);
    Fetter->GetObject().SetActive(lives > 1);
    if (lives < 1) return PlayViewSound("sfx_box_activ"_sound);
    // Any count other than 2 or 3 shows Stage1. A target colour keeps its own picture when the
    // lives change.
    if (destroyColor == M3Color::None) Inner->SetSprite(lives == 2 ? Stage2 : lives == 3 ? Stage3 : Stage1);
}

void M3Grass::UpdateDestroyTargetColor(M3Color color) {
    // The old colour is needed to tell a return to None, which brings back Stage1, from a repeated
    // None, which must not replace the stage picture that UpdateLives chose.
    const bool hasChanged = std::exchange(destroyColor, color) != color;
    if (const std::string* own = colors.Find(color))
        Inner->SetSprite(*own);
    else if (color == M3Color::None && hasChanged)
        Inner->SetSprite(Stage1);
}

void M3Grass::AnimateDestroy(double duration) {
    LayeredView::AnimateDestroy(duration);
    AddTween(platform::ScaleTo(ScaleContainer(), 0).Over(duration), [this] { ScaleContainer().SetActive(false); });
    WaitForStateDelay(ViewState::Destroy, duration);
}

}  // namespace board_view
