#include "game/databases/dialogs_service.h"

#include "game/databases/database_files.h"
#include "game/databases/table.h"

using game::DBMessage;
using platform::JsonMember;

template <>
constexpr auto platform::JsonMembers<DBMessage> = std::tuple{
    JsonMember{"id", &DBMessage::id},
    JsonMember{"dialogId", &DBMessage::dialogId},
    JsonMember{"mediaId", &DBMessage::mediaId},
    JsonMember{"crystalPrice", &DBMessage::crystalPrice},
    JsonMember{"nextMessageId", &DBMessage::nextMessageId},
    JsonMember{"roomId", &DBMessage::roomId},
    JsonMember{"iterationId", &DBMessage::iterationId},
    JsonMember{"ownMessage", &DBMessage::ownMessage},
    JsonMember{"waitedMessage", &DBMessage::waitedMessage},
    JsonMember{"timeToStartWrite", &DBMessage::timeToStartWrite},
    JsonMember{"timeToShow", &DBMessage::timeToShow},
    JsonMember{"goToNextMessageId", &DBMessage::goToNextMessageId},
    JsonMember{"roomScreenshot", &DBMessage::roomScreenshot},
    JsonMember{"localizedKey", &DBMessage::localizedKey},
    JsonMember{"author", &DBMessage::author},
    JsonMember{"shortAnswer", &DBMessage::shortAnswer},
    JsonMember{"hasAnswers", &DBMessage::hasAnswers},
    JsonMember{"dialogType", &DBMessage::dialogType},
    JsonMember{"emotion", &DBMessage::emotion},
};

namespace game {

DialogsService::DialogsService(const std::string& fileName) : DataService(DatabaseFiles::OpenShipped(fileName)) {}

std::vector<DBMessage> DialogsService::GetAllMessagesForRoom(int roomId) {
    return Table<DBMessage>(File(), "DBMessage").Select("roomId = ?", {std::int64_t{roomId}});
}

}  // namespace game
