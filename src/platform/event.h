#pragma once

#include <exception>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace platform {

// Writes what a handler, callback or routine threw to the log as an error line.
void LogException(const std::exception& error);
void LogException(const std::exception_ptr& error);

// Runs a piece of the game at its border to the frame loop: an exception ends the piece, never the program.
template <typename Piece>
void Guarded(Piece&& piece) {
    try {
        piece();
    } catch (...) {
        LogException(std::current_exception());
    }
}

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

    [[nodiscard]] Subscription Subscribe(Handler handler) {
        auto isOn = std::make_shared<bool>(true);
        handlers->push_back(std::make_shared<Entry>(Entry{std::move(handler), isOn}));
        return Subscription(isOn);
    }

    void Raise(Args... args) const {
        auto kept = handlers;  // the event itself may be destroyed by a handler
        std::erase_if(*kept, [](const auto& entry) { return !*entry->isOn; });
        for (const auto& entry : std::vector(*kept))
            if (*entry->isOn) Guarded([&] { entry->handler(args...); });
    }

    bool HasHandlers() const {
        for (const auto& entry : *handlers)
            if (*entry->isOn) return true;
        return false;
    }

private:
    struct Entry {
        Handler handler;
        std::shared_ptr<bool> isOn;
    };
    std::shared_ptr<std::vector<std::shared_ptr<Entry>>> handlers =
        std::make_shared<std::vector<std::shared_ptr<Entry>>>();
};

}  // namespace platform
