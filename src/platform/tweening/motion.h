#pragma once

namespace platform {

// What a tween does to its thing. Progress runs from 0 to 1 and is eased already, so it may overshoot.
class Motion {
public:
    virtual ~Motion() = default;
    virtual void Begin() {}                                 // reads the start value
    virtual void Again() {}                                 // Begin in a sequence's later passes; the start value stays
    virtual void Show(double progress, int loopsDone) = 0;  // loops that went there and back count as none
    virtual double Distance() const { return 0; }           // for tweens by speed
    virtual void TakeBack() {}                              // what a swing has added to its thing
};

}  // namespace platform
