#pragma once

namespace board_view {

// Makes what shines, flies and breaks up known to templates.
void AddEffectComponents();

}  // namespace board_view
