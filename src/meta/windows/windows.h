#pragma once

namespace meta {

// Makes the windows of this folder known to templates and to the table of windows.
void AddWindows();

}  // namespace meta
