#pragma once

namespace meta {

// A port that nobody needs to stand behind: as long as nobody above connects, it answers with its defaults.
template <typename Port>
class OpenPort {
public:
    static Port& Current() {
        static Port nobody;
        return current ? static_cast<Port&>(*current) : nobody;
    }

    OpenPort(const OpenPort&) = delete;
    OpenPort& operator=(const OpenPort&) = delete;

protected:
    OpenPort() = default;
    virtual ~OpenPort() {
        if (current == this) current = nullptr;
    }
    void Connect() { current = this; }

private:
    static inline OpenPort* current = nullptr;
};

}  // namespace meta
