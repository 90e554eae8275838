/*
 * Plays the lessons of the tutorial on real boards to find those that can't be followed.
 * FaultsOfAllLessons finds the level file for each set of lessons, FaultsOfLessons plays each
 * board with several seeds, and FaultIn takes the steps of one game in order. FollowStep and Tap
 * throw a std::runtime_error when a step fails, worded so that it completes the sentence that
 * FaultIn begins with "the lesson".
 */
#include "boardlab/lesson_check.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdio>
#include <iterator>
#include <optional>
#include <stdexcept>

#include "auto_player/auto_player.h"
#include "boardlab/lab_session.h"
#include "engine/board/board.h"
#include "engine/board/turn_facts.h"
#include "engine/model/levels_utils.h"
#include "engine/rules/boosters/boosters.h"
#include "meta/level/tutorial/tutorial_engine.h"
#include "meta/level/tutorial/tutorials_collection.h"
#include "platform/files.h"
#include "platform/frame_loop.h"
#include "platform/quiet_log.h"

namespace boardlab {
namespace {

using engine::M3Element;
using engine::Position;
using meta::TierTutorial;
using meta::TutorialKind;

// One match is enough: the kind of the piece, the blocker on it, or the blocker of the square
// below it.
bool IsLitUp(const TierTutorial& step, const engine::Board& board, const M3Element& piece) {
    const engine::M3Cell* cell = board.GetCellAt(piece.GetPosition());
    return piece.kind == step.elementKind || (piece.blocker && piece.blocker->elemBlockerKind == step.blockerKind) ||
           (cell && cell->blocker && cell->blocker->cellBlockerKind == step.cellBlockerKind);
}

// Where the finger shows, if it does.
std::optional<Position> ShownBy(const TierTutorial& step, const engine::Board& board) {
    if (!step.clickByKind && step.clickableElements.empty()) return std::nullopt;
    if (!step.clickByKind) {
        // Lessons keep the column in x and the row in y, while a Position takes the row first: x =
        // 3, y = 5 becomes row 5, column 3.
        const platform::Vector2 first = step.clickableElements.front();
        return Position{static_cast<int>(first.y), static_cast<int>(first.x)};
    }
    // Takes the first piece of the kind in the board's order. Blockers don't count here, although
    // IsLitUp accepts them.
    for (const M3Element* piece : board.EnumerateElements())
        if (piece->kind == step.elementKind) return piece->GetPosition();
    return std::nullopt;
}

void Tap(LabSession& session, Position at) {
    // The count is compared right after the tap, before any time is let pass, so a move has to be
    // counted during the tap itself. Settle follows, so that the next step finds a board at rest.
    const int made = session.Engine().turn.turnsMaked;
    session.Tap(at);
    if (session.Engine().turn.turnsMaked == made)
        throw std::runtime_error(fmt::format("shows row {}, column {}, where a tap makes no move", at.Row, at.Column));
    session.Settle();
}

// Brings the game to the move that the step is for, then checks what it lights up and where its
// finger shows. The board is left as the step leaves it, and the next step goes on from there.
void FollowStep(LabSession& session, int levelIndex, const TierTutorial& step) {
    if (step.tutorialKind == TutorialKind::UITutorial) return;
    engine::M3EngineLine& engine = session.Engine();
    // A step for move 2 on a fresh board has the automatic player make two moves first. Moves made
    // by earlier steps count as well. Each pass either raises the count or throws, so the loop
    // ends.
    while (engine.turn.turnsMaked < step.step) {
        const std::optional<Position> move = auto_player::AutoPlayer(engine).BestMove();
        if (!move) throw std::runtime_error(fmt::format("is for move {}, which never comes", step.step));
        Tap(session, *move);
    }
    for (const platform::Vector2 at : step.clickableElements)
        if (!engine.board.GetCellAt({static_cast<int>(at.y), static_cast<int>(at.x)}))
            throw std::runtime_error(fmt::format("lights row {}, column {}, where no square is", at.y, at.x));
    const auto pieces = engine.board.EnumerateElements();
    if ((step.highlightByKind || step.clickByKind) &&
        std::ranges::none_of(pieces, [&](const M3Element* piece) { return IsLitUp(step, engine.board, *piece); }))
        throw std::runtime_error("is about a piece that this board doesn't have");
    const std::optional<Position> shown = ShownBy(step, engine.board);
    // Only a lesson about a piece is really tapped. For a booster the finger shows its target,
    // which is checked below without using the booster.
    if (shown && step.tutorialKind == TutorialKind::ElementTutorial) Tap(session, *shown);
    if (step.tutorialKind != TutorialKind::BoosterTutorial) return;
    // levelIndex counts from 0, the message from 1: if the first level is 7, it says "until level
    // 8".
    if (const int first = meta::TutorialEngine::FirstLevelOf(step.boosterKind); first > levelIndex)
        throw std::runtime_error(
            fmt::format("is for {}, which sleeps until level {}", platform::NameOf(step.boosterKind), first + 1));
    // Stays null when no finger shows or no piece is there, and then there is no target to check.
    const M3Element* target = shown ? engine.board.GetElementAt(*shown) : nullptr;
    if (target && !engine.boosters.ElementCanBeTargetOfBooster(*target, step.boosterKind))
        throw std::runtime_error(fmt::format("shows row {}, column {}, which {} can't take", shown->Row, shown->Column,
                                             platform::NameOf(step.boosterKind)));
}

// Empty when there is none.
std::string FaultIn(const meta::TutorialSequence& lessons, int levelIndex, LabSession& session) {
    if (!session.IsOpen()) return "there are lessons for it, but it can't be played";
    // Stops at the first fault, because the later steps build on the board that this one should
    // have left.
    for (const TierTutorial& step : lessons.Tutorials) {
        if (step.tutorialText.empty()) return "a lesson has no tutorialText, so nobody would see what it says";
        try {
            FollowStep(session, levelIndex, step);
        } catch (const std::runtime_error& error) {
            return fmt::format("the lesson {} {}", std::string(step.tutorialText), error.what());
        }
    }
    return {};
}

}  // namespace

std::optional<int> PlaceOnTheWay(const std::filesystem::path& level) {
    const std::string name = level.stem();
    // garden_7 and editor_7 both give 6. garden_0 gives nothing, as the numbers in the names start
    // at 1.
    for (const char* form : {"garden_%4d", "editor_%4d"})
        if (int number = 0; std::sscanf(name.c_str(), form, &number) == 1 && number > 0) return number - 1;
    return std::nullopt;
}

// One past the highest place that has lessons: with lessons at 0 and 4 it gives 5, and without any
// lessons 0.
int PlaceWithoutLessons() {
    int place = 0;
    for (const auto& [index, lessons] : meta::TutorialsCollection::Instance().Turorials)
        place = std::max(place, index + 1);
    return place;
}

std::vector<std::string> FaultsOfLessons(const std::filesystem::path& level, int index) {
    constexpr std::uint64_t Games = 10;  // each with other marbles
    const meta::Tutorial* lessons = meta::TutorialsCollection::Instance().Turorials.Find(index);
    if (!lessons) return {};
    const engine::M3LevelModel model = engine::ReadLevelFile(level);
    std::vector<std::string> faults;
    for (const auto& [tier, sequence] : lessons->Tier) {
        engine::M3LevelModel alone = model;
        // A session starts with the first board, so the board under test is put there in a copy of
        // the level. Tier 0 is there already.
        if (tier > 0) alone.FirstTier = tier == 1 ? model.SecondTier : model.ThirdTier;
        // The list is shared by all boards of the level, so the first fault ends the games of this
        // board and of those after it.
        for (std::uint64_t seed = 1; seed <= Games && faults.empty(); ++seed) {
            // Comes before the session is made, so that each game begins with a fresh frame loop.
            platform::FrameLoop::Reset();
            LabSession session({.levelIndex = index, .seed = seed});
            session.Open(alone);
            if (const std::string fault = FaultIn(sequence, index, session); !fault.empty())
                faults.push_back(fmt::format("{}, board {}: {}", level.filename().string(), tier + 1, fault));
        }
    }
    return faults;
}

std::map<int, std::filesystem::path> LevelsOnTheWay() {
    std::map<int, std::filesystem::path> levels;
    // Files whose names give no place or that aren't .json are passed over. If two files give the
    // same place, the one listed last stays.
    for (const auto& file : std::filesystem::directory_iterator(platform::Files::ContentFolder() / "levels"))
        if (const auto place = PlaceOnTheWay(file); place && file.path().extension() == ".json") levels[*place] = file;
    return levels;
}

std::vector<std::string> FaultsOfAllLessons() {
    const platform::QuietLog quiet;
    const std::map<int, std::filesystem::path> levels = LevelsOnTheWay();
    std::vector<std::string> all;
    // Goes through the lessons and not through the levels, so that lessons without a level file
    // are found too.
    for (const auto& [index, lessons] : meta::TutorialsCollection::Instance().Turorials) {
        if (const auto level = levels.find(index); level != levels.end())
            std::ranges::copy(FaultsOfLessons(level->second, index), std::back_inserter(all));
        else
            all.push_back(fmt::format("there are lessons for level {}, which doesn't exist", index + 1));
    }
    return all;
}

}  // namespace boardlab
