#pragma once

#include <string>

#include "game/profile/saved_value.h"

// Where the player is in the story, which messages were shown and what was answered.
namespace game::UserData {

inline constexpr SavedValue<&DialogsProgressModel::lastMessageId> LastMessageId{};  // the message that plays next
inline constexpr SavedValue<&DialogsProgressModel::cachedMessageId> CachedMessageId{};
// The story's database was replaced, so that this place in it has to be found again.
inline constexpr SavedValue<&UserGeneralModel::needToRestoreDialogs> NeedToRestoreDialogs{};

void UpdateLastMessageIdForDialog(int dialogId, int messageId);
int GetLastMessageIdForDialog(int dialogId);
bool IsMessageAlreadyShowed(int dialogId, int messageId);
void InsertNewMessage(int dialogId);  // the chat or talk was closed or skipped
void RemoveAlreadyShowedMessages(int startMessageId);
void RemoveAllDataForDialog(int dialogId);

void InsertSelectedMessage(int messageId, int variant);
int GetSelectedMessageForIndex(int messageId);  // -1 when nothing was chosen

// Answers are kept by message for the season's story, and by "room_choices_question" until analytics have heard of
// them.
void AddDialogAnswer(const std::string& dialogId, int answerId, int messageId, bool addMessageById);
int GetDialogAnswerByMessageId(int messageId);
const platform::OrderedMap<std::string, int>* GetDialogAnswers();
void RemoveDialogAnswer(const std::string& dialogId);
void ClearDialogAnswers();  // stored with the next change
void RemoveAllAnswersByMessageIds();

}  // namespace game::UserData
