#pragma once

#include <functional>
#include <vector>

#include "engine/model/board_entities.h"
#include "platform/tween.h"

namespace engine {

struct BoardRooms;

// The playback of one turn. The engine computes a turn first and puts everything it wants to show at its time in
// seconds on this timeline, which then plays; when it is over, a fresh one waits for the next step. Beside it run the
// sequences that a few mechanics start on their own; they end with the board, too.
class MainFlowWrapper {
public:
    explicit MainFlowWrapper(BoardRooms& allRooms) : rooms(allRooms) {}
    MainFlowWrapper(const MainFlowWrapper&) = delete;
    ~MainFlowWrapper();

    double Insert(double at, platform::Tween tween);  // answers the tween's end; an empty tween is left out
    void InsertCallback(double at, std::function<void()> callback);
    void AppendInterval(double seconds);
    void AppendCallBack(std::function<void()> callback);
    void OnComplete(std::function<void()> callback);  // in place of going on with the turn
    double Duration() const;
    double Elapsed() const;

    void StartMainFlow();    // when the timeline is empty, the turn goes on at once
    void ResetAnimations();  // throws the present timeline away, without its callbacks
    void SpeedupMainFlow();
    // For a board where pieces never stop falling: its next playback is left out.
    void SkipPlayback(bool skipped = true) { isPlaybackSkipped = skipped; }

    // A sequence of its own: starts when it is played, and is killed when the board is reset.
    platform::Sequence NewSequenceBeside();
    void AfterPresentFlow(std::function<void()> callback);  // after the timeline's present length; 0.1 s if skipped
    void Reset();                                           // kills the timeline and everything beside it

    void ResetAllEntitiesDelay(double delay);  // every piece and cell is free from this time on
    void HoldEntitiesUntilNow();               // when a loop is computed in the middle of playback
    double GetRealDelay(const M3Element& element, const M3Cell& cell) const;

private:
    void MainFlowFinished();
    void KillBeside();

    BoardRooms& rooms;
    platform::Sequence flow;
    std::vector<platform::Sequence> beside;
    bool isPlaybackSkipped = false;
    static constexpr std::size_t FirstSweep = 64;
    std::size_t sweepAt = FirstSweep;  // when beside holds so many, those that are over are forgotten
};

}  // namespace engine
