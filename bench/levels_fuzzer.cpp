#include <cstddef>
#include <cstdint>
#include <exception>
#include <stdexcept>
#include <string_view>

#include "engine/model/level_json.h"
#include "engine/model/m3_level.h"

// Whatever bytes a level file holds: it is refused by an exception, or it loads, and is then saved as a file that loads
// again without repair and is saved alike.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
    using namespace engine;
    M3Level level;
    try {
        level.Config(ParseRecord<M3LevelModel>({reinterpret_cast<const char*>(bytes), size}), 0);
        level.RequirePlayable();
    } catch (const std::exception&) {
        return 0;
    }
    const std::string saved = ToJson(level.ToModel());
    M3Level again;
    again.Config(ParseRecord<M3LevelModel>(saved), 0);
    if (again.haveUnsavedChanges || ToJson(again.ToModel()) != saved) __builtin_trap();
    return 0;
}
