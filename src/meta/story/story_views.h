#pragma once

namespace meta {

// Makes the views of chats, talks and the picture feed known to templates, and their windows to the table of windows.
void AddStory();

}  // namespace meta
