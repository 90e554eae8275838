#pragma once

#include "engine/ports/visuals/bonus_visuals.h"
#include "engine/ports/visuals/cell_visuals.h"
#include "engine/ports/visuals/destruction_visuals.h"
#include "engine/ports/visuals/hint_visuals.h"
#include "engine/ports/visuals/motion_visuals.h"
#include "engine/ports/visuals/piece_visuals.h"

namespace engine {

// How the board looks. The engine computes a whole turn and asks for each thing to be shown at its time on the turn's
// timeline; the answers (times, tweens, whether there is a view) change what it computes. As a rule, what is given a
// delay goes on that timeline, and the rest is shown at once. This base shows nothing.
class MatchVisualizerBase : public virtual CellVisuals,
                            public virtual PieceVisuals,
                            public virtual MotionVisuals,
                            public virtual DestructionVisuals,
                            public virtual BonusVisuals,
                            public virtual HintVisuals {};

class DummyVisualizer : public MatchVisualizerBase {};

}  // namespace engine
