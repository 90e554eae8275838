#pragma once

#include <string>
#include <string_view>

#include "engine/model/level_records.h"
#include "platform/json_error.h"

namespace engine {

// The records of level_records.h as JSON documents, with short keys and mostly without the values that a new record has
// anyway. Both functions are there for the records that have a file of their own: M3LevelModel, MatchLevelsModel,
// M3WorldModel, IndexRootModel, UserConfigRootModel and M3BoosterDataModel.
template <typename Record>
Record ParseRecord(std::string_view json);  // throws platform::JsonError
template <typename Record>
std::string ToJson(const Record& record);

}  // namespace engine
