/*
 * Reads the scripts of events and checks them against the rooms and the story. ReadEventScript is
 * used both by EventManager and by the reader at the end, which runs the LookFor... checks on a
 * script. These checks only log what they find and change no step. For the lines that steps wait
 * for, EventTalk builds a graph of the event's story and finds out whether some choice of answers
 * leads around them.
 */
#include "meta/economy/season/event_script.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>
#include <map>
#include <set>

#include "game/content/room_files.h"
#include "game/databases/story_file.h"
#include "platform/content_reader.h"
#include "platform/json_record.h"
#include "platform/log.h"

using meta::EventObject;

// The names are the keys in the JSON file, so renaming one here means changing the scripts too.
template <>
constexpr auto platform::JsonMembers<EventObject> =
    std::tuple{JsonMember{"id", &EventObject::id},
               JsonMember{"startFromMessageId", &EventObject::startFromMessageId},
               JsonMember{"iterationNumber", &EventObject::iterationNumber},
               JsonMember{"dialogClosedMessageId", &EventObject::dialogClosedMessageId},
               JsonMember{"actionType", &EventObject::actionType},
               JsonMember{"needToRestore", &EventObject::needToRestore}};

namespace meta {
namespace {

// The lines of the event's story, and where each may go on. None leads back.
class EventTalk {
public:
    EventTalk() {
        for (const auto& file : std::filesystem::directory_iterator(platform::Files::ContentFolder() / "story")) {
            if (file.path().extension() != ".json") continue;
            const game::StoryFile story = game::ReadStoryFile(file);
            if (story.IsEvent()) story.ForEachLine([this](int id, const game::StoryLine& line) { Add(id, line); });
        }
        // The last line has nothing after it, so where it would go on to the following line it
        // leads to End.
        LeadLastTo(End);
    }

    bool Has(int id) const { return next.contains(id); }

    // Whoever talks hears one of these, whatever they answer.
    bool AlwaysPasses(const std::set<int>& lines) const {
        // Walks from the lowest line but doesn't go on from the given ones; if End is still
        // reached, there is a way around them. With 1 leading to 2 and 3, both of these to 4, and
        // 4 to End, {2} fails because of the way over 3, while {4} holds. One pass in ascending
        // order is enough, as no line leads back.
        if (next.empty()) return true;
        std::set<int> reached{next.begin()->first};
        for (const auto& [id, following] : next)
            if (reached.contains(id) && !lines.contains(id)) reached.insert(following.begin(), following.end());
        return !reached.contains(End);
    }

    std::string HeardByAllFrom(int id) const {
        // A hint for whoever writes the script: the nearest line from here on that no answer
        // leaves out, or nothing if there is none.
        for (auto line = next.lower_bound(id); line != next.end(); ++line)
            if (AlwaysPasses({line->first})) return fmt::format("; everybody hears {}", line->first);
        return "";
    }

private:
    // Following is a link to the line that is added next, whose id isn't known yet; LeadLastTo
    // puts the id in its place. Both values are negative to stay apart from the ids of lines.
    static constexpr int End = -1, Following = -2;

    void Add(int id, const game::StoryLine& line) {
        LeadLastTo(id);
        for (const game::StoryAnswer& answer : line.answers) next[id].insert(answer.nextMessageId.value_or(Following));
        if (line.answers.empty()) next[id].insert(line.nextMessageId.value_or(Following));
    }
    void LeadLastTo(int id) {
        if (!next.empty() && next.rbegin()->second.erase(Following) > 0) next.rbegin()->second.insert(id);
    }

