#pragma once

namespace views {

// Makes the components of the stage and of this library known to templates.
void AddComponents();

}  // namespace views
