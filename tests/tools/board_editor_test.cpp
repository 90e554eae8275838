/*
 * Draws on a small board through the editor, as a pointer would, and compares the level's whole
 * model before and after. Board owns the tier, the undo history and the editor opened on both; a
 * test clicks, drags or erases with a Tool and then reads the tier directly or through At.
 * ToModel() serves as the snapshot to compare, so something left behind on another square fails a
 * test as well. One long test plays random games against a record of earlier snapshots, while the
 * others look at single rules, such as those of belts, portals, walls, plates and joined pieces.
 */
#include "tools/board/board_editor.h"

#include <gmock/gmock.h>

#include <map>

#include "engine/model/level_json.h"
#include "platform/random.h"
#include "tools/board/lacks.h"

namespace tools {
namespace {

using engine::M3BlockerKind;
using engine::M3CellBlockerKind;
using engine::M3ElementBlockerKind;
using engine::M3IcedElement;
using Kind = M3ElementKind;
using Side = LevelGridCellSide;

Tool ToolFor(PaletteItemKind kind) { return {.kind = kind}; }
// The lives go into the tool's level, which isn't always what the piece ends up with: a cupcake
// drawn at level 3 has 2 lives.
Tool Piece(Kind kind, int lives = 1, M3Color color = M3Color::None) {
    return {.kind = PaletteItemKind::Element, .elemKind = kind, .elemColor = color, .curLevel = lives};
}
Tool Held(M3ElementBlockerKind kind, int lives = 1, M3IcedElement iced = M3IcedElement::None) {
    return {.kind = PaletteItemKind::Blocker,
            .blockerKind = M3BlockerKind::kElement,
            .elemBlockerKind = kind,
            .curLevel = lives,
            .icedElem = iced};
}
Tool Cover(M3CellBlockerKind kind, int lives = 1) {
    return {.kind = PaletteItemKind::Blocker,
            .blockerKind = M3BlockerKind::kCell,
            .cellBlockerKind = kind,
            .curLevel = lives};
}
// The level is left at its default, because the editor can choose it: see
// PicksUpTheMistThatAStrokeBeginsOn.
Tool Mist() {
    return {.kind = PaletteItemKind::Blocker,
            .blockerKind = M3BlockerKind::CellDynamic,
            .cellDynamicBlockerKind = engine::M3CellDynamicBlockerKind::Mist,
            .maxLives = 99};
}

// A board of cells with a row of spawners, drawn on as a pointer does.
class Board : public BoardListener {
public:
    // The rule for colours and the opened tier must be in place before ResetField, which already
    // works through the editor.
    explicit Board(int rows = 6, int columns = 6) {
        tier.Create(rows, columns);
        tier.colors = {M3Color::Marble3, M3Color::Marble4};
        editor.pieces.isElementHasColor = [](Kind kind) { return kind == Kind::Marble; };
        editor.Open(tier, history);
        editor.ResetField(true);
        // Filling the field is an edit too. Its traces are dropped, so that a test begins with an
        // empty history and can't undo its way back to a board without squares.
        history = {};
        hasChanged = false;
    }

    // A whole stroke on one square: the last argument of AddObjectToCell marks its first square,
    // and AddFinished closes it. The tool is set anew each time, so a level that the editor chose
    // during an earlier stroke isn't carried over.
    bool Click(const Tool& tool, Position at, Side side = Side::kCenter) {
        editor.tool = tool;
        const bool hasAdded = editor.AddObjectToCell(at, side, true);
        editor.AddFinished(true);
        return hasAdded;
    }
    // Needs no AddFinished, as erasing isn't part of a stroke. The result tells whether there was
    // something to remove.
    bool Erase(const Tool& tool, Position at, Side side = Side::kCenter) {
        editor.tool = tool;
        return editor.RemoveObjectFromCell(at, side);
    }
    // One stroke over several squares. After each square but the last, the editor is told by which
    // side the pointer leaves it, and that is how belts get their direction. AddFinished comes
    // once at the end, so that the stroke is joined and undone as a whole. The squares needn't be
    // neighbours: hearts are drawn with a jump from one to its pair.
    void Drag(const Tool& tool, const std::vector<Position>& way) {
        editor.tool = tool;
        for (std::size_t i = 0; i < way.size(); ++i) {
            editor.AddObjectToCell(way[i], Side::kCenter, i == 0);
            if (i + 1 < way.size()) editor.ProcessCellSide(way[i], SideTo(way[i + 1] - way[i]));
        }
        editor.AddFinished(true);
    }
    // An empty square has a null piece, which is told here as Kind::None.
    Kind At(int row, int column) const {
        const engine::M3Element* piece = tier.elements.At({row, column});
        return piece ? piece->kind : Kind::None;
    }
    void OnLevelChanged() override { hasChanged = true; }

