#pragma once

namespace ui {

// Makes the widgets of the game, and what lies over its screens, known to templates.
void AddWidgets();

}  // namespace ui
