#pragma once

namespace meta {

void AddConversations();  // makes the list of them, and who one talks to, known

}  // namespace meta
