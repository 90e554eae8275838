/*
 * Draws tiles that merge with their neighbours: the joined sides pick the picture, the shadow and,
 * for trays, a turn and an offset. UpdateVisual handles the joins and UpdateLives handles what the
 * remaining lives show, both acting on the same sprites. For soil the two are linked, because the
 * shadow depends on whether the body is active, so lives have to be applied before joins. Bushes
 * also have leaves that are switched on for one run of a clip and hidden again when it completes.
 */
#include "board_view/pieces/sheet_tile_views.h"

#include <fmt/core.h>

#include <array>

namespace board_view {
namespace {

// Just left and top choose the ending; joins to the right or below leave the picture as it is.
// With both set, "shrub" becomes "shrub_ver-hor-connection"; with left alone,
// "shrub_hor-connection".
std::string Joined(std::string name, const NeighbourFlags& joined) {
    if (joined.left && joined.top) return name + "_ver-hor-connection";
    if (joined.top) return name + "_ver-connection";
    return joined.left ? name + "_hor-connection" : name;
}

std::string JoinedSoil(const NeighbourFlags& joined) {
    // The diagonal neighbour counts only when left and top are both joined, since otherwise there
    // is no inner corner to fill.
    if (joined.left && joined.top)
        return joined.topLeft ? "soil_base_diagonal-connection" : "soil_base_vert-hor-connection";
    if (joined.top) return "soil_base_vert-connection";
    return joined.left ? "soil_base_hor-connection" : "soil_base";
}

// The picture of a tray by its joined sides, turned and moved so that its edges lie where they belong.
struct TrayShape {
    // Goes on the end of "cupcake_body_". Six pictures serve all sixteen cases, because the rest
    // are turns of these.
    const char* index;
    double angle;
    Vector2 place;
};
// A turn about the origin moves the picture, and these offsets bring the point (0, 0.64) back.
// Turning it 90 degrees counter-clockwise gives (-0.64, 0), and adding (0.64, 0.64) returns it to
// (0, 0.64). Changed picture sizes or pivots need new offsets.
constexpr Vector2 Turned180{0, 1.28}, Turned270{-0.64, 0.64}, Turned90{0.64, 0.64};

// By joined sides: 1 left, 2 right, 4 top, 8 bottom.
constexpr std::array<TrayShape, 16> TrayShapes{{{"0", 0, {}},
                                                {"1", 90, Turned90},
                                                {"1", 270, Turned270},
                                                {"10", 0, {}},
                                                {"1", 0, {}},
                                                {"5", 0, {}},
                                                {"5", 270, Turned270},
                                                {"9", 90, Turned90},
                                                {"1", 180, Turned180},
                                                {"5", 90, Turned90},
                                                {"5", 180, Turned180},
                                                {"9", 270, Turned270},
                                                {"10", 90, Turned90},
                                                {"9", 180, Turned180},
                                                {"9", 0, {}},
                                                {"15", 0, {}}}};

}  // namespace

void M3BushView::Made() {
    M3TileableBaseView::Made();
    // The subscription is kept in a member, so it lasts beyond this call, and the handler hides
    // the leaves when the clip completes.
    onRustled = interactiveAnim->Completed.Subscribe(
        [this](stage::SheetAnimator&, const stage::SheetClip&) { StopRustling(); });
}

void M3BushView::SetSortOrder(int order) {
    M3TileableBaseView::SetSortOrder(order);
    shadow->SetOrder(order - 1);
    body->SetOrder(order);
    leaves->SetOrder(order + 1);
}

void M3BushView::UpdateLives(int lives) {
    M3TileableBaseView::UpdateLives(lives);
    body->GetObject().SetActive(lives > 0);
}

// While the shadow is hidden its sprite is left alone, so the length is chosen again the next time
// it is shown.
void M3BushView::ShowShadow(bool isShown, bool isLong) {
    shadow->GetObject().SetActive(isShown);
    if (isShown) shadow->SetSprite(isLong ? "shrub_shadow-long"_picture : "shrub_shadow"_picture);
}

void M3BushView::UpdateVisual(int, const NeighbourFlags& joined) {
    body->SetSprite(Joined("shrub", joined));
    // The shadow is hidden in one case, joined on the left but not at the top. A join at the top
    // shows the long one, even with a left neighbour.
    ShowShadow(joined.top || !joined.left, joined.top);
}

void M3BushView::AnimateInteractiveAction() {
    leaves->GetObject().SetActive(true);
    interactiveAnim->Play();
}

// Also run on spawning and despawning, so a view taken into use again doesn't start with leaves
// left over from a clip that was cut short.
void M3BushView::StopRustling() {
    interactiveAnim->Stop();
    leaves->GetObject().SetActive(false);
}

void M3BushView::OnSpawned() {
    M3TileableBaseView::OnSpawned();
    StopRustling();
}

void M3BushView::OnDespawned() {
    M3TileableBaseView::OnDespawned();
    StopRustling();
}

void M3ImmoBushView::SetSortOrder(int order) {
    M3BushView::SetSortOrder(order);
    quadPlash->SetOrder(order + 1);
}

void M3ImmoBushView::UpdateVisual(int, const NeighbourFlags& joined) {
    body->SetSprite(Joined("immortal-shrub", joined));
    // Of four tiles in a square, the one that has the other three to its left, top and top left
    // shows the middle, so the square gets one patch and not four.
    quadPlash->GetObject().SetActive(joined.left && joined.top && joined.topLeft);
    ShowShadow(!joined.left, joined.bottom);
}

void M3GroundView::PreshowConfig() {
    M3TileableBaseView::PreshowConfig();
    // Undoes the end of AnimateDestroy, which switches this container off; without it a reused
    // tile would stay invisible.
    ScaleContainer().SetActive(true);
}

void M3GroundView::SetSortOrder(int order) {
    M3TileableBaseView::SetSortOrder(order);
    shadow->SetOrder(order - 1);
    body1->SetOrder(order);
    // The upper layer is lifted by InFrontOfNextRow, while the soil itself stays at the order of
    // its own row.
    bodyOther->SetOrder(order + InFrontOfNextRow);
}

void M3GroundView::UpdateLives(int lives) {
    M3TileableBaseView::UpdateLives(lives);
    body1->GetObject().SetActive(lives > 0);
    // Lives can switch the shadow off here but not on. UpdateVisual does that, after checking that
    // body1 is active.
    if (lives <= 0) shadow->GetObject().SetActive(false);
    ShowLives(lives);
}

void M3GroundView::ShowLives(int lives) {
    bodyOther->GetObject().SetActive(lives >= 2);
    if (lives >= 2) bodyOther->SetSprite(platform::Numbered("soil_empty_stage-0{2..4}"_picture, lives));
}

// Replaces the soil's rule: gold shows from the first life on, not the second. Sprite and animator
// are bound to the same object, "Other", so hiding bodyOther hides the gold too.
void M3GoldGroundView::ShowLives(int lives) {
    if (lives > 0)
        goldAnim->Play(platform::Numbered("gold_ground_{1..3}"_movement, lives));
    else
        goldAnim->Stop();
    bodyOther->GetObject().SetActive(lives > 0);
}

void M3GroundView::UpdateVisual(int, const NeighbourFlags& joined) {
    body1->SetSprite(JoinedSoil(joined));
    // Reads the active flag that UpdateLives sets on body1, so calling this first would work from
    // the previous state.
    shadow->GetObject().SetActive(!joined.left && body1->GetObject().IsActiveSelf());
    shadow->SetSprite(joined.bottom ? "soil_base_shadow-long"_picture : "soil_base_shadow"_picture);
}

void M3GroundView::AnimateDestroy(double duration) {
    M3TileableBaseView::AnimateDestroy(duration);
    // The joined pictures are swapped for the single ones, because the tile now shrinks alone and
    // a connecting edge would show.
    body1->SetSprite("soil_base"_picture);
    shadow->SetSprite("soil_base_shadow"_picture);
    AddTween(platform::ScaleTo(ScaleContainer(), 0).Over(duration), [this] { ScaleContainer().SetActive(false); });
    WaitForStateDelay(ViewState::Destroy, duration);
}

void M3CupcakeView::SetSortOrder(int order) {
    M3TileableBaseView::SetSortOrder(order);
    shadow->SetOrder(order - 1);
    body->SetOrder(order);
    cake->SetOrder(order + 1);
}

void M3CupcakeView::UpdateLives(int lives) {
    M3TileableBaseView::UpdateLives(lives);
    // At zero lives the cake sprite stays active and shows the hole, so the tray keeps its place
    // on the board.
    cake->SetSprite(lives < 1 ? "cupcake_hole"_picture : "cupcake_cake"_picture);
}

void M3CupcakeView::UpdateVisual(int, const NeighbourFlags& joined) {
    constexpr Vector2 ShadowAway{-0.1, -0.1};
    // Packs the joined sides into an index from 0 to 15 that must match the order of TrayShapes.
    // Left and top give 1 + 4 = 5, the entry "5" without a turn.
    const int open = joined.left + 2 * joined.right + 4 * joined.top + 8 * joined.bottom;
    const TrayShape& shape = TrayShapes[static_cast<std::size_t>(open)];
    for (SpriteView* part : {&*shadow, &*body}) {
        part->SetSprite(fmt::format("cupcake_body_{}", shape.index));
        part->GetObject().SetAngle(shape.angle);
        // Both parts share picture and angle, and the shadow is merely shifted. With just the left
        // side joined, the body lies at (0.64, 0.64) and the shadow at (0.54, 0.54).
        part->GetObject().SetPosition(part == &*shadow ? shape.place + ShadowAway : shape.place);
    }
}

}  // namespace board_view
