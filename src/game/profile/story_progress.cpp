#include "game/profile/story_progress.h"

#include <algorithm>

namespace game {
namespace {

constexpr int closedMark = -100;

DialogProgressModel* Find(int dialogId) {
    return FindRecord(Profile().dialogs.dialogs, &DialogProgressModel::dialogId, dialogId);
}

}  // namespace

void StoryProgress::UpdateLastMessageIdForDialog(int dialogId, int messageId) {
    if (IsMessageAlreadyShowed(dialogId, messageId)) return;
    DialogProgressModel& dialog = EnsureRecord(Profile().dialogs.dialogs, &DialogProgressModel::dialogId, dialogId);
    dialog.lastDialogMessageId = messageId;
    dialog.sendedMessages.push_back(messageId);
    SaveProfile();
}

int StoryProgress::GetLastMessageIdForDialog(int dialogId) {
    const DialogProgressModel* dialog = Find(dialogId);
    return dialog ? dialog->lastDialogMessageId : -1;
}

bool StoryProgress::IsMessageAlreadyShowed(int dialogId, int messageId) {
    const DialogProgressModel* dialog = Find(dialogId);
    return dialog && std::ranges::count(dialog->sendedMessages, messageId) > 0;
}

void StoryProgress::InsertNewMessage(int dialogId) {
    if (DialogProgressModel* dialog = Find(dialogId)) {
        std::erase(dialog->sendedMessages, closedMark);
        dialog->sendedMessages.push_back(closedMark);
    }
    SaveProfile();
}

void StoryProgress::RemoveAlreadyShowedMessages(int startMessageId) {
    for (DialogProgressModel& dialog : Profile().dialogs.dialogs)
        std::erase_if(dialog.sendedMessages, [=](int id) { return id >= startMessageId; });
    SaveProfile();
}

void StoryProgress::RemoveAllDataForDialog(int dialogId) {
    const auto isTheDialog = [=](const DialogProgressModel& dialog) { return dialog.dialogId == dialogId; };
    if (Profile().dialogs.dialogs.remove_if(isTheDialog) > 0) SaveProfile();
}

void StoryProgress::InsertSelectedMessage(int messageId, int variant) {
    Profile().dialogs.selectedVariants.push_back({messageId, variant});
    SaveProfile();
}

int StoryProgress::GetSelectedMessageForIndex(int messageId) {
    const DialogSelectedMessage* chosen =
        FindRecord(Profile().dialogs.selectedVariants, &DialogSelectedMessage::messageId, messageId);
    return chosen ? chosen->selectedVariant : -1;
}

void StoryProgress::AddDialogAnswer(const std::string& dialogId, int answerId, int messageId, bool addMessageById) {
    if (!LoadedProfile()) return;
    DialogsProgressModel& dialogs = Profile().dialogs;
    if (addMessageById) dialogs.dialogAnswersById.Ensure(messageId) = answerId;
    if (dialogs.dialogAnswers.Has(dialogId)) return;
    dialogs.dialogAnswers.Ensure(dialogId) = answerId;
    SaveProfile();
}

int StoryProgress::GetDialogAnswerByMessageId(int messageId) {
    return Profile().dialogs.dialogAnswersById.Get(messageId, -1);
}

platform::OrderedMap<std::string, int>* StoryProgress::GetDialogAnswers() {
    return LoadedProfile() ? &Profile().dialogs.dialogAnswers : nullptr;
}

void StoryProgress::RemoveDialogAnswer(const std::string& dialogId) {
    if (LoadedProfile() && Profile().dialogs.dialogAnswers.Remove(dialogId)) SaveProfile();
}

void StoryProgress::ClearDialogAnswers() {
    if (LoadedProfile()) Profile().dialogs.dialogAnswers.clear();
}

void StoryProgress::RemoveAllAnswersByMessageIds() {
    Profile().dialogs.dialogAnswersById.clear();
    SaveProfile();
}

}  // namespace game
