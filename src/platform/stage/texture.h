#pragma once

#include <array>
#include <functional>
#include <memory>

#include "platform/stage/picture_reader.h"

struct SDL_Texture;

namespace stage {

// A picture that can be drawn. It goes to the graphics memory when it is needed, also on a new screen, and leaves it
// when it was not drawn for some seconds. Where it is shown much smaller, copies of half and a quarter of its size keep
// it smooth.
class Texture {
public:
    enum class Copies { Smaller, None };
    using Reader = std::unique_ptr<PictureReader>;  // none when there is no picture
    explicit Texture(std::function<Reader()> openPicture, Copies itsCopies = Copies::Smaller);
    explicit Texture(std::function<Picture()> getPicture, Copies itsCopies = Copies::Smaller);
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;
    ~Texture();

    SDL_Texture* OnScreen(double scale = 1);  // how large its pixels are shown; none without a screen or a picture
    int Width() const { return width; }       // in pixels, once it was on the screen
    void Change(const Picture& part, int x, int y);  // writes a part anew, from its top left; only without copies

    static void TidyAll();    // between frames: frees those that nobody has drawn lately
    static void ForgetAll();  // what they were made of has changed

private:
    struct Size {
        SDL_Texture* texture = nullptr;
        unsigned screenNumber = 0;
        double lastDrawn = 0;  // in real time

        void Free();
    };
    SDL_Texture* Load(PictureReader& reader, std::size_t halvings) const;

    std::function<Reader()> open;
    Copies copies;
    std::array<Size, 3> sizes;  // each half as large as the one before
    int width = 0;
};

}  // namespace stage
