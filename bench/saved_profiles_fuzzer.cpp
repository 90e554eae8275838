#include <cstddef>
#include <cstdint>
#include <string_view>

#include "framework/profile/records/profile_v1.h"
#include "framework/profile/saved/saved_text.h"

// Whatever a saved profile holds: it is refused, or read, and is then saved as a text that reads alike.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    using namespace framework;
    const std::string_view text(reinterpret_cast<const char*>(data), size);
    try {
        ReadSavedVersion(text);
        const std::optional<ProfileV1> profile = ReadSaved<ProfileV1>(text);
        if (!profile) return 0;
        const std::string saved = WriteSaved(*profile);
        if (WriteSaved(ReadSaved<ProfileV1>(saved).value()) != saved) __builtin_trap();
    } catch (const SavedError&) {
    }
    return 0;
}
