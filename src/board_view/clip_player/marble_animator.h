#pragma once

#include "board_view/clip_player/element_animator.h"

namespace board_view {

// Plays a marble. Its set of clips may lack any of these states.
class MarbleAnimator : public ElementAnimator {
public:
    static constexpr std::string_view _idleName = "_idle";
    static constexpr std::string_view _idleToSelectName = "_idle-to-select";
    static constexpr std::string_view _selectToIdleName = "_select-to-idle";
    static constexpr std::string_view _selectedName = "_selected";
    static constexpr std::string_view _staticName = "_static";
    static constexpr std::string_view _skewRightName = "_skew-right";
    static constexpr std::string_view _skewLeftName = "_skew-left";
    static constexpr std::string_view SpawnName = "_spawn";
    static constexpr std::string_view DestroyName = "_destroy";
};

}  // namespace board_view
