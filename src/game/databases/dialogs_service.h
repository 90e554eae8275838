#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/named_enum.h"
#include "storage/data_service.h"

namespace game {

NAMED_ENUM(DialogType, Unset = -1, Dialog = 0, Meta = 1);

NAMED_ENUM(DialogAuthorEmotion, Unset = -1, Neutral = 0, Frustration = 1, Surprise = 2, Joy = 3, Excitement = 4,
           Discontent = 5, Rejection = 6, Anxiety = 7, Appreciative = 8, Admiration = 9, Interrogative = 10,
           Advice = 11, Choice = 12, Silence = 13, Lose = 14, Romance = 15, Anger = 16, Nude = 17, Hide = 18,
           NudeWithBandage = 19, WithBandage = 20);

// The names that dialogs have in keys of the story's texts, by id. Whom the player talks to there stands in
// content/settings/story_cast.json.
NAMED_ENUM(DialogsNames, Penny = 0, Milon = 1, Dirk = 2, Alex = 3, Becker = 4, Mama = 5, BankEmployee = 6, RubyKai = 7,
           EdJolene = 8, SarahJolene = 9, SteveRocklin = 10, NeilMartin = 11, DonnaPeyton = 12, JosephNewsman = 13,
           SandraLong = 14, HarveyWiles = 15, DanielGray = 16, NicoleArnault = 17, AnikaLewis = 18, BrianLyman = 19,
           HannahFlynn = 20, Narrative = 21, Anna = 22, Kristian = 23, Maximilian = 24, Cassandra = 25);

// A message of the story.
struct DBMessage {
    std::string GetLocalizationKeyHint() const;  // a key of its own for its texts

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

// An answer to a question of the story: the player's own message when he chooses it.
struct DBVariantMessage : DBMessage {
    std::string GetLocalizationKeyHint() const;

    int messageId = -1;  // of the question
};

// How a message is typed.
struct DBMessagePattern {
    NAMED_MEMBER_ENUM(MessagePatternTypes, Normal = 0, LongWrite = 1, DeleteMessage = 2);

    int id = 0;
    int messageId = -1;
    MessagePatternTypes type = MessagePatternTypes::Normal;
    float writeDuration = 0;
    float pauseDuration = 0;
    float showDuration = 0;
    float deleteDuration = 0;  // until a line that is taken back disappears
};

// "Dialogs.db".
class DialogsService : public storage::DataService {
public:
    explicit DialogsService(const std::string& fileName);
    explicit DialogsService(storage::Database opened) : storage::DataService(std::move(opened)) {}

    // All come in the order of their ids.
    std::optional<DBMessage> GetMessageWithId(int id);
    std::optional<DBMessage> GetFirstMessage();  // of the whole story
    int GetLastMessageId(int roomNumber);        // of all rooms when it is negative; -1 when there is none
    int GetFirstMessageForDialog(int dialogId);  // -1 when there is none
    std::vector<DBMessage> GetAllMessagesForRoom(int roomId);
    std::vector<DBMessage> GetAllMessagesForDialog(int dialogId, int roomId, int iteration);
    std::vector<DBMessage> GetAllHistoryMessagesForDialog(int dialogId, int roomId);  // up to this room
    std::optional<DBMessage> GetNextMessage(int roomId, int iterations);  // the first one after so many choices
    std::optional<DBMessage> GetFirstMessageAfterRoom(int roomId);
    std::vector<DBVariantMessage> GetAnswersForMessageId(int id);
    std::vector<DBMessagePattern> GetPatternsForMessageId(int id);

    // For those who write the story.
    void CreateDialogsTables();
    void DropDialogsTables();
    void ResetDialogTables();
    void CreatePatternsTable();
    void InsertMessages(const std::vector<DBMessage>& messages);
    void InsertVariants(const std::vector<DBVariantMessage>& variants);
    void InsertPatterns(const std::vector<DBMessagePattern>& patterns);
};

}  // namespace game
