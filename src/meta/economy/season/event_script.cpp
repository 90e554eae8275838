#include "meta/economy/season/event_script.h"

#include <algorithm>
#include <set>

#include "game/content/room_files.h"
#include "game/databases/story_file.h"
#include "platform/content_reader.h"
#include "platform/json_record.h"
#include "platform/log.h"

using meta::EventObject;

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

std::set<int> LinesOfTheStory() {
    std::set<int> ids{0, -1};  // for steps that wait for none
    for (const auto& file : std::filesystem::directory_iterator(platform::Files::ContentFolder() / "story")) {
        if (file.path().extension() == ".json")
            game::ReadStoryFile(file).ForEachLine([&](int id, const game::StoryLine&) { ids.insert(id); });
    }
    return ids;
}

// What an event can't do without: its night is sold, each way through the story has its picture, everything in its room
// can be chosen, and it ends.
void LookForMissing(const std::vector<EventObject>& steps, const std::string& script) {
    using Action = EventActionType;
    constexpr Action Needed[]{Action::ShowBuyHeloweenPopup,
                              Action::HeloweenBuyed,
                              Action::ShowEnd_1,
                              Action::ShowEnd_2,
                              Action::ShowEnd_3,
                              Action::ShowEnd_4,
                              Action::ShowEnd_5,
                              Action::ShowEnd_6,
                              Action::FinishEvent};
    const auto count = [&](Action action) { return std::ranges::count(steps, action, &EventObject::actionType); };
    for (const Action action : Needed)
        if (count(action) == 0) platform::LogError("no step has the actionType {}", platform::NameOf(action));
    const auto choices = count(Action::ShowIterationButtons) + count(Action::ShowIterationButtonsAndHideLightnings);
    for (const game::RoomSO& room : game::PlayableRooms())
        if (const auto things = std::ssize(room.GetAllInteractions()); room.eventJsonName == script && choices < things)
            platform::LogError(
                "{} steps have the actionType ShowIterationButtons..., but the room has {} things to choose", choices,
                things);
}

const platform::ContentReader reader("events", [](const auto& file) {
    const std::vector<EventObject> steps = ReadEventScript(file);
    LookForMissing(steps, file.stem());
    const std::set<int> lines = LinesOfTheStory();
    for (const EventObject& step : steps) {
        if (std::ranges::count(steps, step.id, &EventObject::id) > 1)
            platform::LogError("the step {} stands there twice", step.id);
        for (const int line : {step.startFromMessageId, step.dialogClosedMessageId})
            if (!lines.contains(line))
                platform::LogError("the step {} waits for the line {}, which the story doesn't have", step.id, line);
    }
});

}  // namespace

std::vector<EventObject> ReadEventScript(const platform::Files::Path& script) {
    std::vector<EventObject> steps;
    if (const auto text = platform::Files::Read(script)) platform::ReadJson(*text, steps);
    std::ranges::stable_sort(steps, {}, &EventObject::id);
    return steps;
}

}  // namespace meta
