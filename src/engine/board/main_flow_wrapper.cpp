/*
 * Runs the timeline of a turn, on which callers place tweens and callbacks before StartMainFlow
 * plays it. When the flow completes, MainFlowFinished replaces it with an empty one and hands the
 * game back to turn processing. Sequences that must run apart from it are kept in a list beside
 * it, so that Reset and the destructor can stop them too. The rest manages the times, measured on
 * this timeline, until which cells and pieces are busy.
 */
#include "engine/board/main_flow_wrapper.h"

#include <algorithm>
#include <utility>

#include "engine/board/board.h"
#include "engine/board/board_rooms.h"
#include "engine/board/m3_data_helper.h"
#include "engine/board/match_strategy.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "platform/clock.h"
#include "platform/log.h"

namespace engine {

MainFlowWrapper::~MainFlowWrapper() {
    // Pending callbacks hold this object's address, so they must be stopped before it goes.
    KillBeside();
    flow.Kill();
}

double MainFlowWrapper::Insert(double at, platform::Tween tween) { return flow.Insert(at, std::move(tween)); }

void MainFlowWrapper::InsertCallback(double at, std::function<void()> callback) {
    flow.Insert(at, std::move(callback));
}

void MainFlowWrapper::AppendInterval(double seconds) { flow.AppendPause(seconds); }

void MainFlowWrapper::AppendCallBack(std::function<void()> callback) { flow.Append(std::move(callback)); }

void MainFlowWrapper::OnComplete(std::function<void()> callback) { flow.OnComplete(std::move(callback)); }

double MainFlowWrapper::Duration() const { return flow.Duration(); }

double MainFlowWrapper::Elapsed() const { return flow.Elapsed(); }

void MainFlowWrapper::StartMainFlow() {
    // Runs before the duration is read, so whatever the rule adds to the flow at this point still
    // counts.
    rooms.Rule().OnMainFlowStarting();
    // The skip applies to one start only: reading the flag also clears it.
    const bool isEndless = std::exchange(isPlaybackSkipped, false);
    if (Duration() > 0 && !isEndless) {
        flow.Play();
        return;
    }
    if (isEndless) {  // in the next step, when the move that caused it has been dealt with
        platform::Sequence end = NewSequenceBeside();
        end.Append([this] { flow.Complete(); });
        end.Play();
        return;
    }
    platform::LogInfo("No duration for flow");
    flow.Complete();  // what stands at its very beginning still happens
}

void MainFlowWrapper::MainFlowFinished() {
    // The fresh flow must be in place before the state changes, so that turn processing does not
    // write into the finished one.
    ResetAnimations();
    rooms.conductor.SetGameState(M3GameState::TurnProcess);
}

void MainFlowWrapper::ResetAnimations() {
    flow.Kill();
    flow = platform::Sequence();
    // Each new sequence needs this callback again; without it the end of the flow would not lead
    // to the next turn state.
    flow.OnComplete([this] { MainFlowFinished(); });
}

void MainFlowWrapper::SpeedupMainFlow() {
    const bool isEndless = rooms.level.IsMain() && rooms.turn.levelLimit == M3LimitKind::None;
    if (!isEndless) return;
    // The scale belongs to the shared clock, not to this flow alone; Reset puts it back to 1.
    platform::Clock::SetScale(5);
    rooms.manager.SetUIInputEnabled(false);
    rooms.ui.SwitchStateRewindBlowingBombsBtn(false);
}

platform::Sequence MainFlowWrapper::NewSequenceBeside() {
    // Dead sequences are swept out only when the list reaches a limit, which is then set to twice
    // the survivors, so sweeps stay rare as the list grows. If 40 survive, the next sweep comes at
    // 80, or at FirstSweep if that is larger.
    if (beside.size() >= sweepAt) {
        std::erase_if(beside, [](const platform::Sequence& sequence) { return !sequence.IsAlive(); });
        sweepAt = std::max(FirstSweep, 2 * beside.size());
    }
    return beside.emplace_back();
}

void MainFlowWrapper::AfterPresentFlow(std::function<void()> callback) {
    platform::Sequence wait = NewSequenceBeside();
    constexpr double JustAfterASkippedOne = 0.1;
    // The wait is counted from this call. The short one applies only if the call comes before
    // StartMainFlow clears the skip flag.
    wait.Insert(isPlaybackSkipped ? JustAfterASkippedOne : Duration(), std::move(callback));
    wait.Play();
}

void MainFlowWrapper::KillBeside() {
    for (const platform::Sequence& sequence : beside) sequence.Kill();
    beside.clear();
}

void MainFlowWrapper::Reset() {
    KillBeside();
    isPlaybackSkipped = false;
    platform::Clock::SetScale(1);
    ResetAnimations();
}

void MainFlowWrapper::ResetAllEntitiesDelay(double delay) {
    Board& board = rooms.board;
    // Without a board there is nothing to reset, and the kite effects are left alone as well.
    if (board.MaxRows() == 0) return;
    rooms.visualizer.ClearKiteEffects();
    for (int row = 0; row < board.MaxRows(); ++row) {
        for (int column = 0; column < board.MaxColumns(); ++column) {
            const Position at{row, column};
            M3Cell* cell = board.Cells().At(at);
            if (!cell) continue;
            cell->flowDelay = delay;
            cell->aoeDelay = delay;
            if (cell->blocker) {
                // A blocker that has run out of lives is removed from its cell here; one that
                // still has lives only gets its timings reset.
                if (cell->blocker->lives <= 0)
                    cell->blocker = nullptr;
                else
                    cell->blocker->ResetLiveTimings(0);
            }
            // The topaz is compared with the position it records, so that it is set at that cell
            // only, even if other cells point to it.
            if (cell->topaz && cell->topaz->row == row && cell->topaz->col == column) cell->topaz->flowDelay = delay;
            if (M3WayEntity* way = board.Ways().At(at)) way->flowDelay = delay;
            if (M3Element* element = board.Elements().At(at)) {
                element->canWakeUp = true;
                element->ResetLiveTimings(0);
                // Set after ResetLiveTimings, so that the given delay is the one that stands.
                element->flowDelay = delay;
                element->selectionAvailableDelay = delay;
            }
        }
    }
}

// Keeps cells and pieces from counting as free at a moment that has already passed. The larger
// value wins, so longer waits stay: at 1.5, a delay of 0.4 becomes 1.5 and one of 2 is unchanged.
void MainFlowWrapper::HoldEntitiesUntilNow() {
    const double now = Elapsed();
    if (now <= 0) return;
    for (M3Cell* cell : rooms.board.Cells())
        if (cell) cell->flowDelay = std::max(cell->flowDelay, now);
    for (M3Element* element : rooms.board.Elements())
        if (element) element->flowDelay = std::max(element->flowDelay, now);
}

double MainFlowWrapper::GetRealDelay(const M3Element& element, const M3Cell& cell) const {
    const double free = std::max(cell.flowDelay, element.flowDelay);
    // The cell's aoeDelay matters only to pieces that nearby damage can hurt. With a cell at 0.4,
    // a piece at 0.7 and an aoeDelay of 1.2, such a piece is free at 1.2 and another at 0.7.
    return M3DataHelper::IsElementDamagableByNearby(element) ? std::max(free, cell.aoeDelay) : free;
}

}  // namespace engine
