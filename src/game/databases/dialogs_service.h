#pragma once

#include <string>
#include <vector>

#include "game/databases/data_service.h"

namespace game {

// A message of the story.
struct DBMessage {
    int id = 0;
    int dialogId = -1;
    int mediaId = -1;
    int crystalPrice = -1;
    int nextMessageId = -1;
    int roomId = -1;
    int iterationId = -1;
    bool ownMessage = false;
    bool waitedMessage = false;
    float timeToStartWrite = 0.5F;
    float timeToShow = 0.5F;
    float goToNextMessageId = -1;
    std::string roomScreenshot;
    std::string localizedKey;
    std::string author;
    std::string shortAnswer;
    bool hasAnswers = false;
    int dialogType = -1;
    int emotion = -1;
};

// "Dialogs.db".
class DialogsService : public DataService {
public:
    explicit DialogsService(const std::string& fileName);

    std::vector<DBMessage> GetAllMessagesForRoom(int roomId);
};

}  // namespace game
