/*
 * Translates what the engine knows of the board, such as kinds, lives and colours, into names of
 * sprites and sounds, tones and drawing layers. Many names are derived from the engine's own by
 * FileName and matched to an existing picture by WithLives, while the exceptions stand in the
 * switches. An empty name means that there is nothing to show or play. The lookups keep no state;
 * Register and Picture are the ones that change the stage.
 */
#include "board_window/looks.h"

#include <fmt/core.h>

#include <cctype>

#include "engine/board/m3_data_helper.h"
#include "engine/model/special_elements.h"
#include "platform/asked_names.h"

namespace board_window {
namespace {

// "RedBird" is drawn in red_bird.
std::string FileName(std::string_view name) {
    // A capital starts a new word unless it comes first or after an underscore, so "ABc" gives
    // a_bc. The casts are needed because the character functions must not get negative values.
    std::string words;
    for (const char letter : name) {
        const bool isNewWord =
            std::isupper(static_cast<unsigned char>(letter)) && !words.empty() && words.back() != '_';
        if (isNewWord) words += '_';
        words += letter == ' ' ? '_' : static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
    }
    return words;
}

// Strong things have a picture for each of their lives, up to some number.
std::string WithLives(const std::string& name, int lives) {
    // Lives beyond the last picture look like that one: 5 lives with pictures up to _3 try _5 and
    // _4, then give _3. Without numbered pictures the plain name is used.
    for (int shown = lives; shown > 0; --shown)
        if (std::string numbered = fmt::format("{}_{}", name, shown); stage::Sprites::Has(numbered)) return numbered;
    // At zero lives the loop doesn't run; a name that has a _1 then turns empty, while others keep
    // their plain picture.
    return lives <= 0 && stage::Sprites::Has(name + "_1") ? "" : name;
}

// BreakSound takes the first row that fits, so a second row for a kind would have no effect.
// damaged may be empty but not null, since its first character is read.
struct Break {
    engine::M3ElementKind kind;
    const char* broken;
    const char* damaged = "";  // while lives are left, if it sounds different
};

constexpr Break Breaks[] = {
    {engine::M3ElementKind::Marble, "Marbles destroyed"_sound},
    {engine::M3ElementKind::Box, "box_1_destroy"_sound, "box_2_destroy"_sound},
    {engine::M3ElementKind::BoxWithBolts, "box_1_destroy"_sound, "box_2_destroy"_sound},
    {engine::M3ElementKind::Fireworks, "box_1_destroy"_sound},
    {engine::M3ElementKind::Granite, "granite_destroy"_sound},
    {engine::M3ElementKind::Ground, "ground_destroy"_sound},
    {engine::M3ElementKind::GoldGround, "gold_destroy"_sound, "ground_destroy"_sound},
    {engine::M3ElementKind::Bush, "bush_destroy"_sound},
    {engine::M3ElementKind::IceCube, "ice_destroy"_sound},
    {engine::M3ElementKind::HoneyPot, "honey_create"_sound},
    {engine::M3ElementKind::Cake, "sfx_cake"_sound},
    {engine::M3ElementKind::EvoBomb2, "evobomb_2_destroy"_sound},
    {engine::M3ElementKind::EvoBomb3, "evobomb_3_destroy"_sound},
    {engine::M3ElementKind::EvoBomb4, "evobomb_4_destroy"_sound},
};

struct Tone {
    engine::M3Color color;
    stage::Color tone;
};

constexpr Tone Tones[] = {
    {engine::M3Color::Marble1, {0.18F, 0.79F, 0.71F, 1}}, {engine::M3Color::Marble2, {0.98F, 0.53F, 0.66F, 1}},
    {engine::M3Color::Marble3, {0.93F, 0.23F, 0.24F, 1}}, {engine::M3Color::Marble4, {0.17F, 0.58F, 0.94F, 1}},
    {engine::M3Color::Marble5, {0.5F, 0.29F, 0.86F, 1}},  {engine::M3Color::Marble6, {0.4F, 0.44F, 0.62F, 1}},
    {engine::M3Color::Marble7, {1, 0.79F, 0.12F, 1}},     {engine::M3Color::Marble8, {0.97F, 0.93F, 0.85F, 1}},
    {engine::M3Color::Marble9, {0.36F, 0.76F, 0.18F, 1}}, {engine::M3Color::Marble10, {0.98F, 0.49F, 0.11F, 1}},
};

}  // namespace

void Layers::Register() {
    // The list sets the drawing order, so a new layer needs its place here as well as its
    // constant.
    stage::SortingLayers::Set({std::string(Back), std::string(FrameOutline), std::string(Frame), std::string(Cells),
                               std::string(Covers), std::string(Pieces), std::string(Mists), std::string(Effects)});
}

std::string PieceSprite(const engine::M3Element& piece, int lives) {
    using Kind = engine::M3ElementKind;
    switch (piece.kind) {
        case Kind::Spring: {
            const auto* spring = dynamic_cast<const engine::M3SpringElement*>(&piece);
            return spring && spring->isHor ? "spring_horizontal"_picture : "spring_vertical"_picture;
        }
        case Kind::EvoBomb2:
        case Kind::EvoBomb3:
        case Kind::EvoBomb4:
            // A digit starts no word in FileName, so a space is put after the 7 letters of
            // "EvoBomb": EvoBomb2 gives evo_bomb_2.
            return FileName(engine::NameOf(piece.kind).insert(7, " "));
        case Kind::Rocket:
            return "rocket"_picture;
        case Kind::HeartPair:
            return "heart_pair"_picture;
        case Kind::MatchAroundWhole:
        case Kind::MatchAroundWholeFiller:
        case Kind::MatchRound:
            return "match_round"_picture;
        case Kind::RollWallpaper:
        case Kind::Clue:
        case Kind::ClueBlocker:
        case Kind::BonusMatchAround:
            return FileName(engine::NameOf(piece.kind));
        case Kind::Pinata:
            return WithLives("pinata", lives);
        case Kind::BonusMatchAroundFiller:
        case Kind::IceBomb:
            return "";
        default:
            // The lives come as an argument, not from the piece, so a caller can ask for another
            // state than the present one, as GoalSprite does with 3.
            return WithLives(FileName(engine::M3DataHelper::BaseViewName(piece)), lives);
    }
}

std::string PreviewSprite(engine::M3ElementKind bonus, bool isHorizontal) {
    switch (bonus) {
        case engine::M3ElementKind::Kite:
            return "preview_kite"_picture;
        case engine::M3ElementKind::Spring:
            return isHorizontal ? "preview_line_horizontal"_picture : "preview_line_vertical"_picture;
        case engine::M3ElementKind::EvoBomb3:
            return "preview_bomb"_picture;
        case engine::M3ElementKind::Lightning:
            return "preview_lightning"_picture;
        default:
            return "";
    }
}

std::string HoldSprite(const engine::M3ElementBlocker& hold) {
    switch (hold.elemBlockerKind) {
        case engine::M3ElementBlockerKind::Chain:
            return WithLives("chain", hold.lives);
        case engine::M3ElementBlockerKind::Ice:
            return WithLives("ice", hold.lives);
        case engine::M3ElementBlockerKind::Vine:
            return "vine"_picture;
        default:
            return "";
    }
}

std::string CoverSprite(engine::M3CellBlockerKind kind, int lives) {
    return WithLives(FileName(engine::NameOf(kind)), lives);
}

std::string GoalSprite(engine::M3TaskKind kind, engine::M3Color color) {
    switch (kind) {
        case engine::M3TaskKind::Snow:
        case engine::M3TaskKind::Honey:
            // Snow and honey are cell blockers, not pieces, so their names come from CoverSprite
            // with one life: snow_1 if there is such a picture, else snow.
            return CoverSprite(
                kind == engine::M3TaskKind::Snow ? engine::M3CellBlockerKind::Snow : engine::M3CellBlockerKind::Honey,
                1);
        case engine::M3TaskKind::Topaz:
            return "topaz_1x1"_picture;
        case engine::M3TaskKind::Ice:
            return "ice_3"_picture;
        case engine::M3TaskKind::Vine:
            return "vine"_picture;
        case engine::M3TaskKind::Hearts:
            return "heart"_picture;
        default: {
            engine::M3Element piece;
            piece.kind = color == engine::M3Color::None ? engine::ToElementKind(kind) : engine::M3ElementKind::Marble;
            piece.color = color;
            return PieceSprite(piece, 3);
        }
    }
}

std::string BreakSound(engine::M3ElementKind kind, int livesBefore) {
    // A Box hit with 2 lives gives box_2_destroy, and with 1 life box_1_destroy. Granite has no
    // damaged sound, so it gives granite_destroy at both.
    for (const Break& known : Breaks)
        if (known.kind == kind) return livesBefore > 1 && *known.damaged ? known.damaged : known.broken;
    return "";
}

stage::Color ColorOf(engine::M3Color color) {
    for (const Tone& known : Tones)
        if (known.color == color) return known.tone;
    // For colours without a row, None among them.
    return {1, 0.96F, 0.8F, 1};
}

stage::SpriteView& Picture(platform::Object& parent, const char* name, std::string_view sprite, std::string_view layer,
                           int order) {
    // Looking for the child first lets the Dress methods of SpriteSkin run again on the same view
    // without piling up pictures. The name is the key, so two pictures under one parent need
    // different names, and a child found by it must already carry a SpriteView.
    platform::Object* child = parent.Child(name);
    if (!child) {
        child = &platform::Object::Make(name, &parent);
        child->Add<stage::SpriteView>();
    }
    auto& view = *child->Find<stage::SpriteView>();
    view.SetSprite(sprite);
    view.SetLayer(layer);
    view.SetOrder(order);
    return view;
}

}  // namespace board_window
