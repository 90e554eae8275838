#pragma once

#include "platform/stage/picture.h"

struct SDL_Texture;

namespace stage {

// Makes textures of red, green, blue and alpha whose memory is laid out like the screen's. Drawn without a graphics
// card, upright pieces take less than half the time from such a one.
class TextureMemory {
public:
    enum class Use {
        Shown,
        DrawnOn,
        FinelyDrawnOn,  // 16 bits a colour, so that many clear things over each other add up to no error
    };
    static SDL_Texture* Make(Use use, int width, int height);  // none when the memory does not suffice
    static void Write(SDL_Texture* texture, const Picture& part, int x, int y);  // a part of what is shown
    static void Free(SDL_Texture* texture);
    static void GiveBack();  // what was freed, behind a frame that is being drawn
    static void Compact();   // what the program has freed goes back to the system; takes some milliseconds
};

}  // namespace stage
