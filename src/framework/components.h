#pragma once

namespace framework {

// Makes its widgets known to templates.
void AddWidgets();

}  // namespace framework
