/*
 * Uses the enum's number as the index into ValidNames, so their orders must match. For a device
 * set to "ru", "uk" or "be" it picks "ru", otherwise "en".
 */
#include "game/registry/localization.h"

#include <fmt/core.h>

#include <algorithm>
#include <stdexcept>

#include "platform/device.h"

namespace game {

std::string Localization::GetLanguageName(Language language) {
    const auto number = static_cast<int>(language);
    // An int cast to Language can be 2 or -1, which throws here instead of indexing past the
    // array.
    if (number < 0 || number >= static_cast<int>(ValidNames.size()))
        throw std::out_of_range(fmt::format("Invalig language: '{}'.", number));
    return std::string(ValidNames[static_cast<std::size_t>(number)]);
}

bool Localization::IsValidLanguageName(std::string_view code) { return std::ranges::count(ValidNames, code) > 0; }

std::string Localization::OfDevice() {
    const std::string& device = platform::Device::Here().language;
    const bool readsRussian = device == "ru" || device == "uk" || device == "be";
    return GetLanguageName(readsRussian ? Language::Rus : Language::Eng);
}

}  // namespace game
