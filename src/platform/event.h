#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "platform/guarded.h"

namespace platform {

// Keeps a handler subscribed as long as it lives.
class Subscription {
public:
    Subscription() = default;
    explicit Subscription(std::shared_ptr<bool> isOn) : on(std::move(isOn)) {}
    Subscription(Subscription&& other) noexcept = default;
    Subscription& operator=(Subscription&& other) noexcept {
        End();
        on = std::move(other.on);
        return *this;
    }
    ~Subscription() { End(); }

    void End() {
        if (on) *on = false;
        on.reset();
    }
    explicit operator bool() const { return on != nullptr; }

private:
    std::shared_ptr<bool> on;
};

// Calls its handlers in the order of subscription. Who leaves while it is raised is not called any more, who joins is
// called next time, and one failing handler does not silence the rest.
template <typename... Args>
class Event {
public:
    using Handler = std::function<void(Args...)>;

    Event() = default;
    Event(const Event&) = delete;
    Event& operator=(const Event&) = delete;

    [[nodiscard]] Subscription Subscribe(Handler handler) {
        if (list->entries.size() == list->entries.capacity()) list->Forget();
        list->entries.push_back(std::make_shared<Entry>(Entry{std::move(handler)}));
        return Subscription(std::shared_ptr<bool>(list->entries.back(), &list->entries.back()->isOn));
    }

    void Raise(Args... args) const {
        const std::shared_ptr<List> kept = list;  // the event itself may be destroyed by a handler
        ++kept->raises;
        for (std::size_t i = 0, end = kept->entries.size(); i < end; ++i)
            if (const Entry& entry = *kept->entries[i]; entry.isOn) Guarded([&] { entry.handler(args...); });
        --kept->raises;
        kept->Forget();
    }

    bool HasHandlers() const {
        return std::any_of(list->entries.begin(), list->entries.end(), [](const auto& entry) { return entry->isOn; });
    }

private:
    struct Entry {
        Handler handler;
        bool isOn = true;
    };
    struct List {
        std::vector<std::shared_ptr<Entry>> entries;
        int raises = 0;

        void Forget() {  // those who have left, unless one of them is being called
            if (raises > 0) return;
            std::vector<std::shared_ptr<Entry>> gone;  // what a handler holds may subscribe again when it goes
            for (auto& entry : entries)
                if (!entry->isOn) gone.push_back(std::move(entry));
            std::erase(entries, nullptr);
        }
    };
    std::shared_ptr<List> list = std::make_shared<List>();
};

}  // namespace platform
