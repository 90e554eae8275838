/*
 * Keeps one event for each declared signal class, found by the class's type. DeclareSignal creates
 * the event, and Subscribe and Fire both look it up through EventOf, which throws std::logic_error
 * if the declaration hasn't come first.
 */
#pragma once

#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <typeindex>
#include <utility>
#include <vector>

#include "platform/class_name.h"
#include "platform/event.h"

namespace framework {

// Carries signals between parts that don't know each other. A signal is a class of its own, which is declared first.
class SignalBus {
public:
    template <typename Signal>
    void DeclareSignal() {
        // A second declaration keeps the event that is there, and its subscribers with it.
        if (auto& known = signals[typeid(Signal)]; !known) known = std::make_shared<platform::Event<const Signal&>>();
    }

    template <typename Signal>
    [[nodiscard]] platform::Subscription Subscribe(std::function<void(const Signal&)> handler) {
        return EventOf<Signal>().Subscribe(std::move(handler));
    }

    template <typename Signal>
    void Fire(const Signal& signal = {}) {
        EventOf<Signal>().Raise(signal);
    }

private:
    template <typename Signal>
    platform::Event<const Signal&>& EventOf() {
        const auto known = signals.find(typeid(Signal));
        if (known == signals.end())
            throw std::logic_error("nobody has declared the signal " + platform::ClassName(typeid(Signal)));
        // The cast fits because DeclareSignal stores exactly this event type under this key.
        return *static_cast<platform::Event<const Signal&>*>(known->second.get());
    }

    // A shared_ptr<void> still destroys the event as the type it was made with.
    std::map<std::type_index, std::shared_ptr<void>> signals;
};

}  // namespace framework
