#include "meta/economy/season/event_script.h"

#include <algorithm>
#include <set>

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
        if (file.path().extension() != ".json") continue;
        int id = 0;
        for (const game::StoryPassage& passage : game::ReadStoryFile(file).passages)
            for (const game::StoryLine& line : passage.lines) ids.insert(id = line.id.value_or(id + 1));
    }
    return ids;
}

const platform::ContentReader reader("events", [](const auto& file) {
    const std::vector<EventObject> steps = ReadEventScript(file);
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