    engine::M3Tier tier;
    UndoStack history;
    // Declared after the tier and the history that it is opened on, so it is destroyed before
    // them.
    BoardEditor editor{*this};
    bool hasChanged = false;

private:
    // Looks at the sign alone, and at rows first: a jump of {0, 3} leaves by the right side just
    // as {0, 1} does.
    static Side SideTo(Position step) {
        if (step.Row != 0) return step.Row < 0 ? Side::kTop : Side::kBottom;
        return step.Column < 0 ? Side::kLeft : Side::kRight;
    }
};

// LackOf gives an empty string when nothing is missing; the 2 passed to it is the board's number
// in the message. The steps build on one another, each mending or breaking one thing.
TEST(BoardEditor, SaysWhatNobodyCouldWinWithout) {
    Board board;
    const auto lack = [&] { return LackOf(board.tier, 2); };
    EXPECT_THAT(lack(), testing::HasSubstr("asks for nothing"));
    board.Click(Cover(M3CellBlockerKind::Snow), {0, 0});
    EXPECT_EQ(lack(), "");
    // The board's colours are Marble3 and Marble4, so nothing brings a Marble7 yet, and a spawner
    // of souvenirs doesn't help.
    board.tier.task1 = {engine::M3TaskKind::MarbleOne, M3Color::Marble7, 5};
    board.tier.spawner1 = {engine::M3SpawnKind::Souvenir, engine::M3SpawnKind::None, 1};
    EXPECT_THAT(lack(), testing::HasSubstr("Board 2 asks for a marble"));
    // It is enough that the wanted marble is the second of the spawner's two kinds.
    board.tier.spawner1 = {engine::M3SpawnKind::Ice2, engine::M3SpawnKind::Marble7, 9};
    EXPECT_EQ(lack(), "");
    board.tier.spawner1 = {};
    // With the spawner cleared, a single marble of that colour on the board satisfies the check,
    // although the task asks for five.
    board.Click(Piece(Kind::Marble, 1, M3Color::Marble7), {1, 1});
    EXPECT_EQ(lack(), "");
    // Molds have no target until a marble is clicked onto one of them.
    board.Drag(Piece(Kind::Mold), {{3, 1}, {3, 2}});
    EXPECT_THAT(lack(), testing::HasSubstr("wants nothing"));
    board.Click(Piece(Kind::Marble, 1, M3Color::Marble4), {3, 1});
    EXPECT_EQ(lack(), "");
    board.tier.colors.clear();
    EXPECT_THAT(lack(), testing::HasSubstr("no marbles"));
    board.editor.ResetField(false);
    EXPECT_THAT(lack(), testing::HasSubstr("no squares"));
}

// Plays 60 games of up to 150 random edits each. After an edit the model is recorded under the
// number of steps in the history, and whenever an undo comes back to a recorded number, the board
// has to equal that record. The game's number seeds the random choices, so a failing game can be
// played again.
TEST(BoardEditor, TakesBackWhateverWasDrawn) {
    std::vector<Tool> tools{ToolFor(PaletteItemKind::Cell),
                            ToolFor(PaletteItemKind::Exit),
                            ToolFor(PaletteItemKind::Portal),
                            ToolFor(PaletteItemKind::Gravity),
                            ToolFor(PaletteItemKind::KeysBunchSpawnIgnoreCell),
                            Cover(M3CellBlockerKind::Snow, 2),
                            Cover(M3CellBlockerKind::Honey),
                            Mist(),
                            Held(M3ElementBlockerKind::Chain, 2),
                            Held(M3ElementBlockerKind::Vine),
                            Held(M3ElementBlockerKind::Gold),
                            Held(M3ElementBlockerKind::Ice, 3),
                            Held(M3ElementBlockerKind::Ice, 2, M3IcedElement::Marble),
                            Held(M3ElementBlockerKind::Ice, 2, M3IcedElement::EvoBomb)};
    for (int level = 0; level <= 3; ++level) tools.push_back({.kind = PaletteItemKind::Spawner, .spawnerLevel = level});
    // Gives plates of 1 by 3, 2 by 2 and 3 by 2, since size / 2 is 0, 1 and 1 in whole numbers.
    for (int size = 1; size <= 3; ++size)
        tools.push_back({.kind = PaletteItemKind::Topaz, .topazWidth = size, .topazHeight = 3 - size / 2});
    for (const Kind kind :
         {Kind::Marble, Kind::NoPlace, Kind::Ground, Kind::Box, Kind::Rocket, Kind::Spring, Kind::Pinata,
          Kind::RollWallpaper, Kind::Clue, Kind::IceBomb, Kind::Heart, Kind::Cupcake, Kind::MatchRound,
          Kind::MatchAroundWhole, Kind::BonusMatchAround, Kind::Jar, Kind::EvoBombRandom})
        tools.push_back(Piece(kind, 2, kind == Kind::Marble ? M3Color::Marble3 : M3Color::None));

    tools.push_back(ToolFor(PaletteItemKind::Wall));
    tools.push_back({.kind = PaletteItemKind::Wall, .curLevel = 2, .isDestroyableWall = true});
    // Listed twice, which gives molds two chances of being picked instead of one.
    const std::vector<Tool> molds{Piece(Kind::Mold, 1), Piece(Kind::Mold, 1)};

    // The history doesn't hold which piece has a mold's counter after a shift, so a game has either shifts or molds.
    std::size_t taken = 0;
    for (int game = 0; game < 60; ++game) {
        platform::Random random(static_cast<std::uint64_t>(game));
        // Of three games in a row, the first has belts and molds, the second shifts without molds,
        // and the third molds alone.
        const bool withBelts = game % 3 == 0;
        const bool withShifts = game % 3 == 1;
        std::vector<Tool> drawnWith = tools;
        if (!withShifts) drawnWith.insert(drawnWith.end(), molds.begin(), molds.end());
        Board board(random.Whole(4, 9), random.Whole(4, 9));
        std::map<std::size_t, engine::M3TierModel> after{{0, board.tier.ToModel()}};  // so many steps
        // One edit can add several steps, as a belt with its portals does. The lengths in between
        // have no record, so the comparison is skipped there instead of failing.
        const auto undo = [&] {
            board.editor.UndoOneAction();
            if (const auto known = after.find(board.history.steps.size()); known != after.end()) {
                EXPECT_EQ(board.tier.ToModel(), known->second) << "after " << known->first << " steps";
            }
        };
        std::vector<engine::M3TierModel> copies;
        for (int edit = 0; edit < 150; ++edit) {
            SCOPED_TRACE(testing::Message() << "game " << game << ", edit " << edit);
            Position at{random.Below(board.tier.MaxRows()), random.Below(board.tier.MaxColumns())};
            // The numbers from 10 to 29 draw with a random tool. A smaller one whose condition
            // isn't met, such as a shift in a game without shifts, falls through to the branches
            // below, so few edits are wasted.
            const int deed = random.Below(30);
            if (deed == 0 && withShifts) {
                board.editor.ShiftFieldTo(random.Coin() ? M3Direction::Left : M3Direction::Down);
            } else if (deed == 1) {
                copies.push_back(board.tier.ToModel());
            } else if (deed == 2 && !copies.empty()) {
                // Pastes an earlier state of this same game, so the sizes agree unless something
                // else has changed them.
                board.editor.PasteTier(random.Pick(copies));
            } else if (deed == 3 && random.Below(5) == 0) {
                // One edit in 150 on average, about once a game; more would keep wiping out what
                // has been drawn.
                board.editor.ResetField(random.Coin());
            } else if (deed == 4) {
                const engine::M3TierModel before = board.tier.ToModel();
                // While the first end of a portal waits for the second, undo just drops that end.
                // No step is taken back then, so a redo couldn't bring the board to where it was.
                const bool isStep = !board.editor.portals.IsWaiting() && !board.history.steps.empty();
                undo();
                // Half of the undone steps stay undone, so that the next edits branch off from a
                // shorter history.
                if (isStep && random.Coin()) {
                    board.editor.RedoOneAction();
                    EXPECT_EQ(board.tier.ToModel(), before);
                }
            } else if (deed == 5) {
                board.editor.ValidateConveyors();
            } else if (deed < 10 && withBelts) {
                // Nothing has been changed yet, so the checks at the end of the round can be left
                // out.
                if (board.tier.conveyors.At(at)) continue;
                const Position next = at + Position::Right;
                // The last square of a belt's stroke only gives the direction: the belt lies on at
                // and next, and its two ends get the portals.
                board.Drag(ToolFor(PaletteItemKind::Conveyor), {at, next, next + Position::Right});
                board.editor.belts.EndConveyorDrawing();
                for (const Position end : {at, next}) board.Click(ToolFor(PaletteItemKind::Portal), end);
            } else {
                const Tool& tool = random.Pick(drawnWith);
                const Side side = static_cast<Side>(random.Whole(1, 6));
                std::vector<Position> way{at};
                // Up to four steps more, half of them to the right and a quarter each down and up.
                // The way stops at the board's edge, and it can cross itself when up follows down.
                for (int steps = random.Below(5); steps > 0; --steps) {
                    at = at + (random.Coin()   ? M3Direction::Right
                               : random.Coin() ? M3Direction::Down
                                               : M3Direction::Up);
                    if (board.tier.cells.Contains(at))
                        way.push_back(at);
                    else
                        break;
                }
                // A third of the draws erase; the rest are shared evenly between drags and clicks,
                // so each of the three comes equally often.
                if (random.Below(3) == 0)
                    board.Erase(tool, at = way.front(), side);
                else if (random.Coin())
                    board.Drag(tool, way);
                else
                    board.Click(tool, way.front(), side);
            }
            // What can be drawn must also survive being saved: a new tier reads the model without
            // having to repair it and writes the same one again.
            engine::M3Tier reopened;
            reopened.Config(board.tier.ToModel());
            ASSERT_FALSE(reopened.mustBeResaved);
            ASSERT_EQ(reopened.ToModel(), board.tier.ToModel());
            // Records beyond the present length belong to steps that were undone. If 7 steps
            // shrink to 6 and a belt then adds three, the old record for 7 would be compared with
            // a board that never was like it.
            after.erase(after.upper_bound(board.history.steps.size()), after.end());
            after.insert_or_assign(board.history.steps.size(), board.tier.ToModel());
            // A failed EXPECT inside undo doesn't end the test, so it is ended here, before one
            // broken board brings a flood of further failures.
            ASSERT_FALSE(HasFailure());
        }
        // The steps are counted before the way back, which ends at length 0 with the record of the
        // untouched board.
        taken += board.history.steps.size();
        while (!board.history.steps.empty() && !HasFailure()) undo();
        ASSERT_FALSE(HasFailure()) << "in game " << game;
    }
    // That is more than 33 steps a game on average. Without it the test would also pass if the
    // editor refused nearly everything.
    EXPECT_GT(taken, 2000U);
}

// The top and left walls of {2, 2} are stored under the same position in two different grids. With
// the other wall standing there already, a mix-up of the two shows in the final comparison.
TEST(BoardEditor, ChangesAndErasesTheWallThatItIsPointedAt) {
    const auto wall = [](int lives) {
        return Tool{.kind = PaletteItemKind::Wall, .curLevel = lives, .isDestroyableWall = true};
    };
    for (const auto& [side, other] : {std::pair(Side::kTop, Side::kLeft), {Side::kLeft, Side::kTop}}) {
        Board board;
        board.Click(wall(1), {2, 2}, other);
        const engine::M3TierModel before = board.tier.ToModel();
        board.Click(wall(1), {2, 2}, side);
        // Drawing over a wall that stands there counts as adding: it changes the lives from 1 to 3
        // and doesn't put up a second wall.
        EXPECT_TRUE(board.Click(wall(3), {2, 2}, side));
        const auto& walls = side == Side::kTop ? board.tier.horWalls : board.tier.vertWalls;
        ASSERT_TRUE(walls.At({2, 2}));
        EXPECT_EQ(walls.At({2, 2})->lives, 3);
        EXPECT_TRUE(board.Erase(wall(1), {2, 2}, side));
        EXPECT_EQ(board.tier.ToModel(), before);
    }
}

TEST(BoardEditor, RemovesACellWithAllThatIsOnIt) {
    Board board;
    board.Click({.kind = PaletteItemKind::Topaz, .topazWidth = 2, .topazHeight = 2}, {2, 2});
    board.Click(ToolFor(PaletteItemKind::Portal), {2, 2});
    board.Click(ToolFor(PaletteItemKind::Portal), {2, 2});
    board.Click(ToolFor(PaletteItemKind::KeysBunchSpawnIgnoreCell), {2, 2});
    // The line between the two hearts runs across {2, 2}, so the pair must go when that cell does,
    // although neither heart is on it.
    board.Drag(Piece(Kind::Heart), {{2, 1}, {2, 4}});
    board.Drag(ToolFor(PaletteItemKind::Conveyor), {{2, 2}, {3, 2}, {4, 2}});
    EXPECT_EQ(board.At(2, 4), Kind::HeartPair);
    board.editor.UndoOneAction();  // the belt, which is in the history by then
    EXPECT_EQ(board.tier.conveyors.At({3, 2}), nullptr);
    const engine::M3TierModel before = board.tier.ToModel();

    ASSERT_TRUE(board.Erase(ToolFor(PaletteItemKind::Cell), {2, 2}));
    EXPECT_EQ(board.At(2, 1), Kind::None);
    // The plate covers rows 2 to 3 and columns 2 to 3. Losing one corner removes it from the
    // opposite corner as well.
    EXPECT_EQ(board.tier.cells.At({3, 3})->topaz, nullptr);
    EXPECT_EQ(board.tier.keysBunchSpawnIgnores.At({2, 2}), nullptr);
    EXPECT_TRUE(board.tier.ToModel().Portals.empty());
    // All of it was one step, so a single undo has to bring back the cell, the plate, the hearts
    // and the rest.
    board.editor.UndoOneAction();
    EXPECT_EQ(board.tier.ToModel(), before);
}

TEST(BoardEditor, JoinsWhatIsDrawnInOneStroke) {
    Board board;
    const Tool cupcake = Piece(Kind::Cupcake, 3);
    board.Drag(cupcake, {{1, 1}, {1, 2}, {2, 2}, {2, 1}});
    board.Click(cupcake, {4, 4});
    const auto joins = [&](Position at) {
        return dynamic_cast<const engine::M3CupcakeElem&>(*board.tier.elements.At(at)).connectDirections.Count();
    };
    // The stroke ends at {2, 1} without returning to its start, yet the two are neighbours and are
    // joined: {1, 1} has one join to the right and one downwards. The cupcake clicked by itself at
    // {4, 4} has none.
    EXPECT_EQ(joins({1, 1}), 2);
    EXPECT_EQ(joins({4, 4}), 0);
    EXPECT_EQ(board.tier.elements.At({1, 1})->lives, 2);

    Tool mold = Piece(Kind::Mold);
    mold.timerValue = 5;
    board.Drag(mold, {{0, 4}, {0, 5}, {1, 5}});
    // A marble clicked onto one mold sets the target of the whole group, so it is read from
    // another one below. The count of 5 comes from the tool's timerValue.
    board.Click(Piece(Kind::Marble, 1, M3Color::Marble4), {0, 4});
    const auto molds = [&](Position at) -> const auto& {
        return dynamic_cast<const engine::M3MoldElem&>(*board.tier.elements.At(at));
    };
    // The counter sits on the last mold of the stroke, and there is one for the group.
    EXPECT_TRUE(molds({1, 5}).isCounter);
    EXPECT_FALSE(molds({0, 4}).isCounter);
    EXPECT_EQ(molds({0, 5}).targetKind, engine::M3MoldKind::Mouse);
    EXPECT_EQ(molds({0, 5}).targetCount, 5);
    // Cupcakes drawn in one stroke are erased together, whichever of them is pointed at.
    EXPECT_TRUE(board.Erase(cupcake, {2, 2}));
    EXPECT_EQ(board.At(1, 1), Kind::None);
}

// A ring leads back into itself and needs no portals, while an open belt needs one at each end.
// ValidateConveyors doesn't just answer: it also turns portals that were clicked in the wrong
// order.
TEST(BoardEditor, LetsOnlyBeltsRunThatLeadSomewhere) {
    Board board;
    const Tool belt = ToolFor(PaletteItemKind::Conveyor);
    board.Drag(belt, {{1, 1}, {1, 2}, {2, 2}, {2, 1}, {1, 1}});
    EXPECT_TRUE(board.editor.ValidateConveyors());
    board.Drag(belt, {{4, 1}, {4, 2}, {4, 3}, {4, 4}});
    EXPECT_FALSE(board.editor.ValidateConveyors());
    board.Click(ToolFor(PaletteItemKind::Portal), {4, 1});  // the wrong way round
    board.Click(ToolFor(PaletteItemKind::Portal), {4, 3});
    EXPECT_TRUE(board.editor.ValidateConveyors());
    // The belt runs from {4, 1} to {4, 3}, so things enter the portal at its head and come out at
    // its tail, whichever end was clicked first.
    EXPECT_NE(board.tier.cells.At({4, 3})->portalEnter, nullptr);
    EXPECT_EQ(board.tier.cells.At({4, 3})->portalEnter->direction, M3Direction::Right);
    EXPECT_NE(board.tier.cells.At({4, 1})->portalExit, nullptr);
    // Taking out the middle square removes the belt as a whole, its tail included.
    EXPECT_TRUE(board.Erase(belt, {4, 2}));
    EXPECT_EQ(board.tier.conveyors.At({4, 1}), nullptr);
}

TEST(BoardEditor, TakesBackPortalsThatABeltHasTurned) {
    Board board;
    const Tool portal = ToolFor(PaletteItemKind::Portal);
    const Position tail{4, 1}, head{4, 3};
    board.Drag(ToolFor(PaletteItemKind::Conveyor), {tail, {4, 2}, head, {4, 4}});
    for (const Position end : {head, {0, 0}}) board.Click(portal, end);
    const engine::M3TierModel before = board.tier.ToModel();
    // Makes two steps: the erasing, then the new pair together with its turning by
    // ValidateConveyors. Two undos must therefore give back the first pair and leave the tail
    // without a portal.
    board.Erase(portal, head);
    for (const Position end : {tail, head}) board.Click(portal, end);
    EXPECT_TRUE(board.editor.ValidateConveyors());
    board.editor.UndoOneAction();
    board.editor.UndoOneAction();
    EXPECT_EQ(board.tier.ToModel(), before);
    EXPECT_EQ(board.tier.cells.At(tail)->portalExit, nullptr);
}

TEST(BoardEditor, TakesBackNoMoreThanTheLastDeed) {
    Board board;
    const Tool belt = ToolFor(PaletteItemKind::Conveyor);
    board.Drag(belt, {{1, 1}, {1, 2}, {2, 2}, {2, 1}, {1, 1}});
    board.editor.ValidateConveyors();
    const engine::M3TierModel ring = board.tier.ToModel();
    // Leads the ring's first square out of the ring. Undo has to restore the direction that it
    // had, not merely remove what the stroke added.
    board.Drag(belt, {{1, 1}, {0, 1}});
    EXPECT_EQ(board.tier.conveyors.At({1, 1})->direction, M3Direction::Up);
    board.editor.UndoOneAction();
    EXPECT_EQ(board.tier.ToModel(), ring);
    // A lone first end isn't a step yet. Undoing it must drop that end and leave the belt drawn
    // before it alone.
    board.Click(ToolFor(PaletteItemKind::Portal), {5, 5});
    board.editor.UndoOneAction();
    EXPECT_EQ(board.tier.ToModel(), ring);

    board.Drag(belt, {{5, 1}, {5, 2}, {5, 3}});
    board.Click(ToolFor(PaletteItemKind::Wall), {5, 3}, Side::kRight);
    const engine::M3TierModel line = board.tier.ToModel();
    // One undo must give back both the shorter belt and the wall as they were before the stroke.
    board.Drag(belt, {{5, 2}, {5, 3}, {5, 4}, {5, 5}});  // goes on with it, through the wall
    board.editor.UndoOneAction();
    EXPECT_EQ(board.tier.ToModel(), line);
}

TEST(BoardEditor, TakesBackAndDoesAgainWhatIsSetBesideTheBoard) {
    Board board;
    const engine::M3TierModel before = board.tier.ToModel();
    board.editor.Set(board.tier.turnLimit, 25);
    board.editor.SetColorUsed(M3Color::Marble2, true);
    const engine::M3TierModel after = board.tier.ToModel();
    board.editor.Set(board.tier.colors, {});
    // Setting a value that is there already leaves no step. Otherwise the undo below would take
    // back this one, and the colours would still be gone.
    board.editor.Set(board.tier.colors, {});  // which are gone already
    board.editor.UndoOneAction();
    EXPECT_EQ(board.tier.ToModel(), after);
    for (int step = 0; step < 2; ++step) board.editor.UndoOneAction();
    EXPECT_EQ(board.tier.ToModel(), before);
    for (int step = 0; step < 2; ++step) board.editor.RedoOneAction();
    EXPECT_EQ(board.tier.ToModel(), after);
    board.Click(ToolFor(PaletteItemKind::Exit), {1, 1});
    const engine::M3TierModel drawn = board.tier.ToModel();
    board.editor.RedoOneAction();  // has nothing to do after something new
    EXPECT_EQ(board.tier.ToModel(), drawn);
}

// Moving up by one would push the first plate to row -1, so it is dropped, not cut. The second
// goes from rows 1 to 3 to rows 0 to 2, which makes {2, 4} its lower right corner and {0, 3} its
// position.
TEST(BoardEditor, MovesThePlatesThatStillFit) {
    Board board;
    const Tool plate{.kind = PaletteItemKind::Topaz, .topazWidth = 2, .topazHeight = 3};
    for (const Position at : {Position{0, 0}, {1, 3}}) board.Click(plate, at);
    const engine::M3TierModel before = board.tier.ToModel();
    board.editor.ShiftFieldTo(M3Direction::Up);
    EXPECT_EQ(board.tier.cells.At({0, 0})->topaz, nullptr);
    ASSERT_NE(board.tier.cells.At({2, 4})->topaz, nullptr);
    EXPECT_EQ(board.tier.cells.At({2, 4})->topaz->GetPosition(), (Position{0, 3}));
    board.editor.UndoOneAction();
    EXPECT_EQ(board.tier.ToModel(), before);
}

// The undo restores cell {3, 3}, which must still belong to the same plate as {2, 2}. If it got a
// copy of its own, erasing there would leave the rest of the plate behind.
TEST(BoardEditor, KeepsAPlateWholeWhenWhatLiesOnItIsTakenBack) {
    Board board;
    const Tool plate{.kind = PaletteItemKind::Topaz, .topazWidth = 2, .topazHeight = 2};
    board.Click(plate, {2, 2});
    board.Click(Cover(M3CellBlockerKind::Snow), {3, 3});
    board.editor.UndoOneAction();
    ASSERT_TRUE(board.Erase(plate, {3, 3}));
    EXPECT_EQ(board.tier.cells.At({2, 2})->topaz, nullptr);
}

TEST(BoardEditor, RemovesPortalsThatShareAnEnd) {
    Board board;
    engine::M3TierModel shared = board.tier.ToModel();
    // The first two portals share the end {0, 0}, the last two the end {4, 4}. Removing a cell
    // must clear each portal that touches it: {1, 1} is freed by way of {4, 4}.
    shared.Portals = {{{0, 0}, 3, 3}, {{0, 0}, 4, 4}, {{1, 1}, 4, 4}};
    board.editor.PasteTier(shared);
    for (const Position at : {Position{3, 3}, {4, 4}, {0, 0}}) board.Erase(ToolFor(PaletteItemKind::Cell), at);
    EXPECT_TRUE(board.tier.ToModel().Portals.empty());
}

TEST(BoardEditor, HoldsOnlyWhatStaysHeld) {
    Board board;
    board.Drag(Piece(Kind::Heart), {{1, 1}, {1, 3}});
    board.Click(Piece(Kind::Rocket), {3, 3});
    // The second heart of a pair and a rocket refuse a chain; the first heart takes one.
    for (const Position at : {Position{1, 3}, {3, 3}}) EXPECT_FALSE(board.Click(Held(M3ElementBlockerKind::Chain), at));
    EXPECT_TRUE(board.Click(Held(M3ElementBlockerKind::Chain), {1, 1}));
    // The tool holds iced marbles, yet it takes off the chain: erasing goes by the sort of
    // blocker, not by its exact kind.
    EXPECT_TRUE(board.Erase(Held(M3ElementBlockerKind::Ice, 1, M3IcedElement::Marble), {1, 1}));
    EXPECT_EQ(board.At(1, 3), Kind::HeartPair);  // only the chain has gone
}

TEST(BoardEditor, LosesNothingThatFitsWhenTheSizeChanges) {
    Board board;
    board.Click(Piece(Kind::MatchAroundWhole, 3), {5, 4});
    board.Click(Piece(Kind::MatchRound), {0, 0});
    board.Click(Piece(Kind::Rocket), {1, 4});
    board.Drag(Piece(Kind::Heart), {{3, 0}, {3, 5}});
    const engine::M3TierModel before = board.tier.ToModel();
    board.editor.Resize(5, 5);
    EXPECT_EQ(board.At(4, 4), Kind::None);
    // The other heart was in column 5, which is cut off, so the one at {3, 0} goes with it even
    // though its own square remains.
    EXPECT_EQ(board.At(3, 0), Kind::None);
    EXPECT_EQ(board.At(1, 1), Kind::MatchRound);
    board.Click(Piece(Kind::Rocket), {2, 2});
    // The numbering goes on after the rocket that was kept at {1, 4}.
    EXPECT_EQ(board.tier.elements.At({2, 2})->rocketId, 1);
    engine::M3Tier reopened;
    reopened.Config(board.tier.ToModel());
    EXPECT_FALSE(reopened.mustBeResaved);
    // Takes back the new rocket first and then the change of size, with all that it cut off.
    for (int step = 0; step < 2; ++step) board.editor.UndoOneAction();
    EXPECT_EQ(board.tier.ToModel(), before);
}

// WouldAdd answers for the tool in hand without drawing, so {2, 3} is still empty afterwards. The
// upper side of row 0 is the board's edge and takes no wall.
TEST(BoardEditor, KnowsWhichSquaresAToolIsRefusedBy) {
    Board board;
    board.Click(Piece(Kind::Box), {2, 2});
    board.editor.tool = Piece(Kind::Marble, 1, M3Color::Marble3);
    EXPECT_FALSE(board.editor.WouldAdd({2, 2}, Side::kCenter));
    EXPECT_TRUE(board.editor.WouldAdd({2, 3}, Side::kCenter));
    EXPECT_EQ(board.At(2, 3), Kind::None);
    board.editor.tool = ToolFor(PaletteItemKind::Wall);
    EXPECT_FALSE(board.editor.WouldAdd({0, 2}, Side::kTop));
    EXPECT_TRUE(board.editor.WouldAdd({0, 2}, Side::kBottom));
    const Tool belt = ToolFor(PaletteItemKind::Conveyor);
    board.Drag(belt, {{0, 0}, {0, 1}, {0, 2}});
    board.Drag(belt, {{5, 0}, {5, 1}, {5, 2}});
    // This square touches just the belt that was drawn last, which doesn't stand in its way.
    EXPECT_TRUE(board.editor.WouldAdd({4, 0}, Side::kCenter));
    EXPECT_FALSE(board.editor.WouldAdd({1, 0}, Side::kCenter));  // beside another belt
}

TEST(BoardEditor, PicksUpTheMistThatAStrokeBeginsOn) {
    Board board;
    board.Click(Mist(), {0, 0});
    board.Click(Mist(), {3, 3});
    // Each Click brings a fresh tool, so the second mist has level 1 like the first.
    EXPECT_EQ(board.tier.cells.At({3, 3})->dynamicBlocker->lives, 1);
    board.editor.tool = Mist();
    // Level 1 is in use on the board, so the tool moves on to 2. A stroke that begins on mist
    // takes over the level found there, and the end of the stroke sets the tool back to the next
    // unused one.
    board.editor.ResetMistToolLevel();
    EXPECT_EQ(board.editor.tool->curLevel, 2);
    board.editor.AddObjectToCell({0, 0}, Side::kCenter, true);
    EXPECT_EQ(board.editor.tool->curLevel, 1);
    board.editor.AddFinished(true);
    EXPECT_EQ(board.editor.tool->curLevel, 2);
}

}  // namespace
}  // namespace tools
