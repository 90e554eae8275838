#pragma once

namespace meta {

// Makes the views of the room known to templates, and its windows to the table of windows.
void AddRoom();

}  // namespace meta
