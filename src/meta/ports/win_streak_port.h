#pragma once

#include "meta/ports/open_port.h"

namespace meta {

// What rooms and levels ask of the win streak. As long as there is none, it is not on.
class WinStreakPort : public OpenPort<WinStreakPort> {
public:
    virtual bool IsWinstreakActive() const { return false; }
    virtual void CheckWinStreak(bool /*isStart*/) {}
    virtual void ApplyWinStreakReward() {}
    virtual void IncreaseWinStreak() {}
    virtual void DecreaseProgress() {}
    virtual bool NeedWinStreakShow() const { return false; }  // it would be lost with the level
};

}  // namespace meta
