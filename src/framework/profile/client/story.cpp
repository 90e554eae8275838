/*
 * Records how far the player's chats have come: the answers chosen, the last message of a dialog
 * and the messages already shown. UpdateLastMessageIdForDialog makes a dialog's record with its
 * first message, and the other functions only look for it. The list of shown messages also carries
 * a marker for the place where the chat was closed.
 */
#include <algorithm>

#include "framework/profile/client/user_data.h"

namespace framework::client {

using namespace game;

namespace {

// It shares the list with real message ids, so no message may have this id.
constexpr int ClosedHere = -100;  // among the messages of a chat

DialogProgressModel* Find(Records<DialogProgressModel>& dialogs, int dialogId) {
    return FindRecord(dialogs, &DialogProgressModel::dialogId, dialogId);
}

}  // namespace

void UserData::InsertSelectedMessage(int messageId, int selectedVariant) {
    Dialogs().selectedVariants.push_back({messageId, selectedVariant});
    OnUserDataChanged();
}

int UserData::GetSelectedMessageForIndex(int messageId) {
    const auto* chosen = FindRecord(Dialogs().selectedVariants, &DialogSelectedMessage::messageId, messageId);
    return chosen ? chosen->selectedVariant : -1;
}

void UserData::UpdateLastMessageIdForDialog(int dialogId, int lastMessageId) {
    // A message shown before changes nothing, so going through old messages doesn't move the last
    // id back.
    if (IsMessageAlreadyShowed(dialogId, lastMessageId)) return;
    auto& dialog = EnsureRecord(Dialogs().dialogs, &DialogProgressModel::dialogId, dialogId);
    dialog.lastDialogMessageId = lastMessageId;
    dialog.sendedMessages.push_back(lastMessageId);
    OnUserDataChanged();
}

void UserData::InsertNewMessage(int dialogId) {
    if (DialogProgressModel* dialog = Find(Dialogs().dialogs, dialogId)) {
        // The old marker goes first, so a chat has at most one: 1, -100, 2 becomes 1, 2, -100.
        std::erase(dialog->sendedMessages, ClosedHere);
        dialog->sendedMessages.push_back(ClosedHere);
    }
    OnUserDataChanged();
}

bool UserData::IsMessageAlreadyShowed(int dialogId, int messageId) {
    return std::ranges::count(GetSendedMessagesIdsForDialog(dialogId), messageId) > 0;
}

int UserData::GetLastMessageIdForDialog(int dialogId) {
    const DialogProgressModel* dialog = Find(Dialogs().dialogs, dialogId);
    return dialog ? dialog->lastDialogMessageId : -1;
}

const std::vector<int>& UserData::GetSendedMessagesIdsForDialog(int dialogId) {
    // It lives as long as the program, so a reference to it can be returned for an unknown dialog.
    static const std::vector<int> None;
    const DialogProgressModel* dialog = Find(Dialogs().dialogs, dialogId);
    return dialog ? dialog->sendedMessages : None;
}

}  // namespace framework::client
