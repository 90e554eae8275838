#pragma once

struct SDL_Renderer;

namespace stage {

// The open screen as the classes that draw see it.
class Renderer {
public:
    static SDL_Renderer* Get();  // none while no screen is open
    static bool IsSlow();        // a window that is drawn without a graphics card
    static unsigned Number();    // a new one for every screen, so that textures know theirs is gone
};

}  // namespace stage
