#pragma once

struct SDL_Texture;

namespace stage {

// Textures to draw on, kept from one use to the next.
class Layers {
public:
    static constexpr int First = 1;  // depth, below which is the screen

    // At least this large, one for each depth; none when the memory does not suffice.
    static SDL_Texture* Get(int depth, int width, int height);
    static void Tidy();  // between frames: may free those that nobody has used lately
};

}  // namespace stage
