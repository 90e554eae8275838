#pragma once

#include "platform/event.h"
#include "views/view.h"

namespace board_view {

// Hears from the markers of a clip when it starts and when it is over, and passes it on.
class HandOffAnimationEvent : public views::View {
public:
    platform::Event<> OnStarted;
    platform::Event<> OnFinished;

private:
    views::Operation started{*this, "AnimationStarted", [this] { OnStarted.Raise(); }};
    views::Operation finished{*this, "AnimationFinished", [this] { OnFinished.Raise(); }};
};

}  // namespace board_view
