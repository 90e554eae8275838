#pragma once

#include <vector>

namespace stage {

class Camera;

// The cameras of active objects.
class Cameras {
public:
    static void Join(Camera& camera);
    static void Leave(Camera& camera);
    static std::vector<Camera*> On();  // in the order in which they draw
};

}  // namespace stage
