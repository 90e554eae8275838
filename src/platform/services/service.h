#pragma once

#include <stdexcept>

namespace services {

// The game's way to a service outside: Store::Here() is the one that was plugged in last.
template <typename Interface>
class Service {
public:
    Service(const Service&) = delete;
    Service& operator=(const Service&) = delete;

    static Interface& Here() {
        if (!here) throw std::logic_error("nobody has plugged in this service yet");
        return static_cast<Interface&>(*here);
    }

protected:
    Service() { here = this; }
    virtual ~Service() {
        if (here == this) here = nullptr;
    }

private:
    static inline Service* here = nullptr;
};

}  // namespace services