    std::map<int, std::set<int>> next;
};

// What an event can't do without: its night is sold, everything in its room can be chosen, and it ends.
void LookForMissing(const std::vector<EventObject>& steps, const std::string& script) {
    using Action = EventActionType;
    constexpr Action Needed[]{Action::ShowBuyHeloweenPopup, Action::HeloweenBuyed, Action::FinishEvent};
    const auto count = [&](Action action) { return std::ranges::count(steps, action, &EventObject::actionType); };
    for (const Action action : Needed)
        if (count(action) == 0) platform::LogError("no step has the actionType {}", platform::NameOf(action));
    // Each thing in the room needs a step that brings up the buttons, and both actions do that.
    // With 4 such steps and 5 things the check reports the script.
    const auto choices = count(Action::ShowIterationButtons) + count(Action::ShowIterationButtonsAndHideLightnings);
    for (const game::RoomSO& room : game::PlayableRooms())
        if (const auto things = std::ssize(room.GetAllInteractions()); room.eventJsonName == script && choices < things)
            platform::LogError(
                "{} steps have the actionType ShowIterationButtons..., but the room has {} things to choose", choices,
                things);
}

bool IsEnding(const EventObject& step) {
    using Action = EventActionType;
    constexpr Action Endings[]{Action::ShowEnd_1, Action::ShowEnd_2, Action::ShowEnd_3,
                               Action::ShowEnd_4, Action::ShowEnd_5, Action::ShowEnd_6};
    return std::ranges::count(Endings, step.actionType) > 0;
}

// Everybody has to hear the lines for which steps wait. Of the endings, everybody sees at least one.
void LookForLines(const std::vector<EventObject>& steps) {
    const EventTalk talk;
    std::set<int> endings;
    for (const EventObject& step : steps) {
        // A number of 0 or less means that the step doesn't wait for a line. An ending may be
        // missed by some answers, so it isn't checked alone; its line goes into a set that has to
        // catch everybody as a whole.
        for (const int line : {step.startFromMessageId, step.dialogClosedMessageId})
            if (line > 0 && !talk.Has(line))
                platform::LogError("the step {} waits for the line {}, which the event's story doesn't have", step.id,
                                   line);
            else if (line > 0 && !IsEnding(step) && !talk.AlwaysPasses({line}))
                platform::LogError("the step {} waits for the line {}, which some answers leave out{}", step.id, line,
                                   talk.HeardByAllFrom(line));
        if (IsEnding(step)) endings.insert(step.startFromMessageId);
    }
    if (!talk.AlwaysPasses(endings))
        platform::LogError("some answers lead past all lines for which the steps ShowEnd_... wait");
}

// Of the steps that wait for the same moment only the first would be done.
void LookForShared(const std::vector<EventObject>& steps, int EventObject::*moment, int least, std::string_view name) {
    std::map<int, int> waiting;
    // The map keeps the first step for each value. If the steps 3 and 8 both have the
    // iterationNumber 2, step 8 is reported and 3 is named as the one before it. Values below
    // least mean that nothing is awaited, and may be shared.
    for (const EventObject& step : steps)
        if (const auto [first, isFirst] = waiting.try_emplace(step.*moment, step.id); step.*moment >= least && !isFirst)
            platform::LogError("the step {} has the {} {} of the step {}, and would never come", step.id, name,
                               step.*moment, first->second);
}

const platform::ContentReader reader("events", [](const auto& file) {
    const std::vector<EventObject> steps = ReadEventScript(file);
    LookForMissing(steps, file.stem());
    LookForLines(steps);
    // Ids may not repeat at all, lines count from 1, and iterationNumber counts from 0 because a
    // step can wait for zero choices.
    LookForShared(steps, &EventObject::id, std::numeric_limits<int>::min(), "id");
    LookForShared(steps, &EventObject::startFromMessageId, 1, "startFromMessageId");
    LookForShared(steps, &EventObject::dialogClosedMessageId, 1, "dialogClosedMessageId");
    LookForShared(steps, &EventObject::iterationNumber, 0, "iterationNumber");
});

}  // namespace

std::string EventObject::Fault() const {
    // An empty result means that the step can come. HeloweenBuyed needs no moment, as the purchase
    // looks it up by its action.
    const bool isAwaited = startFromMessageId > 0 || iterationNumber >= 0 || dialogClosedMessageId > 0;
    return isAwaited || actionType == EventActionType::HeloweenBuyed
               ? ""
               : "it has no startFromMessageId, so it would never come";
}

std::vector<EventObject> ReadEventScript(const platform::Files::Path& script) {
    std::vector<EventObject> steps;
    // Where there is no text to read, the script is simply empty.
    if (const auto text = platform::Files::Read(script)) platform::ReadJson(*text, steps);
    // EventManager relies on this order: RunFirst takes the lowest id among equal moments, and
    // ShowRoomAsLeft searches from the highest. Steps with the same id stay in the order of the
    // file.
    std::ranges::stable_sort(steps, {}, &EventObject::id);
    return steps;
}

}  // namespace meta
