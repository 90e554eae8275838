#pragma once

#include "engine/ports/screen/board_screen.h"
#include "engine/ports/screen/booster_screen.h"
#include "engine/ports/screen/goal_screen.h"
#include "engine/ports/screen/message_screen.h"
#include "engine/ports/screen/result_screen.h"
#include "engine/ports/screen/selection_screen.h"

namespace engine {

// The match screen: goal panel, moves, booster buttons, dialogs and effects in front of the board.
class MatchUIBase : public virtual BoardScreen,
                    public virtual GoalScreen,
                    public virtual SelectionScreen,
                    public virtual BoosterScreen,
                    public virtual ResultScreen,
                    public virtual MessageScreen {};

// The screen of an engine that runs on its own.
class DummyUI : public MatchUIBase {};

}  // namespace engine
