/*
 * Draws a mould from two tiled layers, a body and a glow over it, with an icon or a counter on
 * top. SetCurTarget looks up the awaited kind in a table, tints both layers and decides between
 * icon and counter; UpdateCounterTo then changes only the number. UpdateVisual fits both layers to
 * their neighbours, and TileName supplies the picture names for the two. SetSortOrder has to come
 * before UpdateVisual, which reads the order stored there.
 */
#include "board_view/pieces/mold_view.h"

#include <algorithm>
#include <cctype>

#include "platform/stage/hex_color.h"

namespace board_view {
namespace {

using engine::M3MoldKind;

// A null name marks a kind without a picture of its own; SetCurTarget then falls back to a stock
// one.
struct Target {
    M3MoldKind kind;
    const char* name;
    const char* body;
    const char* glow;
};
// Searched by kind, so the order of the rows doesn't matter, but a kind needs a row here before a
// mould can show it.
constexpr Target Targets[]{
    {M3MoldKind::Cat, "cat", "#076155", "#43948A"},
    {M3MoldKind::Chicken, "chicken", "#F99C17", "#FFED20"},
    {M3MoldKind::Fox, "fox", "#F0620D", "#FF9907"},
    {M3MoldKind::Frog, "frog", "#6F9D04", "#C5E921"},
    {M3MoldKind::Mouse, "mouse", "#5281FF", "#00D5FF"},
    {M3MoldKind::Owl, "owl", "#9D34BE", "#E06BFF"},
    {M3MoldKind::Pig, "pig", "#F87787", "#FEC8BF"},
    {M3MoldKind::Rabbit, "rabbit", "#DCCF9F", "#FFFEF2"},
    {M3MoldKind::RedBird, "red-bird", "#DC2525", "#E17C8C"},
    {M3MoldKind::Coin, "coin", "#EE8100", "#FFD042"},
    {M3MoldKind::Chameleon, "chameleon", "#C929E6", "#2FE86A"},
    {M3MoldKind::Souvenir, "souvenir", "#2C77BD", "#07F5FF"},
    {M3MoldKind::EvoBomb2, "evobomb_2", "#292821", "#6A7840"},
    {M3MoldKind::EvoBomb3, "evobomb_3", "#AA0B22", "#EF425F"},
    {M3MoldKind::EvoBomb4, "evobomb_4", "#973914", "#D78600"},
    {M3MoldKind::Box, "box", "#C8742B", "#F5C44F"},
    {M3MoldKind::Fireworks, "fireworks", "#A90121", "#FF5094"},
    {M3MoldKind::Gold, "gold", "#EE8100", "#FFD042"},
    {M3MoldKind::Honeypot, "honeypot", "#F67401", "#FF0A00"},
    {M3MoldKind::Ice, "ice", "#22C5E0", "#EBFEFF"},
    {M3MoldKind::Trash, nullptr, "#000000", "#000000"},
    {M3MoldKind::None, nullptr, "#FFFFFF", "#FFFFFF"},
};

}  // namespace

void M3MoldView::Made() {
    M3BaseMoldView::Made();
    // Both layers share this one delegate, so TileName has to tell them apart by address.
    baseView->tileDelegate = this;
    glowView->tileDelegate = this;
}

// Clears the tints of an earlier use. SetCurTarget must come after this, or its colours are lost.
void M3MoldView::PreshowConfig() {
    M3BaseMoldView::PreshowConfig();
    baseView->SetColor({});
    glowView->SetColor({});
    for (SpriteView* sprite : {&*icon, &*leftCounter, &*rightCounter}) sprite->SetColor({});
    ScaleContainer().SetActive(true);
}

void M3MoldView::SetSortOrder(int order) {
    constexpr int OverTheTiles = 2;
    M3BaseMoldView::SetSortOrder(order);
    // The tiled layers get this order only with the next UpdateVisual. For order 10, the body lies
    // at 10, the glow at 11, icon and counter halves at 12 and the number at 13.
    curSortOrder = order;
    for (SpriteView* sprite : {&*icon, &*leftCounter, &*rightCounter}) sprite->SetOrder(order + OverTheTiles);
    if (counterLabel) counterLabel->SetOrder(order + OverTheTiles + 1);
}

void M3MoldView::SetCurTarget(M3MoldKind kind, int counterValue, bool isCounter) {
    const auto* target = std::ranges::find(Targets, kind, &Target::kind);
    // An unlisted kind leaves colours, icon and counter as they were.
    if (target == std::end(Targets)) return;
    baseView->SetColor(stage::ColorFromHex(target->body).value_or(Color()));
    glowView->SetColor(stage::ColorFromHex(target->glow).value_or(Color()));
    icon->GetObject().SetActive(!isCounter);
    counterGO->SetActive(isCounter);
    if (!isCounter)
        return icon->SetSprite(target->name ? std::string("mold_icon_") + target->name : std::string("no_place"));
    // Cat gives "mold_counter_cat", and so does a kind without a name. Both halves use the same
    // picture.
    const std::string counter = std::string("mold_counter_") + (target->name ? target->name : "cat");
    leftCounter->SetSprite(counter);
    rightCounter->SetSprite(counter);
    UpdateCounterTo(counterValue);
}

void M3MoldView::UpdateCounterTo(int value) {
    if (counterLabel) counterLabel->SetText(std::to_string(value));
}

void M3MoldView::UpdateVisual(int, const NeighbourFlags& joined) {
    baseView->UpdateDynamicVisual(true, joined, curSortOrder);
    glowView->UpdateDynamicVisual(true, joined, curSortOrder + 1);
}

// Bodies have capital letters, corners small ones.
std::string M3MoldView::TileName(const M3TiledView& view, std::string_view letter) const {
    std::string name(letter);
    // "A" to "D" stay capital and "E" becomes "e", as in "mold_base_e". An empty letter sorts
    // before "E", so name[0] is not touched.
    if (letter >= "E") name[0] = static_cast<char>(std::tolower(name[0]));
    return (&view == &*baseView ? "mold_base_" : "mold_glow_") + name;
}

}  // namespace board_view
