/*
 * Draws a square of the board, or the inner border in a hole, from pictures found by name. Setup
 * reads whether decorations are enabled, so it has to run before UpdateVisual, which then splits:
 * a playable square gets its outer borders and perhaps a decoration, a hole gets up to four
 * quarters. A border between a square and a hole within the shown field is drawn by the hole, one
 * at the edge of the field by the square. The exit's mark runs apart from this as two endless
 * sequences, which StopExit ends before the view goes back to the pool or is destroyed.
 */
#include "board_view/cells/m3_cell_view.h"

#include "board_view/config/m3_elements_config.h"
#include "platform/asked_names.h"
#include "platform/random.h"

namespace board_view {
namespace {

constexpr double cellHalfSize = 0.64;

// A side runs on where there is a neighbour beyond its end, and is rounded off where there is none.
std::string Side(const char* prefix, bool first, bool second) {
    // With a neighbour at the first end only, the top side becomes
    // "cell_topside_straight-rounded".
    const auto end = [](bool runsOn) { return runsOn ? "straight" : "rounded"; };
    return std::string(prefix) + end(first) + "-" + end(second);
}

}  // namespace

void M3CellView::Setup(const engine::M3Cell&) { decalsEnabled = PresentLook().EnabledCellDecals; }

void M3CellView::UpdateVisual(bool isPlayable, const NeighbourFlags& there, const EdgeFlags& edges) {
    borderGO->SetActive(isPlayable);
    cellFull->GetObject().SetActive(isPlayable);
    // The quarters belong to holes. They are cleared first because the same view may have shown a
    // hole before; FillHole turns on those it needs.
    for (const auto* quarter : {&cellTopLeft, &cellTopRight, &cellBotLeft, &cellBotRight})
        (*quarter)->GetObject().SetActive(false);
    if (!isPlayable) return FillHole(there, edges);
    ShowBorders(there, edges);
    ShowDecoration();
}

void M3CellView::ShowBorders(const NeighbourFlags& there, const EdgeFlags& edges) {
    const auto show = [](SpriteView& border, bool shown, const std::string& sprite) {
        border.GetObject().SetActive(shown);
        if (shown) border.SetSprite(sprite);
    };
    // A missing neighbour is not enough: away from the edge of the field, the hole there draws
    // this border, and both would overlap.
    show(*borderTop, edges.top && !there.top, Side("cell_topside_", there.left, there.right));
    show(*borderBottom, edges.bottom && !there.bottom, Side("cell_botside_", there.left, there.right));
    show(*borderLeft, edges.left && !there.left, Side("cell_leftside_", there.top, there.bottom));
    show(*borderRight, edges.right && !there.right, Side("cell_rightside_", there.top, there.bottom));
}

// One square in three has a small thing along one of its sides.
void M3CellView::ShowDecoration() {
    platform::Random& random = platform::Random::ForLooks();
    // With decorations off, the test stops before a random number is drawn.
    const bool isDecorated = decalsEnabled && random.Below(3) == 0;
    decale->GetObject().SetActive(isDecorated);
    if (!isDecorated) return;
    const int side = random.Below(4);
    decale->SetSprite(platform::Numbered("cell_border-detail-{0..7}"_picture, random.Below(8)));
    // The size is read after the picture is set, and half of it is taken off the distance to the
    // side. The decoration thus touches the side from within: at half a size of 0.14 its centre
    // lies 0.5 from the middle.
    const Vector2 half = decale->Size() / 2;
    const Vector2 places[] = {
        {0, cellHalfSize - half.y}, {0, half.y - cellHalfSize}, {half.x - cellHalfSize, 0}, {cellHalfSize - half.x, 0}};
    decale->GetObject().SetPosition(places[side]);
}

void M3CellView::FillHole(const NeighbourFlags& there, const EdgeFlags& edges) {
    struct Quarter {
        SpriteView& sprite;
        const char* corner;
        bool across;
        std::string name = {};  // empty where nothing is seen
    };
    Quarter topLeft{*cellTopLeft, "top-left", there.topLeft};
    Quarter topRight{*cellTopRight, "top-right", there.topRight};
    Quarter botLeft{*cellBotLeft, "bot-left", there.bottomLeft};
    Quarter botRight{*cellBotRight, "bot-right", there.bottomRight};

    // How the border along one neighbour ends in this quarter: in a corner with the next one, straight on or rounded.
    const auto fill = [](Quarter& quarter, bool isClosed, const std::string& side) {
        // Where two neighbours meet at a quarter, each of them finds it closed and gives the same
        // name, so the order of the four blocks below doesn't matter.
        quarter.name = isClosed         ? std::string("cell_inner_corner_") + quarter.corner
                       : quarter.across ? "cell_inner_straight_" + side
                                        : "cell_inner_rounded_" + side;
    };
    // A hole beyond the bottom edge leaves this to the square above it, which draws its own bottom
    // border in ShowBorders. With only a top and a top left neighbour, the left quarter becomes
    // "cell_inner_straight_topside-left" and the right one "cell_inner_rounded_topside-right".
    if (there.top && !edges.bottom) {
        fill(topLeft, there.left, "topside-left");
        fill(topRight, there.right, "topside-right");
    }
    if (there.bottom && !edges.top) {
        fill(botLeft, there.left, "botside-left");
        fill(botRight, there.right, "botside-right");
    }
    if (there.left && !edges.right) {
        fill(topLeft, there.top, "leftside-top");
        fill(botLeft, there.bottom, "leftside-bot");
    }
    if (there.right && !edges.left) {
        fill(topRight, there.top, "rightside-top");
        fill(botRight, there.bottom, "rightside-bot");
    }
    // A hole with no neighbour at its sides has four empty names and shows nothing, even if
    // squares touch it diagonally.
    for (const Quarter* quarter : {&topLeft, &topRight, &botLeft, &botRight}) {
        quarter->sprite.GetObject().SetActive(!quarter->name.empty());
        quarter->sprite.SetSprite(quarter->name);
    }
}

void M3CellView::UpdateCellBody(std::optional<bool> emptyBlocker, std::optional<bool>) {
    // The body is hidden under a topaz, or under a blocker that the caller reports as not empty. A
    // call that doesn't say counts as empty, so the body then shows despite a blocker.
    cellBodyGO->SetActive((!BlockerView() || emptyBlocker.value_or(true)) && !TopazView());
}

void M3CellView::ConfigCellStatic(bool showSpawner, bool spawner, int spawnerLevel, bool portalEnter, bool portalExit,
                                  bool showCustomSpawnElement) {
    const bool isMarked = showSpawner && spawner;
    // The piece and the sprite exclude each other: a marked spawner of level 2 shows its piece if
    // asked to, and otherwise the picture "custom_spawner_2".
    const bool showsPiece = spawnerLevel > 0 && showCustomSpawnElement;
    ShowCustomSpawner(isMarked && showsPiece);
    spawnerSprite->GetObject().SetActive(isMarked && !showsPiece);
    if (spawnerLevel == 0 && !showCustomSpawnElement) spawnerSprite->SetSprite("spawner"_picture);
    if (spawnerLevel > 0 && spawnerLevel <= 3)
        spawnerSprite->SetSprite(platform::Numbered("custom_spawner_{1..3}"_picture, spawnerLevel));
    ShowPortals(portalEnter, portalExit);
}

platform::Sequence M3CellView::ExitLayer::Sink() const {
    constexpr Vector2 Below{0, -0.7};
    Object& moved = multiplied->GetObject();
    platform::Sequence sinking;
    // Runs at the start of each cycle, since the moves below leave the layer lowered and shrunk.
    sinking.Insert(0, [&moved] {
        moved.SetPosition({});
        moved.SetScale(1);
    });
    for (SpriteView* layer : {&*multiplied, &*added}) {
        Color clear = layer->GetColor();
        clear.a = 0;
        // The layers start out clear and end clear after 2 seconds, one in and one out, so the
        // loop closes without a jump.
        layer->SetColor(clear);
        sinking.Insert(0, platform::Fade(*layer, 1).Over(1));
        sinking.Insert(1, platform::Fade(*layer, 0).Over(1));
    }
    sinking.Insert(0, platform::MoveTo(moved, Below).Over(2));
    sinking.Insert(0, platform::ScaleTo(moved, 0.85).Over(2));
    return sinking;
}

void M3CellView::SetSouvenirExitActive(bool active) {
    constexpr double HalfACycle = 1;
    // Stopping first keeps a second call from leaving the earlier loops at work on the same
    // sprites.
    StopExit();
    for (ExitLayer* layer : {&firstExit, &secondExit}) {
        layer->multiplied->GetObject().SetActive(active);
        if (!active) continue;
        layer->running = layer->Sink();
        layer->running.Loop(platform::Endless);
        layer->running.Play();
    }
    // A cycle lasts 2, so this puts the second layer half a cycle ahead: it is at its fullest when
    // the first is clear.
    if (active) secondExit.running.GoTo(HalfACycle);
}

void M3CellView::StopExit() {
    firstExit.running.Kill();
    secondExit.running.Kill();
}

void M3CellView::OnDespawned() {
    // The loops are endless and hold references to parts of this view, so they are ended before
    // the base class cleans up.
    StopExit();
    MarkedCellView::OnDespawned();
}

void M3CellView::Destroyed() {
    StopExit();
    MarkedCellView::Destroyed();
}

}  // namespace board_view
