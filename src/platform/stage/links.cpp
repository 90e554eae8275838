/*
 * Hands an address to the system after checking how it begins, and escapes words that are to go
 * into one. Open raises Opened only when the address was allowed and, if there is a window, SDL
 * reported no failure.
 */
#include "platform/stage/links.h"

#include <SDL.h>
#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <cctype>
#include <string_view>

#include "platform/log.h"
#include "platform/stage/screen.h"

namespace stage {
namespace {

constexpr std::array<std::string_view, 4> Allowed{"https:", "http:", "mailto:", "market:"};

bool StartsWith(std::string_view address, std::string_view start) {
    // Something must follow the start, so a bare "http:" is refused. Only the address is put in
    // lower case, so the entries of Allowed must be written that way.
    return address.size() > start.size() && std::ranges::equal(address.substr(0, start.size()), start, {}, [](char c) {
               return static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
           });
}

}  // namespace

bool Links::Open(const std::string& address) {
    if (std::ranges::none_of(Allowed, [&](std::string_view start) { return StartsWith(address, start); })) {
        platform::LogWarning("Not a link that may be opened: {}", address);
        return false;
    }
    if (Screen::HasWindow() && SDL_OpenURL(address.c_str()) != 0) {
        platform::LogWarning("The link can't be opened: {}", SDL_GetError());
        return false;
    }
    Opened().Raise(address);
    return true;
}

std::string Links::AsText(std::string_view words) {
    std::string written;
    for (const char letter : words) {
        // Works byte by byte: a space becomes %20, and a letter of two UTF-8 bytes becomes two
        // escapes.
        const auto code = static_cast<unsigned char>(letter);
        if (std::isalnum(code) || std::string_view("-._~").find(letter) != std::string_view::npos)
            written += letter;
        else
            written += fmt::format("%{:02X}", code);
    }
    return written;
}

platform::Event<const std::string&>& Links::Opened() {
    static platform::Event<const std::string&> opened;
    return opened;
}

}  // namespace stage
