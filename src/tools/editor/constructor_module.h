#pragma once

#include "platform/affine.h"
#include "platform/component.h"

namespace tools {

// Something in the editor's scene that has to know when a level is tried.
class ConstructorModuleBehaviour : public platform::Component {
public:
    virtual void OnSwitchingToMatchScreen() {}
    virtual void OnSwitchingToConstructorScreen() {}
};

struct ConstructorConfig {
    bool CustomMatchScreenAspect = false;
    platform::Vector2 MatchScreenAspect{9, 16};  // width and height
};

// Logs an error when a level is tried and the settings ask for a screen without width or height.
class AspectConfigurator : public ConstructorModuleBehaviour {
public:
    void OnSwitchingToMatchScreen() override;
};

}  // namespace tools
