/*
 * Puts pieces, and what holds them, onto the edited board as the tool asks, and takes them off
 * again. A request is first checked against what stands on the square; then the old piece goes as
 * a whole and a new record is put, or the piece is changed in place. All changes go through
 * EditedTier, which writes them down for undo. Only the two methods for pieces of four squares
 * open a history step themselves; the others add to the current undo record, and their answer
 * tells whether something has changed, as AsOneStep wants it from a deed.
 */
#include "tools/board/piece_editing.h"

#include <algorithm>
#include <array>

#include "engine/board/m3_data_helper.h"
#include "engine/model/kind_conversions.h"
#include "platform/random.h"
#include "tools/board/belonging.h"

namespace tools {
namespace {

using engine::M3DataHelper;
using engine::M3Element;
using engine::M3ElementBlockerKind;
using engine::M3IcedElement;
using Kind = M3ElementKind;

bool KindIsSpecial(Kind kind) {
    constexpr std::array Special{Kind::Souvenir,      Kind::IceBomb,  Kind::HoneyKite, Kind::Trash,
                                 Kind::EvoBombRandom, Kind::EvoBomb2, Kind::EvoBomb3,  Kind::EvoBomb4,
                                 Kind::Spring,        Kind::Kite,     Kind::Lightning};
    return std::ranges::find(Special, kind) != Special.end();
}

// What stands in the way by itself is never held. What holds a rocket or the second half of a heart would be lost when
// the level is saved.
bool CanBeHeld(Kind kind) {
    return kind != Kind::NoPlace && kind != Kind::HeartPair && kind != Kind::Rocket &&
           !M3DataHelper::KindIsSelfBlocker(kind);
}

// These kinds may take each other's place on a square. CanEditElementWithCursorAt asks this of
// both the wanted piece and the one that is there.
bool IsLikeMarble(Kind kind) { return kind == Kind::NoPlace || kind == Kind::Marble || KindIsSpecial(kind); }

// Callers that need a color, a direction or a blocker set it afterwards, since this record starts
// with direction None and sets neither of the others.
engine::M3ElementModel RecordOf(Kind kind, Position at, int lives) {
    engine::M3ElementModel piece;
    piece.Kind = kind;
    piece.Row = at.Row;
    piece.Column = at.Column;
    piece.Lives = lives;
    piece.direction = M3Direction::None;
    return piece;
}

engine::M3ElementModel RecordOfIced(M3IcedElement iced, Position at) {
    engine::M3ElementModel piece = RecordOf(iced == M3IcedElement::EvoBomb ? Kind::EvoBombRandom : Kind::Marble, at, 1);
    if (iced == M3IcedElement::Marble) piece.Color = M3Color::Random;
    return piece;
}

// Looks at the piece alone; whether ice holds it is left to the caller.
bool IsIcedElement(const M3Element& piece, M3IcedElement iced) {
    if (iced == M3IcedElement::EvoBomb) return piece.kind == Kind::EvoBombRandom;
    return piece.kind == Kind::Marble && piece.color == M3Color::Random;
}

// Records carry a blocker as a model, so one is built and turned into its record. A piece on the
// board gets the built one itself.
engine::M3ElementBlockerModel BlockerOf(const Tool& tool) {
    return engine::MakeElementBlocker(tool.elemBlockerKind, tool.curLevel)->ToModel();
}

}  // namespace

// Taking one part alone would leave the rest of a larger thing behind, so each part that WholeOf
// finds goes.
void PieceEditing::RemoveWhole(M3Element& piece) {
    for (M3Element* part : WholeOf(*tier, piece)) tier.TakePiece(*part);
}

// Tells whether the tool may put its piece here, or with isCreate false, take off what is there.
// The order of the tests matters, as the first that fits decides: hearts come before the test for
// an empty square, so a heart is never allowed on one. A marble tool may replace a kite, since
// both are like marbles, but not a cupcake.
bool PieceEditing::CanEditElementWithCursorAt(Position at, const Tool& tool, bool isCreate) const {
    if (!tier->cells.At(at)) return false;
    const M3Element* there = tier->elements.At(at);
    const Kind wanted = tool.elemKind;
    if (wanted == Kind::Heart) return there && (there->kind == Kind::Heart || there->kind == Kind::HeartPair);
    if (!there || (!isCreate && there->kind == wanted)) return true;
    if (wanted == Kind::Spring) {
        const auto* spring = dynamic_cast<const engine::M3SpringElement*>(there);
        // A spring is put only over a spring that lies the other way.
        return spring && (!isCreate || spring->isHor != tool.springIsHor);
    }
    if (wanted == Kind::Cupcake) return there->kind == Kind::Cupcake;
    if (there->kind == Kind::Mold) return isCreate && tool.CursorMoldKind() != engine::M3MoldKind::None;
    // A held piece can't be replaced by NoPlace, though it can by others that are like marbles.
    if (IsLikeMarble(wanted)) return IsLikeMarble(there->kind) && (!there->blocker || wanted != Kind::NoPlace);
    if (M3DataHelper::KindIsSelfBlocker(wanted) && M3DataHelper::KindIsSelfBlocker(there->kind)) return true;
    if (wanted == Kind::RollWallpaper || wanted == Kind::ClueBlocker || wanted == Kind::Pinata) return true;
    return wanted == Kind::Ground && there->kind == Kind::Marble;
}

bool PieceEditing::CreateElementAt(Position at, const Tool& tool, bool justClicked) {
    if (!CanEditElementWithCursorAt(at, tool, true)) return false;
    M3Element* there = tier->elements.At(at);
    // The same piece again would only add an empty change to the history. Springs are let through
    // because their direction isn't compared here; the check above has already refused an equal
    // one.
    if (there && there->kind == tool.elemKind && there->color == tool.elemColor && there->lives == tool.curLevel &&
        tool.elemKind != Kind::Spring)
        return false;
    // A mold stays and only gets a new target, and only on a click, so dragging over it changes
    // nothing.
    if (auto* mold = dynamic_cast<engine::M3MoldElem*>(there))
        return justClicked && ChangeMoldTarget(*mold, tool.CursorMoldKind());
    engine::M3AnyElementModel made = MakeElement(at, tool);
    if (there) {
        // The ground keeps the color of the marble it replaces, which has to be read before that
        // marble is taken off.
        if (tool.elemKind == Kind::Ground && there->kind == Kind::Marble)
            std::visit([&](auto& piece) { piece.DestroyColor = there->color; }, made);
        RemoveWhole(*there);
    }
    tier.PutPiece(made);
    return true;
}

bool PieceEditing::ChangeMoldTarget(engine::M3MoldElem& mold, engine::M3MoldKind target) {
    if (target == engine::M3MoldKind::None || target == mold.targetKind) return false;
    // The parts of a mold share one target. GroupDrawing relies on it when it copies the target of
    // the first part to a new one.
    for (engine::M3MoldElem* part : GetFullMoldFrom(*tier, mold))
        tier.ChangePiece(*part, [&](engine::M3MoldElem& it) { it.targetKind = target; });
    return true;
}

// Call this only when the piece will really be put: a rocket uses up an id, and the listener hears
// of it at once.
engine::M3AnyElementModel PieceEditing::MakeElement(Position at, const Tool& tool) {
    engine::M3AnyElementModel made = engine::MakeElementModel(tool.elemKind);
    std::visit(
        [&](auto& piece) {
            // Only the common part of the record is overwritten; fields of the special kinds keep
            // what MakeElementModel gave them. Color has to follow, or this would wipe it out.
            static_cast<engine::M3ElementModel&>(piece) = RecordOf(tool.elemKind, at, tool.curLevel);
            piece.Color = EnsureColor(tool);
            if (tool.elemKind == Kind::IceBomb) piece.TimerValue = tool.timerValue;
        },
        made);
    if (auto* spring = std::get_if<engine::M3SpringElementModel>(&made)) spring->IsHorizontal = tool.springIsHor;
    // A rocket takes its color straight from the tool, in place of what EnsureColor chose, and its
    // direction replaces None.
    if (auto* rocket = std::get_if<engine::M3RocketElementModel>(&made)) {
        rocket->rocketId = tier.NextRocketId();
        rocket->rocketTaskAmount = tool.rocketTaskAmount;
        rocket->direction = tool.rocketDirection;
        rocket->Color = tool.elemColor;
        tier.Listener().OnRocketMade(rocket->rocketId);
    }
    return made;
}

M3Color PieceEditing::EnsureColor(const Tool& tool) const {
    if (!isElementHasColor || !isElementHasColor(tool.elemKind)) return M3Color::None;
    if (tool.elemColor != M3Color::None) return tool.elemColor;
    // Without a color on the tool, one of the board's colors is drawn by chance. An empty list has
    // nothing to draw from, so the piece gets Random.
    return tier->colors.empty() ? M3Color::Random : platform::Random::Shared().Pick(tier->colors);
}

// With noCheck the tool doesn't matter, and whatever stands there goes.
bool PieceEditing::RemoveElementAt(Position at, const Tool& tool, bool noCheck) {
    M3Element* there = tier->elements.At(at);
    if (!there || (!noCheck && !CanEditElementWithCursorAt(at, tool, false))) return false;
    RemoveWhole(*there);
    return true;
}

// ---- What holds a piece

bool PieceEditing::CreateElementBlockerAt(Position at, const Tool& tool) {
    if (!tier->cells.At(at)) return false;
    M3Element* there = tier->elements.At(at);
    if (!there) return CoverEmptySquare(at, tool);
    const bool isIce = tool.elemBlockerKind == M3ElementBlockerKind::Ice;
    const bool isIceCube = isIce && there->kind == Kind::IceCube;
    if (!CanBeHeld(there->kind) && !isIceCube) return false;
    const bool isSame = there->blocker && there->blocker->elemBlockerKind == tool.elemBlockerKind &&
                        there->blocker->lives == tool.curLevel;
    // With an iced element chosen, a piece without a hold, or with this very ice, is replaced.
    // Another hold is only exchanged: on a red marble in ice of level 1, a tool of level 2 first
    // sets the ice to 2, and a second call replaces the marble.
    if (isIce && tool.icedElem != M3IcedElement::None && (isSame || !there->blocker))
        return !IsIcedElement(*there, tool.icedElem) && ReplaceIced(*there, tool);
    if (isSame) return false;
    // An ice cube is ice by itself, so the level becomes its lives and it gets no blocker.
    if (isIceCube) {
        if (there->lives == tool.curLevel) return false;
        tier.ChangePiece(*there, [&](M3Element& it) { it.SetLives(tool.curLevel); });
        return true;
    }
    tier.ChangePiece(
        *there, [&](M3Element& it) { it.blocker = engine::MakeElementBlocker(tool.elemBlockerKind, tool.curLevel); });
    return true;
}

// A hold needs something to hold. Plain ice becomes an ice cube with the level as its lives; other
// holds get a marble of random color, and ice with a chosen element gets that element. Gold and
// Turn are refused on an empty square.
bool PieceEditing::CoverEmptySquare(Position at, const Tool& tool) {
    const bool isIce = tool.elemBlockerKind == M3ElementBlockerKind::Ice;
    if (tool.elemBlockerKind == M3ElementBlockerKind::Gold || tool.elemBlockerKind == M3ElementBlockerKind::Turn)
        return false;
    if (isIce && tool.icedElem == M3IcedElement::None) {
        tier.PutPiece(RecordOf(Kind::IceCube, at, tool.curLevel));
        return true;
    }
    engine::M3ElementModel piece = RecordOfIced(isIce ? tool.icedElem : M3IcedElement::Marble, at);
    piece.Blocker = BlockerOf(tool);
    tier.PutPiece(piece);
    return true;
}

// A new piece takes its place, since a piece with data of its own, as a spring, can't become another kind.
bool PieceEditing::ReplaceIced(M3Element& piece, const Tool& tool) {
    // The new record takes its square from the old piece, so it is made before that piece is
    // removed.
    engine::M3ElementModel iced = RecordOfIced(tool.icedElem, piece.GetPosition());
    iced.Blocker = BlockerOf(tool);
    RemoveWhole(piece);
    tier.PutPiece(iced);
    return true;
}

bool PieceEditing::RemoveElementBlockerAt(Position at, const Tool& tool) {
    M3Element* there = tier->elements.At(at);
    if (!there) return false;
    const bool isIce = tool.elemBlockerKind == M3ElementBlockerKind::Ice;
    const bool isIced = there->blocker && there->blocker->elemBlockerKind == M3ElementBlockerKind::Ice;
    // Decides whether the piece goes along with its hold. Random marbles and random bombs do, as
    // CoverEmptySquare puts them there together with the hold. With the ice tool, an ice cube goes
    // if no iced element is chosen, and any iced piece goes if one is. A red marble in ice under a
    // plain ice tool loses only the ice.
    const bool isWhole = IsIcedElement(*there, M3IcedElement::EvoBomb) ||
                         IsIcedElement(*there, M3IcedElement::Marble) ||
                         (isIce && there->kind == Kind::IceCube && tool.icedElem == M3IcedElement::None) ||
                         (isIce && isIced && tool.icedElem != M3IcedElement::None);
    if (isWhole) return RemoveWhole(*there), true;
    if (!there->blocker) return false;
    tier.ChangePiece(*there, [](M3Element& it) { it.blocker.reset(); });
    return true;
}

// ---- Pieces of four squares

bool PieceEditing::CanPlaceMultiCellAt(Position corner, bool onBelts) const {
    return std::ranges::all_of(
        std::array{Position{}, Position::Right, Position::Down, Position::DownRight}, [&](Position step) {
            const Position at = corner + step;
            return tier->GetCellAt(at) && !tier->elements.At(at) && (onBelts || !tier->conveyors.At(at));
        });
}

bool PieceEditing::TryAddMulticellObject(Position at, const Tool& tool) {
    if (tool.elemKind == Kind::MatchRound) {
        // Here the clicked square is the upper left one, and four equal pieces are put, on belts
        // too.
        return CanPlaceMultiCellAt(at, true) && tier.AsOneStep([&] {
            for (const Position step : {Position{}, Position::Right, Position::Down, Position::DownRight})
                tier.PutPiece(RecordOf(Kind::MatchRound, at + step, 2));
            return true;
        });
    }
    // For these kinds the clicked square is the lower left one and holds the root, so the test
    // starts one square further up. The fillers stand to the right, above, and above to the right.
    const bool isBonus = tool.elemKind == Kind::BonusMatchAround;
    if ((!isBonus && tool.elemKind != Kind::MatchAroundWhole) || !CanPlaceMultiCellAt(at + Position::Up, false))
        return false;
    return tier.AsOneStep([&] {
        const std::vector<Position> fillers{Position::Right, Position::Up, Position::UpRight};
        engine::M3AnyElementModel root = engine::MakeElementModel(tool.elemKind);
        std::visit(
            [&]<typename Record>(Record& piece) {
                static_cast<engine::M3ElementModel&>(piece) = RecordOf(tool.elemKind, at, tool.curLevel);
                // The visitor is compiled for each kind of record, and only some have Fillers.
                // They are steps from the root, not squares of the board.
                if constexpr (requires { piece.Fillers; }) piece.Fillers = fillers;
            },
            root);
        for (const Position step : fillers)
            tier.PutPiece(
                RecordOf(isBonus ? Kind::BonusMatchAroundFiller : Kind::MatchAroundWholeFiller, at + step, 1));
        tier.PutPiece(root);
        return true;
    });
}

bool PieceEditing::TryRemoveMulticellObject(Position at, const Tool& tool) {
    M3Element* there = tier->elements.At(at);
    if (!there || !engine::IsMulticellKind(there->kind)) return false;
    // The tool for MatchRound removes only MatchRound, and any other tool only the other kinds of
    // several squares. Any of the squares will do, since RemoveWhole finds the rest, and all go in
    // one step.
    if ((tool.elemKind == Kind::MatchRound) != (there->kind == Kind::MatchRound)) return false;
    return tier.AsOneStep([&] { return RemoveWhole(*there), true; });
}

}  // namespace tools
