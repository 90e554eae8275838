#pragma once

namespace ui {

// Makes the widgets and overlays of ui known to templates.
void AddWidgets();

}  // namespace ui
