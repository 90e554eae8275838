#pragma once

namespace views {

// Makes known to templates what they may use of the stage and of this library.
void AddComponents();

}  // namespace views
