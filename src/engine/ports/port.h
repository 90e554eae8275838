#pragma once

#include <string_view>

namespace engine {

// What the engine asks of its host. Nearly every operation of a port may be left as it is: then it does nothing, and
// answers what changes least. Those that ask for an action tell OnCalled their name, so that a host can keep a record.
// Ports inherit this virtually: one class may serve several.
class Port {
public:
    virtual ~Port() = default;

protected:
    virtual void OnCalled(std::string_view operation) const { static_cast<void>(operation); }
};

}  // namespace engine
