/*
 * Small helpers without state: constants of the platform, seconds of a time point, a map lookup
 * with a fallback, and labels that follow an event. For the labels, the plain form adds a
 * formatter and passes on to the one with a selector, which does the subscribing.
 */
#pragma once

#include <fmt/format.h>

#include <chrono>
#include <cstdint>
#include <functional>
#include <type_traits>
#include <utility>

#include "platform/event.h"
#include "platform/ordered_map.h"
#include "platform/ref.h"
#include "platform/stage/text_view.h"

namespace framework {

struct Platform {
    static constexpr bool IsAndroid = true;
    static constexpr bool IsIOS = false;
    static constexpr bool IsEditor = false;
};

struct DateTimeExtensions {
    template <typename Date>
    static std::int64_t TotalSeconds(Date date) {  // since 1970 on the same clock
        // The cast cuts towards zero: 1.9 seconds give 1, and half a second before 1970 gives 0.
        return std::chrono::duration_cast<std::chrono::seconds>(date.time_since_epoch()).count();
    }
};

struct DictionaryExtensions {
    template <typename Key, typename Value>
    static Value GetOrDefault(const platform::OrderedMap<Key, Value>& map, const Key& key, Value otherwise) {
        return map.Get(key, std::move(otherwise));
    }
};

// A label that shows each new value of a stream.
struct ObservableTextExtensions {
    template <typename T>
    [[nodiscard]] static platform::Subscription SubscribeToText(platform::Event<T>& stream, stage::TextView& label) {
        using Value = std::remove_cvref_t<T>;
        return SubscribeToText(stream, label, [](const Value& value) { return fmt::format("{}", value); });
    }
    // The selector is copied into the subscription, so whatever it refers to must live as long as
    // that does. It is called as const and returns the text for the label.
    template <typename T, typename Selector>
    [[nodiscard]] static platform::Subscription SubscribeToText(platform::Event<T>& stream, stage::TextView& label,
                                                                Selector selector) {
        return stream.Subscribe([shown = platform::Ref<stage::TextView>(label), selector](const auto& value) {
            // The label may be gone when a value arrives, so it is checked each time.
            if (shown) shown->SetText(selector(value));
        });
    }
};

}  // namespace framework
