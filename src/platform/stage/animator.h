#pragma once

#include "platform/stage/place.h"

namespace stage {

// What moves by itself in every step, after the tweens: sheet animators first, then clips. Those of one kind go in the
// order in which they were switched on. What is inactive stands still.
class Animator : public platform::Component {
public:
    enum class Turn { Sheets, Clips };
    explicit Animator(Turn itsTurn) : turn(itsTurn) {}
    ~Animator() override;

    virtual void Step(double seconds) = 0;

protected:
    void Enabled() override;  // who overrides these calls them too
    void Disabled() override;

private:
    Turn turn;
};

}  // namespace stage
