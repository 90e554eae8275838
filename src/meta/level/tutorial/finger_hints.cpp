/*
 * Shows looping finger hints on fixed levels: a click on a bomb or a stroke along a line. Each
 * runs as a tutorial tween under the key "bombActivation" or "line", and a second one is refused
 * while its key is taken. The checks made during play therefore remove the old finger before they
 * draw another. A flag and a counter remember what was shown, and they outlive the tweens until
 * ForgetFingers clears them. Level and tier indices count from zero.
 */
#include "meta/level/tutorial/finger_hints.h"

#include <algorithm>

#include "engine/board/board.h"
#include "engine/board/m3_data_helper.h"
#include "engine/ports/match_ui_base.h"
#include "engine/rules/line/line_turn_finder.h"
#include "engine/turn/m3_engine_line.h"

namespace meta {
namespace {

using engine::M3Element;
using engine::M3ElementKind;
using engine::Position;

engine::M3EngineLine& Engine() { return *engine::M3EngineLine::SharedEngine; }

bool IsAt(int levelIndex, int tierIndex) {
    return Engine().level.levelIndex == levelIndex && Engine().level.tierIndex == tierIndex;
}

// Keeps the order of the places, since it becomes the path of the finger. Places without a piece
// are left out, which makes the path shorter.
std::vector<M3Element*> PiecesAt(std::initializer_list<Position> places) {
    std::vector<M3Element*> pieces;
    for (const Position place : places)
        if (M3Element* piece = Engine().board.GetElementAt(place)) pieces.push_back(piece);
    return pieces;
}

}  // namespace

// Clears the memory only; a finger that is still running is not stopped here.
void FingerHints::ForgetFingers() {
    isTutorialFingerOnBombShowed = false;
    isTutorialFingerLinesShowedCount = 0;
}

void FingerHints::PointAtBomb(const M3Element* bomb, double delayBefore, double delayAfter) {
    if (!bomb || HasTutorialTween("bombActivation")) return;
    // The place is taken once and copied into the loop, so the loop does not need the piece to
    // live on, nor does it follow one that moves.
    const platform::Vector2 place = Engine().board.WorldPosition(bomb->GetPosition());
    platform::Sequence clicks;
    clicks.AppendPause(delayBefore);
    clicks.Append([place] { Engine().ui.ShowEffect("M3ClickEffect", place); });
    clicks.AppendPause(delayAfter);
    AddTutorialTween("bombActivation", clicks.Loop(platform::Endless).Play());
}

void FingerHints::DrawLine(const std::vector<M3Element*>& elements, double delayBefore, double delayAfter,
                           double duration) {
    // The effect starts from path.front(), so an empty list must end here.
    if (elements.empty() || HasTutorialTween("line")) return;
    std::vector<platform::Vector2> path;
    for (const M3Element* element : elements) path.push_back(Engine().board.WorldPosition(element->GetPosition()));
    platform::Sequence lines;
    lines.AppendPause(delayBefore);
    lines.Append([path, duration] { Engine().ui.ShowFingerEffect(path.front(), path, duration); });
    lines.AppendPause(delayAfter);
    AddTutorialTween("line", lines.Loop(platform::Endless).Play());
}

void FingerHints::RemoveTutorialTweenForKey(std::string_view key) {
    const bool isFinger = key == "bombActivation" || key == "line";
    // The key has to be looked up before the base class removes it. Other keys, such as those of
    // dialog scripts, leave the finger effect alone.
    if (isFinger && HasTutorialTween(key)) Engine().ui.StopFingerEffect();
    TutorialTweens::RemoveTutorialTweenForKey(key);
}

// ---- When they come

void FingerHints::CheckFingersTutorialBeforePlayerTurn() {
    if (!IsAt(12, 0)) return;
    // The first call shows the finger and the calls after it take it away, so the hint lasts for
    // one turn.
    if (isTutorialFingerOnBombShowed) return RemoveTutorialTweenForKey("bombActivation");
    // Set even when no piece stands at that place, so the hint is tried just once.
    isTutorialFingerOnBombShowed = true;
    PointAtBomb(Engine().board.GetElementAt({6, 3}), 0, 3);
}

bool FingerHints::HasLinesToShow() const {
    constexpr int MostLines = 2;
    return Engine().level.IsMain() && Engine().level.levelIndex == 5 && isTutorialFingerLinesShowedCount < MostLines;
}

void FingerHints::CheckFingersTutorial() {
    if (!Engine().level.IsMain()) return;
    if (IsAt(2, 1)) {
        // Unlike the hint above, this flag is set only once a bomb is found, so the search goes on
        // with each call until then.
        if (isTutorialFingerOnBombShowed) return RemoveTutorialTweenForKey("bombActivation");
        const auto& pieces = Engine().board.Elements();
        const auto bomb = std::ranges::find_if(
            pieces, [](const M3Element* piece) { return piece && engine::M3DataHelper::KindIsEvoBomb(piece->kind); });
        if (bomb == pieces.end()) return;
        isTutorialFingerOnBombShowed = true;
        PointAtBomb(*bomb, 2, 1);
    } else if (Engine().level.levelIndex == 5) {
        // DrawLine refuses while "line" is taken, so the old stroke must go first. With a chain at
        // hand on each call, the first draws, the second removes and draws again, and the third
        // only removes.
        if (isTutorialFingerLinesShowedCount > 0) RemoveTutorialTweenForKey("line");
        const std::vector<M3Element*> chain = Engine().lineTurns.GetSelectableSuperBonus();
        // Without a chain of two the counter stays as it is, and a later call can still use that
        // showing.
        if (!HasLinesToShow() || chain.size() < 2) return;
        ++isTutorialFingerLinesShowedCount;
        DrawLine(chain, 0, 3, 1);
    }
}

// These fingers touch neither the flag nor the counter, so they do not use up the hints given
// during play.
void FingerHints::AddFingersOfLevel() {
    if (IsAt(15, 0)) {
        DrawLine(PiecesAt({{3, 0}, {3, 1}, {3, 2}}), 0, 2, 1);
        Engine().ui.SetAvailableForSelectBombs(
            {M3ElementKind::EvoBomb4, M3ElementKind::EvoBomb2, M3ElementKind::EvoBomb3});
    } else if (IsAt(15, 1)) {
        // Seven places straight down column 7, from row 1 to row 7.
        DrawLine(PiecesAt({{1, 7}, {2, 7}, {3, 7}, {4, 7}, {5, 7}, {6, 7}, {7, 7}}), 1, 3, 1.8);
    } else if (IsAt(1, 0)) {
        PointAtBomb(Engine().board.GetElementAt({4, 3}), 4, 1);
    } else if (IsAt(0, 0)) {
        DrawLine(PiecesAt({{3, 4}, {2, 5}, {3, 6}}), 6.5, 1, 1);
    }
}

}  // namespace meta
