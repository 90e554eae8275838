#include "meta/economy/season/event_script.h"

#include <algorithm>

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

const platform::ContentReader reader("events", [](const auto& file) {
    const std::vector<EventObject> steps = ReadEventScript(file);
    for (const EventObject& step : steps)
        if (std::ranges::count(steps, step.id, &EventObject::id) > 1)
            platform::LogError("the step {} stands there twice", step.id);
});

}  // namespace

std::vector<EventObject> ReadEventScript(const platform::Files::Path& script) {
    std::vector<EventObject> steps;
    if (const auto text = platform::Files::Read(script)) platform::ReadJson(*text, steps);
    std::ranges::stable_sort(steps, {}, &EventObject::id);
    return steps;
}

}  // namespace meta
