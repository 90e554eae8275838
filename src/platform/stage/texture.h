#pragma once

#include <functional>

#include "platform/stage/picture.h"

struct SDL_Texture;

namespace stage {

// A picture that can be drawn. It goes to the graphics memory when it is first needed, and again on a new screen.
class Texture {
public:
    explicit Texture(std::function<Picture()> getPicture) : load(std::move(getPicture)) {}
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;
    ~Texture();

    SDL_Texture* OnScreen();                         // none without a screen or a picture
    void Change(const Picture& part, int x, int y);  // writes a part anew, from its top left
    void Forget();                                   // frees the graphics memory until it is needed again

private:
    std::function<Picture()> load;
    SDL_Texture* loaded = nullptr;
    unsigned screenNumber = 0;
};

}  // namespace stage
