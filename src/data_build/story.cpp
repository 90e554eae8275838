/*
 * Reads the room files and lays their lines out as rows of messages, answers, patterns and texts.
 * ReadRooms sorts the rooms, and Teller goes through them once, carrying the last id and the links
 * still open from line to line and from room to room. Ordinary rooms form one story, while each
 * event is a story of its own. Faults are gathered in one Slips on the way and thrown together at
 * the end, so the tables of a faulty story are never handed out.
 */
#include "data_build/story.h"

#include <fmt/core.h>

#include <algorithm>
#include <set>
#include <stdexcept>
#include <string>

#include "data_build/slips.h"
#include "data_build/texts.h"
#include "game/databases/story_file.h"

namespace data_build {
namespace {

namespace fs = std::filesystem;
using game::DBMessage;
using game::StoryAnswer;
using game::StoryFile;
using game::StoryLine;
using game::StoryPassage;

constexpr const char* Player = "Me";

struct Room {
    std::string file;
    StoryFile story;
};

// A file that can't be read is noted and left out, and the others are still read. Only names that
// begin with "room_" must fit the roomId: with the id 7 the name has to be room_7.json. Other
// names are free.
std::vector<Room> ReadRooms(const fs::path& folder, Slips& slips) {
    std::vector<Room> rooms;
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.path().extension() == ".json")
            slips.In(entry.path(), [&] {
                StoryFile story = game::ReadStoryFile(entry.path());
                const std::string expected = fmt::format("room_{}", story.roomId);
                if (const std::string name = entry.path().stem(); name.starts_with("room_") && name != expected)
                    throw std::runtime_error(
                        fmt::format("its roomId is {}, which belongs into {}.json", story.roomId, expected));
                rooms.push_back({entry.path(), std::move(story)});
            });
    // False sorts before true, so ordinary rooms come first and events after them, each group by
    // roomId. Teller relies on this, as ids must grow from one ordinary room to the next.
    std::ranges::sort(rooms, {}, [](const Room& room) { return std::pair(room.story.IsEvent(), room.story.roomId); });
    return rooms;
}

// Puts the rooms' lines into the tables, one after the other.
class Teller {
public:
    // Keeps a reference, so the Slips must outlive the Teller.
    explicit Teller(Slips& forFaults) : slips(forFaults) {}

    // Events are closed off from what came before, but ordinary rooms are not: the last line of
    // one leads on to the first line of the next.
    void Tell(const Room& room) {
        if (room.story.IsEvent()) End();  // a story of its own
        file = room.file;
        // The highest step so far in this room. After steps 1 and 3 a passage of step 2 is
        // refused; a negative step takes no part in this.
        int step = -1;
        isLate = false;
        for (const StoryPassage& passage : room.story.passages) {
            if (passage.iterationId >= 0 && passage.iterationId < step)
                RefuseOrder(lastId + 1,
                            fmt::format("its step {} comes after step {}, when it is over", passage.iterationId, step));
            step = std::max(step, passage.iterationId);
            for (const StoryLine& line : passage.lines) Add(room.story.roomId, passage, line);
        }
        for (const auto& [key, text] : room.story.texts)
            slips.In(file, [&, &named = key, &said = text] { AddText(story.texts, named, said); });
    }

