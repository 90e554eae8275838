#pragma once

namespace framework {

// Makes the framework's widgets known to templates.
void AddWidgets();

}  // namespace framework
