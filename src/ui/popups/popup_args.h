#pragma once

#include <any>
#include <concepts>
#include <functional>
#include <map>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

namespace ui {

// What a popup is given, by name:
//     PopupArgs().Add("level", 3).Add("continue_callback", [this] { Leave(); })
// Words are kept as std::string, things to call without arguments as std::function<void()>, all else as it is.
class PopupArgs {
public:
    std::map<std::string, std::any, std::less<>> Parameters;

    PopupArgs() = default;
    explicit PopupArgs(decltype(Parameters) parameters) : Parameters(std::move(parameters)) {}

    template <typename T>
    PopupArgs& Add(std::string_view name, T&& value) {
        if (!Parameters.emplace(name, Kept(std::forward<T>(value))).second)
            throw std::logic_error("there is already an argument " + std::string(name));
        return *this;
    }

    // An argument of another type reads as T{}.
    template <typename T>
    T Get(std::string_view name, T fallback = {}) const {
        const std::any* value = Find(name);
        if (!value) return fallback;
        const T* held = std::any_cast<T>(value);
        return held ? *held : T{};
    }

    // Here an argument of another type reads as the fallback.
    template <typename T>
    T GetValueType(std::string_view name, T fallback) const {
        const T* held = std::any_cast<T>(Find(name));
        return held ? *held : fallback;
    }
    std::string GetStringSafe(std::string_view name, std::string fallback) const {
        return GetValueType(name, std::move(fallback));
    }

private:
    const std::any* Find(std::string_view name) const {
        const auto found = Parameters.find(name);
        return found == Parameters.end() ? nullptr : &found->second;
    }

    template <typename T>
    static auto Kept(T&& value) {
        if constexpr (std::convertible_to<T, std::string>)
            return std::string(std::forward<T>(value));
        else if constexpr (std::convertible_to<T, std::function<void()>>)
            return std::function<void()>(std::forward<T>(value));
        else
            return std::remove_cvref_t<T>(std::forward<T>(value));
    }
};

}  // namespace ui