    // Closes the last story, which no later room does, and moves the tables out, so it can be
    // called only once.
    Story Finish() {
        End();
        return std::move(story);
    }

private:
    void Add(int roomId, const StoryPassage& passage, const StoryLine& line) {
        DBMessage message;
        // A line without an id takes the one after the largest so far: after 41 it is 42.
        message.id = line.id.value_or(lastId + 1);
        if (message.id <= lastId)
            RefuseOrder(message.id,
                        fmt::format("it comes too late, as its id must be larger than {} before it", lastId));
        if (roomId >= 0 && message.id >= FirstOfEvent)
            RefuseOrder(message.id, fmt::format("the ids from {} on belong to the season", FirstOfEvent));
        if (lastId > 0 && message.id > lastId + 1 && story.messages.back().nextMessageId == -1 &&
            !story.messages.back().hasAnswers)
            Refuse(lastId, fmt::format("the story would end here, as the next line is {}", message.id));
        // A line that came too late doesn't lower the bound: after 20 and a refused 12, the next
        // must still be above 20.
        lastId = std::max(lastId, message.id);
        ids.insert(message.id);
        // Comes before this message is added, or the message would be led to itself.
        Lead(message.id);

        message.dialogId = passage.dialogId;
        message.roomId = roomId;
        message.iterationId = passage.iterationId;
        message.dialogType = static_cast<int>(passage.dialogType);
        message.author = line.author;
        message.ownMessage = line.author == Player;
        message.waitedMessage = line.waitedMessage;
        message.hasAnswers = !line.answers.empty();
        if (message.hasAnswers && !message.ownMessage)
            Refuse(message.id, "only the player (\"Me\") chooses between answers, not " + line.author);
        if (message.hasAnswers && (!line.en.empty() || !line.ru.empty() || IsPicture(line)))
            Refuse(message.id, "it has answers, so nobody would see what else it says");
        // With answers, text, price, pauses and the next line belong to each answer instead, and
        // are filled in below.
        if (!message.hasAnswers) Fill(message, line);
        if (line.deleteDuration.value_or(0) < 0) Refuse(message.id, "a time can't be negative");
        if (line.deleteDuration)
            story.patterns.push_back({.messageId = message.id,
                                      .type = game::DBMessagePattern::MessagePatternTypes::DeleteMessage,
                                      .deleteDuration = *line.deleteDuration});
        story.messages.push_back(message);

        for (std::size_t i = 0; i < line.answers.size(); ++i) {
            // Each answer begins as a copy of its message, so it has the same room, author and
            // step. Its id is ten times that of the message plus its place: message 57 has the
            // answers 570 and 571.
            game::DBVariantMessage answer;
            static_cast<DBMessage&>(answer) = message;
            answer.hasAnswers = false;
            answer.messageId = message.id;
            answer.id = message.id * 10 + static_cast<int>(i);
            Fill(answer, line.answers[i]);
            story.answers.push_back(answer);
        }
        LookAtAnswers(message.id, line.answers);
    }

    // A profile holds the chosen answer as 0 to 3, and a bought one as 4, whichever it was.
    void LookAtAnswers(int id, const std::vector<StoryAnswer>& answers) {
        constexpr std::size_t Most = 4;
        // Prices of 0 and 5 are fine. 5 alone, or 5 and 5, leave no free way on, and 0, 5 and 5
        // have two that would both be stored as 4. No answers at all raise no fault.
        const auto bought = std::ranges::count_if(answers, [](const auto& answer) { return answer.crystalPrice > 0; });
        if (answers.size() > Most) Refuse(id, fmt::format("it has {} answers, there can be {}", answers.size(), Most));
        if (bought > 0 && bought == std::ssize(answers))
            Refuse(id, "each answer costs crystals, so whoever has none would have to buy some to go on");
        else if (bought > 1)
            Refuse(id, "two answers cost crystals, and nobody would know later which was chosen");
    }

    template <typename Message>
    void Fill(Message& message, const StoryAnswer& from) {
        // Serves messages and answers alike. Faults are noted under lastId, so one in an answer is
        // reported at the message it belongs to.
        message.emotion = static_cast<int>(from.emotion);
        message.mediaId = from.mediaId;
        message.roomScreenshot = from.roomScreenshot;
        message.crystalPrice = from.crystalPrice;
        message.timeToStartWrite = from.timeToStartWrite;
        message.timeToShow = from.timeToShow;
        // -1 passes and -2 doesn't; at the other end 99 is the last price that passes.
        if (from.crystalPrice < -1) Refuse(lastId, "a price can't be negative");
        if (from.crystalPrice > MostCrystals) Refuse(lastId, fmt::format("nobody pays {} crystals", from.crystalPrice));
        // 60 seconds are still allowed. Of the negative values only the one that timeToShow has by
        // default passes, as it means that the file gave none.
        for (const float seconds : {from.timeToStartWrite, from.timeToShow})
            if (seconds > LongestPause || (seconds < 0 && seconds != StoryAnswer().timeToShow))
                Refuse(lastId, fmt::format("nobody waits {} seconds for it", seconds));
        // A line that doesn't say what follows gets a mark, which Lead later replaces by a real
        // id.
        message.nextMessageId = from.nextMessageId.value_or(Following);
        // The target may stand further on or in a later room, so it is only written down here and
        // looked up in End. A negative value is no jump.
        if (from.nextMessageId.value_or(-1) >= 0) jumps.push_back({file, lastId, *from.nextMessageId});
        if (!IsPicture(from)) {
            message.localizedKey = message.GetLocalizationKeyHint();
            AddTo(story.texts, message.localizedKey, {from.en, from.ru, message.author});
        } else if (!from.en.empty() || !from.ru.empty()) {
            Refuse(lastId, "it is a picture, so nobody would see its text");
        }
        if (from.shortAnswer) {
            message.shortAnswer = message.GetLocalizationKeyHint();
            AddTo(story.shortAnswers, message.shortAnswer, *from.shortAnswer);
        }
    }
    static bool IsPicture(const StoryAnswer& said) { return said.mediaId >= 0 || !said.roomScreenshot.empty(); }

