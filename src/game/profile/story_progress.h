#pragma once

#include <string>

#include "game/profile/saved_value.h"

namespace game {

// Where the player is in the story, which chat messages were shown and what was answered.
class StoryProgress {
    template <auto member>
    using Dialogs = SavedValue<&UserProgressModel::dialogs, member>;

public:
    static constexpr Dialogs<&DialogsProgressModel::lastMessageId> LastMessageId{};  // the message that plays next
    static constexpr Dialogs<&DialogsProgressModel::cachedMessageId> CachedMessageId{};
    // The story's database was replaced, so that this place in it has to be found again.
    static constexpr SavedValue<&UserProgressModel::general, &UserGeneralModel::needToRestoreDialogs>
        NeedToRestoreDialogs{};

    static void UpdateLastMessageIdForDialog(int dialogId, int messageId);
    static int GetLastMessageIdForDialog(int dialogId);
    static bool IsMessageAlreadyShowed(int dialogId, int messageId);
    static void InsertNewMessage(int dialogId);  // the chat was closed or skipped
    static void RemoveAlreadyShowedMessages(int startMessageId);
    static void RemoveAllDataForDialog(int dialogId);

    static void InsertSelectedMessage(int messageId, int variant);
    static int GetSelectedMessageForIndex(int messageId);  // -1 when nothing was chosen

    // Answers are kept by message for the story, and by text key until analytics have heard of them.
    static void AddDialogAnswer(const std::string& dialogId, int answerId, int messageId, bool addMessageById);
    static int GetDialogAnswerByMessageId(int messageId);
    static platform::OrderedMap<std::string, int>* GetDialogAnswers();
    static void RemoveDialogAnswer(const std::string& dialogId);
    static void ClearDialogAnswers();
    static void RemoveAllAnswersByMessageIds();
};

}  // namespace game
