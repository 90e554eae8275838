/*
 * Reads a dialogs file into the engine's own structures. The JsonMembers specialisations tie the
 * keys in the file to the fields of the items, the links and the holder, and ReadDialogs loads the
 * text and has platform::ReadJson fill a holder. Both a file that can't be read and text that
 * doesn't fit end in an exception that names the file.
 */
#include "boardlab/dialogs_file.h"

#include <stdexcept>

#include "platform/files.h"
#include "platform/json_record.h"

namespace platform {

using namespace engine;

// These specialisations belong to the platform template, hence the namespace, and they must stand
// above the ReadJson call that relies on them.
template <>
constexpr auto JsonMembers<ScenarioItem> = std::tuple{JsonMember{"kind", &ScenarioItem::kind},
                                                      JsonMember{"duration", &ScenarioItem::duration},
                                                      JsonMember{"localizedKey", &ScenarioItem::localizedKey},
                                                      JsonMember{"sex", &ScenarioItem::sex},
                                                      JsonMember{"pos", &ScenarioItem::pos},
                                                      JsonMember{"emotion", &ScenarioItem::emotion},
                                                      JsonMember{"after_turn", &ScenarioItem::after_turn},
                                                      JsonMember{"booster_index", &ScenarioItem::booster_index}};

template <>
constexpr auto JsonMembers<DialogItemLink> =
    std::tuple{JsonMember{"level", &DialogItemLink::level}, JsonMember{"tier", &DialogItemLink::tier},
               JsonMember{"startScenario", &DialogItemLink::startScenario},
               JsonMember{"winScenario", &DialogItemLink::winScenario}};

template <>
constexpr auto JsonMembers<DialogsHolder> = std::tuple{JsonMember{"dialogs", &DialogsHolder::dialogs}};

}  // namespace platform

namespace boardlab {

engine::DialogsHolder ReadDialogs(const std::filesystem::path& file) {
    const auto text = platform::Files::Read(file);
    if (!text) throw std::runtime_error("there is no file " + file.string());
    engine::DialogsHolder dialogs;
    try {
        platform::ReadJson(*text, dialogs);
    } catch (const platform::JsonError& error) {
        // Throws the same type again with the path put in front, so a handler for JsonError still
        // catches it and also learns which file was meant.
        throw platform::JsonError(file.string() + ": " + error.what());
    }
    return dialogs;
}

}  // namespace boardlab
