#pragma once

#include <string>

#include "engine/model/level_json.h"

namespace engine {

inline const std::string UnusedTier = R"({"clr":[],"cls":[],"els":[],"hw":[],"vw":[],"p":[]})";

// A level file whose first tier is given.
inline std::string LevelText(const std::string& firstTier) {
    return R"({"id":7,"level_version":"1","ft":)" + firstTier + ",\"st\":" + UnusedTier + ",\"tt\":" + UnusedTier + "}";
}

// A 4 by 4 tier with these cells and pieces, and more members.
inline std::string TierText(const std::string& cells, const std::string& pieces, const std::string& more = "") {
    return R"({"MaxRowCount":4,"MaxColumnCount":4,"s1k":-1,"s2k":-1,"s3k":-1,"s1ik":-1,"s2ik":-1,"s3ik":-1,)" + more +
           R"("clr":[4,5],"cls":[)" + cells + R"(],"els":[)" + pieces + R"(],"hw":[],"vw":[],"p":[]})";
}

}  // namespace engine
