#pragma once

#include <array>
#include <functional>
#include <limits>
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

    // The copy that suits a picture which takes so many pixels of the screen as a whole. None without a screen or a
    // picture, or when it is left for a later frame.
    SDL_Texture* OnScreen(double shownArea = std::numeric_limits<double>::infinity());
    Picture Read(float left, float top, float right, float bottom) const;  // a part of what it is made of
    void Change(const Picture& part, int x, int y);  // writes a part anew, from its top left; only without copies

    // Behind what covers the whole screen nobody misses a picture. Until the next frame has been drawn, only so many
    // are read as fit into it, and the others are left out.
    static void LetComeLater();
    static bool AreAllThere();  // whether a frame since LetComeLater has left none out; true while no frames are drawn
    static void FrameDrawn();

    static void TidyAll();  // between frames: frees those that nobody has drawn lately
    static void SceneChanged();
    static void ForgetAll();  // what they were made of has changed

private:
    struct Size {
        SDL_Texture* texture = nullptr;
        unsigned screenNumber = 0;
        double lastDrawn = 0;  // in real time

        void Free();
    };
    bool MayWait() const;  // for a later frame
    SDL_Texture* Load(PictureReader& reader, std::size_t halvings) const;

    std::function<Reader()> open;
    Copies copies;
    std::array<Size, 3> sizes;  // each half as large as the one before
    double area = 0;            // in its own pixels; 0 before it was read
    unsigned missingFrom = 0;   // the screen on which it could not be read
};

}  // namespace stage
