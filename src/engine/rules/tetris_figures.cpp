/*
 * Checks whether a selected chain of four has the shape and colour that a goal asks for.
 * PrepareTetris reads the goals and keeps the figure types that belong to them; CheckSelection
 * then tries these types on a finished selection and reports a hit or a miss to the UI.
 * CheckTetrisSelectHighlight works on the selection in progress and looks at colour alone, not at
 * shape. PrepareTetris has to run once the goals are known, as both the types and the flag come
 * from it.
 */
#include "engine/rules/tetris_figures.h"

#include <algorithm>
#include <array>

#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/selection.h"

namespace engine {
namespace {

// The four cells of a figure, in a corner of a square of four by four.
struct Figure {
    TetrisFigureType type;
    M3TaskKind goal;
    // Each row holds four signs and the closing zero of the text literal, hence five chars.
    std::array<std::array<char, 5>, 4> mask;  // rows of text
};

// CheckSelection uses a figure's type as an index into this table, so the order here must be that
// of TetrisFigureType. Each mask touches its top row and its left column, because Covers moves the
// pieces into that corner before it compares.
constexpr std::array Figures{
    Figure{TetrisFigureType::HorLine, M3TaskKind::TetrisLine, {{"####", "....", "....", "...."}}},
    Figure{TetrisFigureType::VertLine, M3TaskKind::TetrisLine, {{"#...", "#...", "#...", "#..."}}},
    Figure{TetrisFigureType::LetterTDown, M3TaskKind::TetrisT, {{"###.", ".#..", "....", "...."}}},
    Figure{TetrisFigureType::LetterTLeft, M3TaskKind::TetrisT, {{".#..", "##..", ".#..", "...."}}},
    Figure{TetrisFigureType::LetterTRight, M3TaskKind::TetrisT, {{"#...", "##..", "#...", "...."}}},
    Figure{TetrisFigureType::LetterTUp, M3TaskKind::TetrisT, {{".#..", "###.", "....", "...."}}},
    Figure{TetrisFigureType::Square, M3TaskKind::TetrisSquare, {{"##..", "##..", "....", "...."}}},
    Figure{TetrisFigureType::LetterS1, M3TaskKind::TetrisS, {{"#...", "##..", ".#..", "...."}}},
    Figure{TetrisFigureType::LetterS2, M3TaskKind::TetrisS, {{".#..", "##..", "#...", "...."}}},
    Figure{TetrisFigureType::LetterS3, M3TaskKind::TetrisS, {{"##..", ".##.", "....", "...."}}},
    Figure{TetrisFigureType::LetterS4, M3TaskKind::TetrisS, {{".##.", "##..", "....", "...."}}},
    Figure{TetrisFigureType::LetterG1, M3TaskKind::TetrisG, {{"###.", "#...", "....", "...."}}},
    Figure{TetrisFigureType::LetterG2, M3TaskKind::TetrisG, {{"###.", "..#.", "....", "...."}}},
    Figure{TetrisFigureType::LetterG3, M3TaskKind::TetrisG, {{"..#.", "###.", "....", "...."}}},
    Figure{TetrisFigureType::LetterG4, M3TaskKind::TetrisG, {{"#...", "###.", "....", "...."}}},
    Figure{TetrisFigureType::LetterG5, M3TaskKind::TetrisG, {{"##..", "#...", "#...", "...."}}},
    Figure{TetrisFigureType::LetterG6, M3TaskKind::TetrisG, {{"##..", ".#..", ".#..", "...."}}},
    Figure{TetrisFigureType::LetterG7, M3TaskKind::TetrisG, {{"#...", "#...", "##..", "...."}}},
    Figure{TetrisFigureType::LetterG8, M3TaskKind::TetrisG, {{".#..", ".#..", "##..", "...."}}},
};

constexpr std::size_t PiecesOfAFigure = 4;

// The pictures of these goals have the goals' own names.
FlyingObjectKind PictureOf(M3TaskKind goal) {
    switch (goal) {
        case M3TaskKind::TetrisS:
            return FlyingObjectKind::TetrisS;
        case M3TaskKind::TetrisT:
            return FlyingObjectKind::TetrisT;
        case M3TaskKind::TetrisSquare:
            return FlyingObjectKind::TetrisSquare;
        case M3TaskKind::TetrisG:
            return FlyingObjectKind::TetrisG;
        default:
            return FlyingObjectKind::TetrisLine;
    }
}

// This is a range over the enum, so it depends on the order in which the colours are declared.
bool IsColored(const M3Element* element) {
    return element->color >= M3Color::Marble1 && element->color <= M3Color::Coin;
}

// The list must not be empty. Pieces at (5,3), (5,4), (5,5) and (6,4) have top 5 and left 3,
// become (0,0), (0,1), (0,2) and (1,1), and so match LetterTDown. The marks left over aren't
// checked: four pieces on different cells that all hit a mark fill a mask of four.
bool Covers(const Figure& figure, const std::vector<M3Element*>& pieces) {
    const int top = (*std::ranges::min_element(pieces, {}, &M3Element::row))->row;
    const int left = (*std::ranges::min_element(pieces, {}, &M3Element::col))->col;
    return std::ranges::all_of(pieces, [&](const M3Element* piece) {
        const int row = piece->row - top;
        const int column = piece->col - left;
        // The bounds are tested before the mask is read; a long diagonal chain can reach a row or
        // column beyond it.
        return row < 4 && column < 4 &&
               figure.mask[static_cast<std::size_t>(row)][static_cast<std::size_t>(column)] == '#';
    });
}

}  // namespace

// Clears the old types first, so a new tier doesn't inherit figures from the one before.
void TetrisFigures::PrepareTetris() {
    tetrisTypes.clear();
    for (const auto& [kind, task] : rooms.goals.GetTasks())
        for (const Figure& figure : Figures)
            if (figure.goal == kind) tetrisTypes.push_back(figure.type);
    haveTetrisTask = !tetrisTypes.empty();
}

void TetrisFigures::CheckSelection(const std::vector<M3Element*>& selected) {
    // Every way out without a hit goes through this call, so the UI hears of each miss.
    const auto missed = [this] { rooms.ui.RemoveTetrisElement(-1); };
    if (selected.size() != PiecesOfAFigure) return missed();

    // Pieces without a colour of their own, chameleons for example, fit any.
    M3Color color = M3Color::None;
    // Three pieces of Marble1 and a chameleon leave the colour at Marble1 and unmixed. Two
    // different colours make it mixed, and then only a task of a random colour can accept the
    // chain.
    bool isMixed = false;
    for (const M3Element* element : selected) {
        if (!IsColored(element)) continue;
        isMixed |= color != M3Color::None && color != element->color;
        color = element->color;
    }
    for (const TetrisFigureType type : tetrisTypes) {
        const Figure& figure = Figures[static_cast<std::size_t>(type)];
        if (!Covers(figure, selected)) continue;
        const M3Task* task = rooms.goals.Find(figure.goal);
        // A chain without any coloured piece fits an open task of whatever colour. A finished task
        // turns the right shape into a miss.
        const bool fits =
            task && !task->IsFinished() &&
            (color == M3Color::None || task->color == M3Color::Random || (!isMixed && task->color == color));
        if (!fits) return missed();
        rooms.goals.RunFlyingTaskObject(true, PictureOf(figure.goal), figure.goal, {}, task,
                                        rooms.ui.TetrisFlyingDuration, 0);
        return rooms.ui.CollectTetrisElement(figure.goal);
    }
    missed();
}

void TetrisFigures::CheckTetrisSelectHighlight() {
    const Selection& selection = rooms.selection;
    if (!haveTetrisTask || selection.SelectedElements().empty()) return;
    const M3Element& first = *selection.SelectedElements().front();
    if (first.kind != M3ElementKind::Marble) return;
    for (const auto& [kind, task] : rooms.goals.GetTasks()) {
        // Relies on the tetris kinds standing together in M3TaskKind, from TetrisS to TetrisLine.
        if (kind < M3TaskKind::TetrisS || kind > M3TaskKind::TetrisLine || task.IsFinished()) continue;
        if (task.color != first.color && first.color != M3Color::Chameleon && task.color != M3Color::Random) continue;
        // The first open task that suits the colour ends the search, so one call adds at most one
        // element. The place is that of the last selected piece, or the zero vector when no visual
        // position is found.
        const auto seen = rooms.visualizer.TryGetVisualPosition(*selection.LastSelectedElement());
        return rooms.ui.AddTetrisElement(seen.value_or(platform::Vector2{}), first.color);
    }
}

}  // namespace engine
