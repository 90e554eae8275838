#pragma once

#include <functional>

#include "engine/ports/screen/result_screen.h"
#include "meta/level/results/pre_lose_popup.h"

namespace engine {
class M3EngineLine;
}

namespace meta {

class MatchWindow;

// What comes when a level is won or about to be lost, up to the way out of it.
class ResultFlow : public virtual engine::ResultScreen {
public:
    void ShowVictoryScreen() override;
    void ShowPreLoseScreen() override;
    void ShowGoalsComplete() override { onJoy(); }

    // Moves fly to their counter one by one, each of which counts when it arrives.
    void FlyMoves(int count, std::function<void()> onAllArrived);

    // Money has paid for them, which may happen at any moment of a level.
    void AddBoughtMoves();

    // Once more from the first board. With fromShop it costs no life.
    void RestartPreboosterPopup(bool fromShop);
    static void LoseStreak();  // and the level, when its stars have fallen

    int petIndex = 0;                 // of the animal that still sleeps when a level is nearly lost
    std::function<void()> onRestart;  // behind the curtain
    std::function<void()> onJoy;      // the goals are done, or the last blow is over

protected:
    void Use(MatchWindow& itsWindow) { window = &itsWindow; }
    virtual const PreLosePopup::Goals& Tasks() const = 0;
    virtual void RefreshTasks() = 0;

private:
    void AddMoves(const PreloosePreboosters& bought);
    bool AddPaidMoves(int count, std::function<void()> onAllArrived = {});
    void AskToRestart();
    void AskToLeave();
    void BackToBoard();
    static void GiveUp();

    MatchWindow* window = nullptr;
};

}  // namespace meta
