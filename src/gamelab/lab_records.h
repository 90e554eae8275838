#pragma once

#include <nlohmann/json.hpp>

#include "platform/event.h"

namespace gamelab {

using Json = nlohmann::ordered_json;

// What has happened since somebody asked last, each as a list.
class LabRecords {
public:
    LabRecords();

    Json TakeSounds();
    Json TakeErrors() { return Take(errors); }
    Json TakeActions() { return Take(actions); }
    Json TakeAsked() { return Take(asked); }

private:
    static Json Take(Json& list) { return std::exchange(list, Json::array()); }

    Json errors = Json::array();
    Json actions = Json::array();
    Json asked = Json::array();
    std::size_t soundsHeard = 0;
    platform::Subscription onLine, onAction, onAsked;
};

}  // namespace gamelab
