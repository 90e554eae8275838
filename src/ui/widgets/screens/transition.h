#pragma once

#include <memory>
#include <string>

#include "ui/widgets/screens/transition_worker.h"

namespace ui {

// Runs a change of the screen, and may cover it. Its own scene comes before the change and goes after it.
class Transition : public platform::Component {
public:
    platform::Event<> Completed;  // the change is done or has failed, and nothing is uncovered yet

    void Run(std::unique_ptr<TransitionWorker> newWorker);
    bool HasBegun() const { return hasBegun; }

protected:
    virtual platform::Routine CreateTransitionRoutine() = 0;
    platform::Routine Work();  // a change that fails is logged, and the screen is uncovered all the same

private:
    std::unique_ptr<TransitionWorker> worker;  // without one nothing changes
    bool hasBegun = false;
};

// Covers and uncovers with two clips of its player.
class CommonTransition : public Transition {
public:
    std::string showAnimationName = "show";
    std::string hideAnimationName = "hide";

protected:
    platform::Routine CreateTransitionRoutine() override;
    virtual platform::Routine OpenRoutine();
    virtual platform::Routine DestroyRoutine();

private:
    platform::Routine PlayToEnd(std::string state);
};

class NoAnimationTransition : public Transition {
protected:
    platform::Routine CreateTransitionRoutine() override;
};

}  // namespace ui
