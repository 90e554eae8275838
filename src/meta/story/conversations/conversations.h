#pragma once

namespace meta {

void AddConversations();  // makes the views of this folder known

}  // namespace meta
