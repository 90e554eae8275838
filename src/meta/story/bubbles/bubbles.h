#pragma once

namespace meta {

void AddBubbles();  // makes the rows, answers and small windows of chats known

}  // namespace meta
