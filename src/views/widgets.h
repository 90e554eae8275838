#pragma once

namespace views {

// Makes the widgets known to templates.
void AddWidgets();

}  // namespace views
