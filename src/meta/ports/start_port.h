#pragma once

#include <functional>

namespace meta {

// What the windows ask of the start of the game, which stands above them. There is none before the boot scene.
class StartPort {
public:
    static StartPort* Current() { return current; }

    virtual bool NeedToUpdateGame() const = 0;  // this version is too old to play on
    virtual void SetApplicationLoaded() = 0;
    virtual void LogIn(std::function<void()> onLoggedIn, std::function<void()> onFailed) = 0;  // at the backend

    StartPort(const StartPort&) = delete;
    StartPort& operator=(const StartPort&) = delete;

protected:
    StartPort() { current = this; }
    virtual ~StartPort() {
        if (current == this) current = nullptr;
    }

private:
    static inline StartPort* current = nullptr;
};

}  // namespace meta
