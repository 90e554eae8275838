/*
 * Feeds one open chat into the scroller, from stored history or message by message. Open binds the
 * list and resets the state; AddHistory adds past lines, and AddLive adds new ones, where a text
 * from somebody else stands as dots until Reveal puts in its words. Rows are found again by
 * message id, for the dots, the text and pictures that load later. Close ends the dots and the
 * loading, which both work on the bound list.
 */
#include "meta/story/chat/chat_rows.h"

#include <utility>

#include "game/databases/db_manager.h"
#include "game/registry/data_manager.h"
#include "game/settings/player_folders.h"
#include "meta/story/bubbles/scroller_controller.h"
#include "meta/story/bubbles/story_words.h"
#include "meta/story/dialogs_manager.h"
#include "meta/windows/room_picture.h"
#include "platform/asked_names.h"
#include "platform/stage/texts.h"

namespace meta {

using game::DataManager;
using Kind = ScrollerData::MessageType;

namespace {

// An author's face stands beside the first of the lines that he says one after another.
std::string FaceFor(const game::DBMessage& message, const game::DBMessage* before) {
    if (message.ownMessage || (before && before->author == message.author)) return "";
    const auto* author = DataManager::Instance().GetDialogAuthorByName(message.author);
    return author ? std::string(author->authorSprite) : "";
}

// In place of a question the history shows the answer that the player has chosen. It keeps the question's id, as ids of
// answers may be those of other messages, too.
game::DBMessage AsSaid(const game::DBMessage& message) {
    // Lines that offer no choice pass unchanged, as does a question whose answers are not found.
    if (!message.ownMessage || !message.hasAnswers) return message;
    const auto answers = game::DBManager::Instance().dialogsDB->GetAnswersForMessageId(message.id);
    if (answers.empty()) return message;
    game::DBMessage said = answers[ChosenAnswer(message, answers)];
    said.id = message.id;
    return said;
}

}  // namespace

void ChatRows::Open(ScrollerController& itsList) {
    Close();
    list = &itsList;
    list->InitScroller();
    lastMessage.reset();
    isNewMessageShowed = false;
}

void ChatRows::Close() {
    writeAnimationSequence.Kill();
    // A task left running would look for its row in the next chat's list.
    for (const platform::Running& one : loading) one.Stop();
    loading.clear();
}

void ChatRows::AddSystemMessage(const char* textKey) {
    // One sign per Open: later calls do nothing, whatever their text.
    if (std::exchange(isNewMessageShowed, true)) return;
    list->AddNewRow({.messageType = Kind::systemMessage, .messageText = stage::Texts::Of(textKey)});
}

// Of a long history the last messages, which are all that anybody scrolls back to.
void ChatRows::AddHistory(const std::vector<Message>& history) {
    constexpr std::size_t Most = 50;
    // With 120 messages cut is 70, so those at 70 to 119 are added; up to 50 messages it is 0.
    const std::size_t cut = history.size() > Most ? history.size() - Most : 0;
    if (cut > 0) AddSystemMessage("history_cleared_lbl"_text);
    if (history.size() < 2) AddSystemMessage("new_msg_lbl"_text);
    for (std::size_t i = cut; i < history.size(); ++i) Add(AsSaid(history[i]), Moment::Before);
}

void ChatRows::AddLive(const Message& message) {
    Add(message, Moment::Now);
    // The player's own lines show their words at once, and a picture has none to wait for.
    if (!message.ownMessage && !IsPicture(message)) ShowWriteAnimation(message.id);
}

void ChatRows::Add(const Message& message, Moment moment) {
    const bool isPicture = IsPicture(message);
    const bool isTyped = moment == Moment::Now && !message.ownMessage;
    const Kind kind = message.ownMessage ? (isPicture ? Kind::myMediaMessage : Kind::myMessage)
                                         : (isPicture ? Kind::otherMediaMessage : Kind::otherMessage);
    // There is a last row even in an empty chat, the spacer. After a sign the face is shown again,
    // though the author may be the same.
    const bool isAfterSign = list->Row(list->CountRows() - 1).messageType == Kind::systemMessage;
    list->AddNewRow({.messageType = kind,
                     ._DBMessage = message,
                     .messageText = isPicture ? ""
                                    : isTyped ? "..."
                                              : DialogText(message.localizedKey),
                     .authorSprite = FaceFor(message, isAfterSign ? nullptr : Last())},
                    moment == Moment::Before);
    // Started after AddNewRow, as a picture from a file loads without waiting and must find its
    // row.
    if (isPicture) loading.push_back(platform::StartTask(LoadPicture(message)));
    // Set last, because FaceFor above needs the message before this one.
    lastMessage = message;
}

void ChatRows::SetText(int messageId, const std::string& text) {
    list->SetTextToData(messageId, text);
    list->RefreshCells();
}

void ChatRows::Reveal(const Message& message) {
    // Killed first, or the next step would put the dots back over the words.
    writeAnimationSequence.Kill();
    if (ScrollerData* row = list->FindRow(message.id)) row->isReceived = true;
    SetText(message.id, DialogText(message.localizedKey));
    list->UpdateSizeAndJump();
}

void ChatRows::TakeBack(int messageId) { SetText(messageId, stage::Texts::Of("deleted_message"_text)); }

void ChatRows::ShowWriteAnimation(int messageId) {
    constexpr double Time = 0.25;
    writeAnimationSequence.Kill();
    // Emptied, so that the new steps do not follow those for an earlier message.
    writeAnimationSequence = {};
    for (const char* dots : {".", "..", "..."}) {
        writeAnimationSequence.Append([this, messageId, dots] { SetText(messageId, dots); });
        writeAnimationSequence.AppendPause(Time);
    }
    writeAnimationSequence.Loop(platform::Endless).Play();
}

// It may be one that the player has taken of a room.
platform::Routine ChatRows::LoadPicture(Message message) {
    const stage::Sprite* picture = nullptr;
    // Both an empty name and "-1" mean no screenshot; then the media id names the picture. A
    // screenshot "7" is read from Room_7.png.
    if (!message.roomScreenshot.empty() && message.roomScreenshot != "-1") {
        const std::string file = "Room_" + message.roomScreenshot + ".png";
        picture = stage::Sprites::FromFile(game::UserData::ScreenshotCustomRoomPath(file));
    } else {
        const RoomPicture content("media_" + std::to_string(message.mediaId));
        co_await content;
        picture = content.Sprite();
    }
    // Looked up after the wait, not before: the list may have been disabled and its rows cleared
    // meanwhile. Then the picture is dropped.
    ScrollerData* row = list->FindRow(message.id);
    if (!row || !picture) co_return;
    row->mediaSprite = picture;
    list->RefreshCells();
}

}  // namespace meta
