#include "data_build/story.h"

#include <algorithm>
#include <optional>
#include <stdexcept>
#include <string>

#include "data_build/text_record.h"
#include "platform/files.h"

namespace data_build {

template <typename Enum>
struct Named {
    Enum value;
    bool operator==(const Named&) const = default;
};

struct Answer {
    std::string en;
    std::string ru;
    Named<game::DialogAuthorEmotion> emotion{game::DialogAuthorEmotion::Unset};
    std::optional<int> nextMessageId;  // none: the next line
    int mediaId = -1;
    std::string roomScreenshot;
    int crystalPrice = -1;
    std::optional<Text> shortAnswer;
    float timeToStartWrite = 0.5F;
    float timeToShow = -1;
};

struct Line : Answer {
    std::optional<int> id;  // none: one more than the line before
    std::string author;
    bool waitedMessage = false;
    std::optional<float> deleteDuration;
    std::vector<Answer> answers;
};

struct Passage {
    int iterationId = -1;
    int dialogId = -1;
    Named<game::DialogType> dialogType{game::DialogType::Dialog};
    std::vector<Line> lines;
};

struct Room {
    bool IsEvent() const { return roomId < 0; }

    int roomId = -1;
    std::vector<Passage> passages;
    platform::OrderedMap<std::string, Text> texts;
};

}  // namespace data_build

using data_build::Answer;
using data_build::Line;
using data_build::Named;
using data_build::Passage;
using data_build::Room;
using platform::JsonMember;
using platform::JsonNeed;

template <typename Enum>
struct platform::JsonText<Named<Enum>> {
    static std::string Write(const Named<Enum>& named) { return NameOf(named.value); }
    static std::optional<Named<Enum>> Read(const std::string& text) {
        const std::optional<Enum> value = MemberNamed<Enum>(text);
        return value ? std::optional(Named<Enum>{*value}) : std::nullopt;
    }
};

template <>
constexpr auto platform::JsonMembers<Answer> = std::tuple{
    JsonMember{"en", &Answer::en},
    JsonMember{"ru", &Answer::ru},
    JsonMember{"emotion", &Answer::emotion},
    JsonMember{"nextMessageId", &Answer::nextMessageId},
    JsonMember{"mediaId", &Answer::mediaId},
    JsonMember{"roomScreenshot", &Answer::roomScreenshot},
    JsonMember{"crystalPrice", &Answer::crystalPrice},
    JsonMember{"shortAnswer", &Answer::shortAnswer},
    JsonMember{"timeToStartWrite", &Answer::timeToStartWrite},
    JsonMember{"timeToShow", &Answer::timeToShow},
};
template <>
constexpr auto platform::JsonMembers<Line> = platform::JsonMembersWith<Answer>(
    JsonMember{"id", &Line::id}, JsonMember{"author", &Line::author, JsonNeed::Required},
    JsonMember{"waitedMessage", &Line::waitedMessage}, JsonMember{"deleteDuration", &Line::deleteDuration},
    JsonMember{"answers", &Line::answers});
template <>
constexpr auto platform::JsonMembers<Passage> = std::tuple{
    JsonMember{"iterationId", &Passage::iterationId}, JsonMember{"dialogId", &Passage::dialogId},
    JsonMember{"dialogType", &Passage::dialogType}, JsonMember{"lines", &Passage::lines, JsonNeed::Required}};
template <>
constexpr auto platform::JsonMembers<Room> =
    std::tuple{JsonMember{"roomId", &Room::roomId, JsonNeed::Required},
               JsonMember{"passages", &Room::passages, JsonNeed::Required}, JsonMember{"texts", &Room::texts}};