    // Runs the checks inside slips.In, so that what AddText throws is noted with the same place as
    // the faults found here. The first fault of a text hides its others.
    void AddTo(std::vector<game::DBLocalization>& texts, const std::string& key, const game::WrittenText& text) {
        slips.In(fmt::format("{}: message {}", file, lastId), [&] {
            if ((text.en + text.ru).find("{0}") != std::string::npos)
                throw std::runtime_error("nothing is put into the story for {0}; there is %username%");
            if (text.en.empty() && text.ru.empty()) throw std::runtime_error("it needs a text, or answers");
            AddText(texts, key, text);
        });
    }
    void Refuse(int id, const std::string& why) { slips.Add(fmt::format("{}: message {}", file, id), why); }
    void RefuseOrder(int id, const std::string& why) {  // once a file, as what follows is often late, too
        // std::exchange gives the former value and sets the flag in one go, so only the first call
        // notes anything until Tell resets it for the next file.
        if (!std::exchange(isLate, true)) Refuse(id, why);
    }

    // What goes on with the following line learns its id.
    void Lead(int id) {
        // All rows before the two counters are settled, so each row is visited once. If message 7
        // has two answers that name no next line and 8 follows, both answers get 8. A link that
        // was written out stays as it is.
        for (; ledMessages < story.messages.size(); ++ledMessages)
            if (int& next = story.messages[ledMessages].nextMessageId; next == Following) next = id;
        for (; ledAnswers < story.answers.size(); ++ledAnswers)
            if (int& next = story.answers[ledAnswers].nextMessageId; next == Following) next = id;
    }
    void End() {
        Lead(-1);
        lastId = 0;
        for (const Jump& jump : jumps)
            if (!ids.contains(jump.to))
                slips.Add(fmt::format("{}: message {}", jump.file, jump.from),
                          fmt::format("it goes on with {}, which isn't there", jump.to));
            else if (jump.to <= jump.from)
                slips.Add(fmt::format("{}: message {}", jump.file, jump.from),
                          fmt::format("it goes back to {}, and the story would never end", jump.to));
        jumps.clear();
        ids.clear();
    }

    // Must differ from -1, which is a value that a file may give and that ends the story.
    static constexpr int Following = -2;
    static constexpr int FirstOfEvent = 2200;
    static constexpr float LongestPause = 60;
    static constexpr int MostCrystals = 99;
    struct Jump {
        std::string file;
        int from, to;
    };

    Slips& slips;
    Story story;
    std::string file;
    std::set<int> ids;
    std::vector<Jump> jumps;
    int lastId = 0;
    bool isLate = false;
    std::size_t ledMessages = 0;
    std::size_t ledAnswers = 0;
};

}  // namespace

// Reading and telling share one Slips. It throws only after Finish, as the last jumps are checked
// there.
Story ReadStory(const fs::path& folder) {
    Slips slips;
    Teller teller(slips);
    for (const Room& room : ReadRooms(folder, slips)) teller.Tell(room);
    Story story = teller.Finish();
    slips.Throw();
    return story;
}

}  // namespace data_build
