#pragma once

#include <string>

namespace meta {

// What the screens tell the seasonal event, which stands above them. While there is none, nobody listens.
class SeasonalEventPort {
public:
    static SeasonalEventPort& Current() { return current ? *current : nobody; }

    virtual bool IsHeloweenAvailable() const { return false; }
    virtual void ConfigEvent(const std::string& /*eventJsonName*/) {}  // of the room that was built
    virtual void RestoreProgress() {}
    virtual void OnIterationMaked() {}
    virtual void OnMessageReceived(int /*messageId*/) {}

    SeasonalEventPort(const SeasonalEventPort&) = delete;
    SeasonalEventPort& operator=(const SeasonalEventPort&) = delete;

protected:
    SeasonalEventPort() = default;
    virtual ~SeasonalEventPort() {
        if (current == this) current = nullptr;
    }
    void Connect() { current = this; }

private:
    static SeasonalEventPort nobody;
    static inline SeasonalEventPort* current = nullptr;
};

inline SeasonalEventPort SeasonalEventPort::nobody;

}  // namespace meta
