#pragma once

#include <functional>
#include <memory>
#include <utility>

namespace platform {

// Keeps a handler subscribed as long as it lives.
class Subscription {
public:
    Subscription() = default;
    explicit Subscription(std::shared_ptr<bool> isOn);
    Subscription(Subscription&& other) noexcept;
    Subscription& operator=(Subscription&& other) noexcept;
    ~Subscription();

    void End();
    explicit operator bool() const { return on != nullptr; }

private:
    std::shared_ptr<bool> on;
};

// Those who have subscribed to an event, whatever its arguments are.
class Subscribers {
public:
    struct Subscriber {
        virtual ~Subscriber() = default;
        bool isOn = true;
    };

    Subscribers();
    Subscribers(const Subscribers&) = delete;
    Subscribers& operator=(const Subscribers&) = delete;
    ~Subscribers();

    Subscription Add(std::unique_ptr<Subscriber> subscriber);
    void TellAll(const std::function<void(const Subscriber&)>& tell) const;
    bool AreThere() const;

private:
    struct List;
    std::shared_ptr<List> list;
};

// Calls its handlers in the order of subscription. Who leaves while it is raised is not called any more, who joins is
// called next time, and one failing handler does not silence the rest.
template <typename... Args>
class Event {
public:
    using Handler = std::function<void(Args...)>;

    [[nodiscard]] Subscription Subscribe(Handler handler) {
        return subscribers.Add(std::make_unique<HandledBy>(std::move(handler)));
    }
    void Raise(Args... args) const {
        const auto tell = [&](const Subscribers::Subscriber& one) {
            static_cast<const HandledBy&>(one).handler(args...);
        };
        subscribers.TellAll(std::ref(tell));
    }
    bool HasHandlers() const { return subscribers.AreThere(); }

private:
    struct HandledBy : Subscribers::Subscriber {
        explicit HandledBy(Handler what) : handler(std::move(what)) {}
        Handler handler;
    };
    Subscribers subscribers;
};

}  // namespace platform
