#pragma once

namespace meta {

// Makes the scene of the levels, its screen and its popups known to templates and to the table of windows.
void AddLevel();

}  // namespace meta
