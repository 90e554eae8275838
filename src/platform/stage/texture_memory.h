#pragma once

#include "platform/stage/picture.h"

struct SDL_Texture;

namespace stage {

// Makes textures of red, green, blue and alpha. Those with 8 bits a colour are laid out in memory like the screen:
// without a graphics card, upright pieces of them are drawn in less than half the time.
class TextureMemory {
public:
    enum class Use {
        Shown,
        DrawnOn,
        FinelyDrawnOn,  // 16 bits a colour, so that many half-transparent things over each other add up to no error
    };
    static SDL_Texture* Make(Use use, int width, int height);                    // none when SDL can't make it
    static void Write(SDL_Texture* texture, const Picture& part, int x, int y);  // x and y from the top left
    static void Free(SDL_Texture* texture);
    static void GiveBack();  // what was freed; once a frame is drawn, before it is shown
    static void Compact();   // what the program has freed goes back to the system; takes some milliseconds
};

}  // namespace stage
