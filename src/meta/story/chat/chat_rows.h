#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/databases/dialogs_service.h"
#include "platform/routine.h"
#include "platform/tween.h"

namespace meta {

class ScrollerController;

// The rows of a chat: which message looks how. The last one may still be typed.
class ChatRows {
public:
    using Message = game::DBMessage;

    void Open(ScrollerController& itsList);  // the list begins without messages
    void Close();

    void AddSystemMessage(const char* textKey);  // the first one only
    void AddHistory(const std::vector<Message>& history);
    void AddLive(const Message& message);
    void Reveal(const Message& message);  // what was typed
    void TakeBack(int messageId);

    const Message* Last() const { return lastMessage ? &*lastMessage : nullptr; }  // none before the first

private:
    enum class Moment { Now, Before };
    void Add(const Message& message, Moment moment);
    void SetText(int messageId, const std::string& text);
    void ShowWriteAnimation(int messageId);
    platform::Routine LoadPicture(Message message);

    ScrollerController* list = nullptr;
    std::optional<Message> lastMessage;
    bool isNewMessageShowed = false;
    platform::Sequence writeAnimationSequence;
    std::vector<platform::Running> loading;
};

}  // namespace meta
