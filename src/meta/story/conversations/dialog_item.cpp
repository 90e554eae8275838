#include "meta/story/conversations/dialog_item.h"

#include <utility>

#include "game/databases/db_manager.h"
#include "game/profile/story_progress.h"
#include "meta/story/bubbles/story_words.h"
#include "meta/story/dialogs_manager.h"

namespace meta {
namespace {

// What was said last in a dialog, or its first line when nothing was. Of a question it is what the player has answered.
std::string LastWords(int dialog) {
    game::DialogsService& story = *game::DBManager::Instance().dialogsDB;
    auto message = story.GetMessageWithId(game::UserData::GetLastMessageIdForDialog(dialog));
    if (!message) message = story.GetMessageWithId(story.GetFirstMessageForDialog(dialog));
    if (!message) return {};
    if (!message->ownMessage) return DialogText(message->localizedKey);
    const std::vector<game::DBVariantMessage> answers = story.GetAnswersForMessageId(message->id);
    return DialogText(answers.empty() ? message->localizedKey : answers[ChosenAnswer(*message, answers)].localizedKey);
}

}  // namespace

void DialogItem::ShowDialog(const DialogModel& dialog, const game::DialogScriptableObject& dialogInfo,
                            OnClicked onClick) {
    curDialog = dialog;
    onClicked = std::move(onClick);
    titleLbl->SetText(SpeakerOf(dialogInfo));
    lastMessageLbl->SetText(LastWords(dialog.id));
    avatarImg->SetSprite(dialogInfo.avatar);
    ChangeNewMessageState(false);
}

}  // namespace meta
