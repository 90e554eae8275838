/*
 * Makes the conversation views known to the component registry and hands the dialog settings to
 * their parser.
 */
#include "meta/story/conversations/conversations.h"

#include "meta/story/conversations/dialog_author_info_window.h"
#include "meta/story/conversations/dialog_notification.h"
#include "meta/story/conversations/dialogs_window.h"
#include "meta/windows/ui_manager.h"
#include "platform/component_types.h"
#include "platform/content_reader.h"

const platform::ContentReader reader{"settings/dialogs.json",
                                     [](const auto&) { meta::DialogsParser("settings/dialogs").GetDialogsModels(); }};

void meta::AddConversations() {
    platform::ComponentTypes::Add<DialogsWindow, DialogItem, DialogNotification, DialogAuthorInfoWindow>();
    // Through this entry the chat window can ask the list to reload without including its header.
    UIManager::CreateDialogsWindow.Is<DialogsWindow>(&DialogsWindow::Show);
}
