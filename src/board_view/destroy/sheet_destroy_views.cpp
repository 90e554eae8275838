/*
 * Plays sheet clips on the parts of a layout and ends the view when the last clip does. Made walks
 * the layout once and fills parts; Play shows the parts and hands each to PlayPart, which the
 * subclasses override to pick a clip or a tilt. Each clip's end hides its part and calls
 * AnimCompleted. Tints, lives and colours are applied to parts or kept for PlayPart, so they have
 * to be set before Play.
 */
#include "board_view/destroy/sheet_destroy_views.h"

#include <array>

#include "platform/asked_names.h"
#include "platform/random.h"

namespace board_view {
namespace {

using engine::M3Color;

// The colours of the three layers in which a marble breaks up, from the bottom up.
struct DestroyColors {
    M3Color marble;
    std::array<std::array<int, 3>, 3> layers;
};
constexpr DestroyColors Colors[]{
    {M3Color::Marble1, {{{255, 255, 255}, {255, 255, 55}, {156, 209, 202}}}},
    {M3Color::Marble2, {{{110, 24, 36}, {251, 160, 163}, {240, 89, 134}}}},
    {M3Color::Marble3, {{{90, 5, 5}, {217, 17, 17}, {254, 158, 4}}}},
    {M3Color::Marble4, {{{63, 84, 166}, {117, 178, 255}, {150, 100, 246}}}},
    {M3Color::Marble5, {{{24, 12, 66}, {190, 63, 213}, {252, 237, 108}}}},
    {M3Color::Marble6, {{{182, 223, 213}, {31, 57, 53}, {197, 235, 31}}}},
    {M3Color::Marble7, {{{255, 150, 0}, {255, 228, 0}, {236, 82, 8}}}},
    {M3Color::Marble8, {{{142, 125, 66}, {237, 238, 218}, {48, 174, 236}}}},
    {M3Color::Marble9, {{{210, 249, 0}, {161, 192, 3}, {242, 227, 67}}}},
    {M3Color::Marble10, {{{168, 70, 32}, {227, 117, 16}, {249, 224, 117}}}},
    {M3Color::Coin, {{{211, 117, 0}, {254, 195, 0}, {255, 236, 71}}}},
    {M3Color::Chameleon, {{{6, 35, 73}, {216, 41, 233}, {69, 211, 60}}}},
};
constexpr std::array<int, 3> ChameleonBecomes[]{{138, 63, 231}, {29, 159, 205}};  // its middle and its top

// Bytes from 0 to 255 become shares from 0 to 1, so 51 gives 0.2; the result is opaque.
stage::Color ToColor(const std::array<int, 3>& bytes) {
    const auto part = [](int byte) { return static_cast<float>(byte) / 255; };
    return {part(bytes[0]), part(bytes[1]), part(bytes[2]), 1};
}

}  // namespace

void M3SheetDestroyView::Made() { Collect(GetObject()); }

// Goes depth first, a parent before its children, so the place of a part in the layout fixes the
// number that PlayPart gets. An object without both an animator and a sprite is no part, but its
// children are still searched.
void M3SheetDestroyView::Collect(platform::Object& object) {
    auto* sprite = object.Find<stage::SpriteView>();
    if (auto* animator = object.Find<stage::SheetAnimator>(); animator && sprite) {
        parts.push_back({animator, sprite, sprite->Order()});
        ends.push_back(animator->Completed.Subscribe([this](stage::SheetAnimator& over, const stage::SheetClip&) {
            over.GetObject().SetActive(false);
            AnimCompleted();
        }));
    }
    for (platform::Object* child : object.Children()) Collect(*child);
}

void M3SheetDestroyView::SetSortOrder(int order) {
    // Adds to the order remembered in Made, not to the current one, so repeated calls don't pile
    // up: a part of order 2 gets 312 for 310, and then 402 for 400.
    for (const Part& part : parts) part.sprite->SetOrder(order + part.order);
}

void M3SheetDestroyView::Play() {
    M3DestroyView::Play();
    // The count stands before the first clip starts, since the end of a clip is reported against
    // it.
    animationsCount = static_cast<int>(parts.size());
    for (std::size_t i = 0; i < parts.size(); ++i) {
        // Parts are hidden by the end of their clip and by StopAll, so they must be shown again
        // before they play.
        parts[i].animator->GetObject().SetActive(true);
        PlayPart(parts[i], i);
    }
}

void M3SheetDestroyView::StopAll() const {
    for (const Part& part : parts) {
        part.animator->Stop();
        part.animator->GetObject().SetActive(false);
    }
}

void M3SheetDestroyView::OnDespawned() {
    M3DestroyView::OnDespawned();
    StopAll();
}

void M3BoxDestroyView::PlayPart(const Part& part, std::size_t number) {
    constexpr double MostTilt = 10;
    // The angle is set and not added to, so a view that is used again doesn't tilt further and
    // further.
    part.sprite->GetObject().SetAngle(platform::Random::ForLooks().Real(-MostTilt, MostTilt));
    M3SheetDestroyView::PlayPart(part, number);
}

void M3GraniteADestroyView::SetTintColor(M3Color, stage::Color tint) {
    for (const Part& part : parts) part.sprite->SetColor(tint);
}

void M3GroundDestroyView::PlayPart(const Part& part, std::size_t number) {
    // The first part in the layout is the soil, whose clip is named by the lives: level 2 plays
    // "ground-2_destroy". Moving another part before it in the layout would swap the roles.
    if (number > 0) return M3SheetDestroyView::PlayPart(part, number);  // the dust
    part.animator->Play("ground-" + std::to_string(level) + "_destroy");
}

void M3BushDestroyView::PlayPart(const Part& part, std::size_t number) {
    // A leaf is known by its sheet having the leaf clip, not by its number, so the layout may hold
    // leaves in any place.
    const bool isLeaf = part.animator->GetSheet() && part.animator->GetSheet()->Clip("effect_leaf");
    if (!isLeaf) return M3SheetDestroyView::PlayPart(part, number);
    part.animator->Play("effect_leaf"_movement);
}

void M3MarbleDestroyView::SetupElement(engine::M3ElementKind, M3Color color) {
    // Clears the colours of the last use first; a marble that isn't in the table would otherwise
    // keep them.
    for (const Part& part : parts) part.sprite->SetColor({});
    for (const DestroyColors& colors : Colors)
        if (colors.marble == color)
            for (std::size_t i = 0; i < parts.size() && i < colors.layers.size(); ++i)
                parts[i].sprite->SetColor(ToColor(colors.layers[i]));
    colorSeq.Kill();
    // The change of colour reaches for parts 1 and 2, hence the need for three. Part 0, the bottom
    // layer, keeps its colour.
    if (color != M3Color::Chameleon || parts.size() < 3) return;
    colorSeq = {};
    colorSeq.Insert(0, platform::ColorTo(*parts[1].sprite, ToColor(ChameleonBecomes[0])).Over(0.8));
    colorSeq.Insert(0, platform::ColorTo(*parts[2].sprite, ToColor(ChameleonBecomes[1])).Over(0.63));
}

void M3MarbleDestroyView::Play() {
    M3SheetDestroyView::Play();
    // OnDespawned kills the sequence, so a chameleon needs SetupElement again before its next
    // Play.
    colorSeq.Play();
}

void M3MarbleDestroyView::OnDespawned() {
    colorSeq.Kill();
    M3SheetDestroyView::OnDespawned();
}

void RocketExplosion::SetSortOrder(int order) {
    M3SheetDestroyView::SetSortOrder(order);
    darkBack->SetOrder(order + 2);
}

void RocketExplosion::Play() {
    constexpr float DarkAlpha = 0.8F;
    M3SheetDestroyView::Play();
    stage::Color shade = darkBack->GetColor();
    // The last fade left the alpha at 0; the rest of the colour stays as it is.
    shade.a = DarkAlpha;
    darkBack->SetColor(shade);
    darkBack->GetObject().SetActive(true);
    // Starts 0.1 seconds late and is through at 0.4. The fade reports nothing to AnimCompleted, so
    // it doesn't hold the view back.
    destroySequence = platform::Fade(*darkBack, 0).Over(0.3).StartAfter(0.1).Play();
}

void RocketExplosion::OnDespawned() {
    destroySequence.Kill();
    darkBack->GetObject().SetActive(false);
    M3SheetDestroyView::OnDespawned();
}

}  // namespace board_view
