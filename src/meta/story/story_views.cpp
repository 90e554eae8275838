/*
 * Registers the story's views with the component types and ties the chat popup to its window.
 * AddStory is the one entry point and calls the parts' own functions first.
 */
#include "meta/story/story_views.h"

#include "meta/story/bubbles/bubbles.h"
#include "meta/story/chat/dialog_window.h"
#include "meta/story/conversations/conversations.h"
#include "meta/story/feed/feed.h"
#include "meta/windows/ui_manager.h"
#include "platform/component_types.h"

using namespace meta;
using platform::JsonMember;

template <>
constexpr auto platform::JsonMembers<DialogWindow> =
    std::tuple{JsonMember{"delayBeforeAnimation", &DialogWindow::delayBeforeAnimation}};

void meta::AddStory() {
    AddBubbles();
    AddConversations();
    AddFeed();
    platform::ComponentTypes::Add<DialogWindow>();
    // The two flags of the call are ignored; ShowChat gets true every time.
    UIManager::CreateChatPopup.Is<DialogWindow>(
        [](auto& chat, int dialog, bool, bool) { chat.ShowChat(dialog, true); });
}