namespace data_build {
namespace {

namespace fs = std::filesystem;
using game::DBMessage;

constexpr const char* Player = "Me";

std::vector<Room> ReadRooms(const fs::path& folder) {
    std::vector<Room> rooms;
    for (const auto& entry : fs::directory_iterator(folder)) {
        if (entry.path().extension() != ".json") continue;
        try {
            platform::ReadJson(platform::Files::Read(entry.path()).value(), rooms.emplace_back());
        } catch (const std::exception& error) {
            throw std::runtime_error(entry.path().string() + ": " + error.what());
        }
    }
    std::ranges::sort(rooms, {}, [](const Room& room) { return std::pair(room.IsEvent(), room.roomId); });
    return rooms;
}

// Puts the rooms' lines into the tables, one after the other.
class Teller {
public:
    void Tell(const Room& room) {
        if (room.IsEvent()) End();  // a story of its own
        for (const Passage& passage : room.passages)
            for (const Line& line : passage.lines) Add(room, passage, line);
        for (const auto& [key, text] : room.texts) AddText(story.texts, key, text);
    }

    Story Finish() {
        End();
        return std::move(story);
    }

private:
    void Add(const Room& room, const Passage& passage, const Line& line) {
        DBMessage message;
        message.id = line.id.value_or(lastId + 1);
        if (message.id <= lastId)
            throw std::runtime_error("the message " + std::to_string(message.id) + " of the story comes too late");
        lastId = message.id;
        Lead(message.id);

        message.dialogId = passage.dialogId;
        message.roomId = room.roomId;
        message.iterationId = passage.iterationId;
        message.dialogType = static_cast<int>(passage.dialogType.value);
        message.author = line.author;
        message.ownMessage = line.author == Player;
        message.waitedMessage = line.waitedMessage;
        message.hasAnswers = !line.answers.empty();
        if (message.hasAnswers && !message.ownMessage)
            throw std::runtime_error("only the player chooses between answers, not " + line.author);
        if (!message.hasAnswers) Fill(message, line);
        if (line.deleteDuration)
            story.patterns.push_back({.messageId = message.id,
                                      .type = game::DBMessagePattern::MessagePatternTypes::DeleteMessage,
                                      .deleteDuration = *line.deleteDuration});
        story.messages.push_back(message);

        for (std::size_t i = 0; i < line.answers.size(); ++i) {
            game::DBVariantMessage answer;
            static_cast<DBMessage&>(answer) = message;
            answer.hasAnswers = false;
            answer.messageId = message.id;
            answer.id = message.id * 10 + static_cast<int>(i);
            Fill(answer, line.answers[i]);
            story.answers.push_back(answer);
        }
    }

    template <typename Message>
    void Fill(Message& message, const Answer& from) {
        message.emotion = static_cast<int>(from.emotion.value);
        message.mediaId = from.mediaId;
        message.roomScreenshot = from.roomScreenshot;
        message.crystalPrice = from.crystalPrice;
        message.timeToStartWrite = from.timeToStartWrite;
        message.timeToShow = from.timeToShow;
        message.nextMessageId = from.nextMessageId.value_or(Following);
        if (from.mediaId < 0 && from.roomScreenshot.empty()) {
            message.localizedKey = message.GetLocalizationKeyHint();
            AddText(story.texts, message.localizedKey, {from.en, from.ru, message.author});
        }
        if (from.shortAnswer) {
            message.shortAnswer = message.GetLocalizationKeyHint();
            AddText(story.shortAnswers, message.shortAnswer, *from.shortAnswer);
        }
    }

    // What goes on with the following line learns its id.
    void Lead(int id) {
        for (; ledMessages < story.messages.size(); ++ledMessages)
            if (int& next = story.messages[ledMessages].nextMessageId; next == Following) next = id;
        for (; ledAnswers < story.answers.size(); ++ledAnswers)
            if (int& next = story.answers[ledAnswers].nextMessageId; next == Following) next = id;
    }
    void End() {
        Lead(-1);
        lastId = 0;
    }

    static constexpr int Following = -2;

    Story story;
    int lastId = 0;
    std::size_t ledMessages = 0;
    std::size_t ledAnswers = 0;
};

}  // namespace

Story ReadStory(const fs::path& folder) {
    Teller teller;
    for (const Room& room : ReadRooms(folder)) teller.Tell(room);
    return teller.Finish();
}

}  // namespace data_build
