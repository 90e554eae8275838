#pragma once

namespace meta {

// What the screens tell the seasonal event, which stands above them. While there is none, nobody listens.
class SeasonalEventPort {
public:
    static SeasonalEventPort& Current() { return current ? *current : nobody; }

    virtual void RestoreProgress() {}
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
