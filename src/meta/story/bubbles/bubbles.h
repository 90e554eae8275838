#pragma once

namespace meta {

void AddBubbles();  // makes the parts of chats, the talk and the narrator's line known

}  // namespace meta
