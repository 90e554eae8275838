/*
 * Finds the name of the picture for a goal. GoalPicture answers for some goals directly and for
 * the rest builds a sample piece, which PieceSprite turns into a name with the help of FileName
 * and WithLives. These helpers are private to the file, and looks.cpp has its own with some other
 * answers, so a change here doesn't reach the pieces on the board.
 */
#include "board_window/goal_picture.h"

#include <fmt/core.h>

#include <cctype>

#include "engine/board/m3_data_helper.h"
#include "engine/model/special_elements.h"
#include "platform/asked_names.h"
#include "platform/stage/sprite.h"

namespace board_window {
namespace {

// "RedBird" is drawn in red_bird.
std::string FileName(std::string_view name) {
    std::string words;
    for (const char letter : name) {
        // A space becomes an underscore itself, so the capital after it adds no second one: "Red
        // Bird" also gives red_bird.
        const bool isNewWord =
            std::isupper(static_cast<unsigned char>(letter)) && !words.empty() && words.back() != '_';
        if (isNewWord) words += '_';
        words += letter == ' ' ? '_' : static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
    }
    return words;
}

// Strong things have a picture for each of their lives, up to some number.
std::string WithLives(const std::string& name, int lives) {
    // Counts down to the highest picture there is: with 3 lives and only _1 and _2 drawn, it gives
    // _2.
    for (int shown = lives; shown > 0; --shown)
        if (std::string numbered = fmt::format("{}_{}", name, shown); stage::Sprites::Has(numbered)) return numbered;
    // With no lives left, a thing that has a _1 shows nothing, and one without it keeps its plain
    // name.
    return lives <= 0 && stage::Sprites::Has(name + "_1") ? "" : name;
}

std::string PieceSprite(const engine::M3Element& piece, int lives) {
    using Kind = engine::M3ElementKind;
    switch (piece.kind) {
        case Kind::Spring: {
            // The sample from GoalPicture is a plain M3Element, so the cast gives null and a
            // spring goal gets the vertical picture.
            const auto* spring = dynamic_cast<const engine::M3SpringElement*>(&piece);
            return spring && spring->isHor ? "spring_horizontal"_picture : "spring_vertical"_picture;
        }
        case Kind::EvoBomb2:
        case Kind::EvoBomb3:
        case Kind::EvoBomb4:
            // "EvoBomb" has 7 letters, so EvoBomb2 becomes "EvoBomb 2" and then evo_bomb_2.
            return FileName(engine::NameOf(piece.kind).insert(7, " "));
        case Kind::Rocket:
            return "cleaner"_picture;
        case Kind::Ground:
            return "lawn"_picture;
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
            return WithLives(FileName(engine::M3DataHelper::BaseViewName(piece)), lives);
    }
}

}  // namespace

std::string GoalPicture(engine::M3TaskKind kind, engine::M3Color color) {
    switch (kind) {
        case engine::M3TaskKind::Snow:
        case engine::M3TaskKind::Honey:
            return kind == engine::M3TaskKind::Snow ? "snow_1"_picture : "honey"_picture;
        case engine::M3TaskKind::Topaz:
            return "topaz_1x1"_picture;
        case engine::M3TaskKind::Ice:
            return "ice_3"_picture;
        case engine::M3TaskKind::Vine:
            return "vine"_picture;
        case engine::M3TaskKind::Hearts:
            return "heart"_picture;
        case engine::M3TaskKind::Souvenir:
            return "souvenir"_picture;
        default: {
            engine::M3Element piece;
            // A colour means that marbles of it are wanted, whatever the kind says.
            piece.kind = color == engine::M3Color::None ? engine::ToElementKind(kind) : engine::M3ElementKind::Marble;
            piece.color = color;
            // Three lives ask for the picture numbered 3, or the highest below it.
            return PieceSprite(piece, 3);
        }
    }
}

}  // namespace board_window
