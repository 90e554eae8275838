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

// Says when a level would be tried on a screen that can't be.
class AspectConfigurator : public ConstructorModuleBehaviour {
public:
    void OnSwitchingToMatchScreen() override;
};

}  // namespace tools
