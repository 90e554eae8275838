#pragma once

#include <filesystem>

#include "engine/ports/dialogs.h"

namespace boardlab {

// What the characters say in some levels, as somebody has written it down:
//     {"dialogs": [{"level": 0, "tier": 0, "startScenario": [
//         {"kind": "delay", "duration": 1.5},
//         {"kind": "dialog", "localizedKey": "loading_hint_1", "sex": "male", "pos": "top", "emotion": "nice"}]}]}
engine::DialogsHolder ReadDialogs(const std::filesystem::path& file);

}  // namespace boardlab
