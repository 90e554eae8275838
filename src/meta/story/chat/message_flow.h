#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "game/databases/dialogs_service.h"
#include "meta/story/chat/chat_rows.h"
#include "meta/story/story_end.h"
#include "platform/tween.h"

namespace meta {

class CoinsCounter;
class DialogCharactersController;
class DialogMessageVariantsPanel;

// What the flow of messages asks of the window around it.
class ChatScreen {
public:
    virtual DialogCharactersController& Characters() const = 0;
    virtual DialogMessageVariantsPanel& VariantsPanel() const = 0;
    virtual CoinsCounter& CrystalCounter() const = 0;

    virtual void ShowDialogEndedPanel(double interval) = 0;  // it is over, and can be left
    virtual void ShowEndDialogPanel() = 0;                   // nothing more is said for now
    virtual void EnableSwitchRoomFunctional() = 0;           // the story goes on in the next room

protected:
    ~ChatScreen() = default;
};

// Plays the messages at the story's position in one dialog, one by one: what is received is typed, what the player says
// is chosen. Each is in the profile before it is seen.
class MessageFlow {
public:
    MessageFlow(ChatScreen& itsScreen, ChatRows& itsRows) : screen(itsScreen), rows(itsRows) {}

    void Open(int dialog);
    void ShowNextMessage();  // or the end
    void Stop();             // until it is opened again
    void KillWriting();      // of the line that is typed, if it may be hurried
    void Hurry();            // shows that line at once

    bool HasShownAny() const { return isHaveAnyMessage; }
    AnswerCount& Answers() { return answers; }

private:
    using Message = game::DBMessage;
    using Answer = game::DBVariantMessage;

    std::optional<Message> FindNext();  // none when there is none to play now, which it has told the window
    void Ask(const Message& question, const std::vector<Answer>& offered);
    void Choose(const Message& question, Answer& answer);
    void SpawnMessage(const Message& message);
    void Reveal(const Message& message);
    void TellReceived(int messageId) const;

    ChatScreen& screen;
    ChatRows& rows;
    int dialog = -1;
    bool isStopped = false;
    bool canSkipMessage = false;
    bool isHaveAnyMessage = false;
    AnswerCount answers;
    platform::Sequence messagingSeq;
};

}  // namespace meta
