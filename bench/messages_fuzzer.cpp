#include <cstddef>
#include <cstdint>
#include <string_view>

#include "framework/web/api/any_response.h"
#include "framework/web/wire/message.h"

using namespace framework;

namespace {

// Whatever bytes a server sends: they are refused, or read, and are then written as a message that reads alike.
template <typename Record>
void Try(std::string_view bytes) {
    try {
        const std::optional<Record> record = ReadMessage<Record>(bytes);
        if (!record) return;
        const std::string written = WriteMessage(*record);
        if (WriteMessage(ReadMessage<Record>(written).value()) != written) __builtin_trap();
    } catch (const WireError&) {
    }
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    const std::string_view bytes(reinterpret_cast<const char*>(data), size);
    Try<api::AuthResponse>(bytes);
    Try<api::GetPrizesResponse>(bytes);
    Try<api::AddressablesResponse>(bytes);
    try {
        api::ReadAnyResponse(bytes);
    } catch (const WireError&) {
    }
    return 0;
}
