#pragma once

#include <optional>
#include <string>

#include "game/databases/dialogs_service.h"
#include "platform/named_enum.h"
#include "platform/stage/sprite.h"

namespace meta {

// A row of a chat, as others ask for it:
//     scroller.AddNewRow({.messageType = MessageType::otherMessage, ._DBMessage = message, .messageText = "..."},
//     true);
struct ScrollerData {
    NAMED_MEMBER_ENUM(MessageType, spacer = 0, myMessage = 1, otherMessage = 2, myMediaMessage = 3,
                      otherMediaMessage = 4, systemMessage = 5);

    MessageType messageType = MessageType::spacer;
    std::optional<game::DBMessage> _DBMessage = {};  // none for what is no message of the story
    std::string messageText = {};                    // as it is shown
    std::string authorSprite = {};                   // the picture beside a received message; empty for none
    const stage::Sprite* mediaSprite = nullptr;
    bool isReceived = false;
    double cellSize = 0;  // its height; 0 until it was measured

    bool IsOwn() const { return _DBMessage && _DBMessage->ownMessage; }
};

}  // namespace meta
