/*
 * Keeps pictures in the graphics memory while they are in use. OnScreen picks the size that suits
 * and, when it isn't there yet, opens the source and has Load halve and upload it strip by strip;
 * TidyAll frees what was not drawn lately. Each size carries the number of its screen, so on a new
 * one it counts as not loaded. For a covered frame, LetComeLater goes before the drawing and
 * FrameDrawn after it.
 */
#include "platform/stage/texture.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <utility>

#include "platform/clock.h"
#include "platform/stage/renderer.h"
#include "platform/stage/screen.h"
#include "platform/stage/texture_memory.h"

namespace stage {
namespace {

constexpr double Kept = 10;           // seconds without being drawn
constexpr double Moment = 0.5;        // seconds in which a new scene shows what it needs
// A second more than Kept, so that what was last drawn in a scene's first second has been freed
// when TidyAll compacts.
constexpr double Settling = 11;       // seconds until what only a scene's beginning needed has been freed
constexpr double Smallest = 0.55;     // of a copy's size; what is shown smaller takes the next copy
constexpr double MostReading = 0.01;  // seconds of a frame, behind what covers the screen

constexpr double Never = std::numeric_limits<double>::infinity();
double sceneBegan = Never;    // in real time; back to Never when its moment is over
double sceneSettles = Never;  // in real time; back to Never once it has settled

bool mayComeLater = false;
bool areAllThere = true;
bool isOneLeftOut = false;    // of this frame
double secondsOfReading = 0;  // since LetComeLater was called

// Counts how long a picture is read.
struct Reading {
    using Time = std::chrono::steady_clock;
    Time::time_point start = Time::now();

    Reading() = default;
    Reading(const Reading&) = delete;
    ~Reading() { secondsOfReading += std::chrono::duration<double>(Time::now() - start).count(); }
};

// Outlives the textures, some of which are only destroyed when the program ends.
std::vector<Texture*>& All() {
    static auto* all = new std::vector<Texture*>;
    return *all;
}

Picture Halved(const Picture& picture) {
    // An odd size is rounded up, and its last row or column counts twice: 5 columns give 3, the
    // third made of the fifth alone.
    Picture half{(picture.width + 1) / 2, (picture.height + 1) / 2, {}};
    half.pixels.resize(static_cast<std::size_t>(half.width) * half.height * 4);
    auto row = [&](int y) { return &picture.pixels[static_cast<std::size_t>(y) * picture.width * 4]; };
    std::uint8_t* next = half.pixels.data();
    for (int y = 0; y < half.height; ++y) {
        const std::uint8_t *upper = row(2 * y), *lower = row(std::min(2 * y + 1, picture.height - 1));
        for (int x = 0; x < half.width; ++x) {
            int left = 2 * x * 4, right = std::min(2 * x + 1, picture.width - 1) * 4;
            for (int c = 0; c < 4; ++c)
                *next++ = static_cast<std::uint8_t>(
                    (upper[left + c] + upper[right + c] + lower[left + c] + lower[right + c] + 2) / 4);
        }
    }
    return half;
}

class WholePicture : public PictureReader {
public:
    explicit WholePicture(Picture itsPicture)
        : PictureReader(itsPicture.width, itsPicture.height), picture(std::move(itsPicture)) {}
    const Picture& Next() override { return picture; }

private:
    Picture picture;
};

}  // namespace

Texture::Texture(std::function<Reader()> openPicture, Copies itsCopies)
    : open(std::move(openPicture)), copies(itsCopies) {
    All().push_back(this);
}

Texture::Texture(std::function<Picture()> getPicture, Copies itsCopies)
    : Texture([get = std::move(getPicture)]() -> Reader { return std::make_unique<WholePicture>(get()); }, itsCopies) {}

Texture::~Texture() {
    std::erase(All(), this);
    for (Size& size : sizes) size.Free();
}

void Texture::Size::Free() {
    // A texture of another screen is only forgotten. The number goes back to 0, so the next
    // OnScreen loads this size again.
    if (texture && screenNumber == Renderer::Number()) TextureMemory::Free(texture);
    *this = {};
}

void Texture::LetComeLater() {
    if (!Screen::HasWindow()) return;  // no frame is drawn then
    mayComeLater = true;
    areAllThere = false;
    secondsOfReading = 0;
}

bool Texture::AreAllThere() { return areAllThere || !Screen::HasWindow() || Screen::IsAway(); }

void Texture::FrameDrawn() {
    areAllThere = !std::exchange(isOneLeftOut, false);
    mayComeLater = false;
}

// Letters never wait: they are drawn one by one, and also stand on what covers the screen.
bool Texture::MayWait() const {
    // The time is tested before a picture is read, so the first after LetComeLater is read however
    // long it takes. At 6 ms each, two are read, which makes 12 ms, and the third waits.
    const bool waits = mayComeLater && copies == Copies::Smaller && secondsOfReading > MostReading;
    isOneLeftOut = isOneLeftOut || waits;
    return waits;
}

void Texture::TidyAll() {
    const double now = platform::Clock::RealNow();
    double kept = Kept;
    const bool isSceneThere = now - sceneBegan > Moment;
    // The limit now reaches back just to the start of the scene, so what only the old one drew
    // goes. With a start at 100 and now at 100.6, kept is 0.6, and a picture last drawn at 99.9 is
    // freed.
    if (isSceneThere) kept = now - std::exchange(sceneBegan, Never);
    for (Texture* texture : All())
        for (Size& size : texture->sizes) {
            size.lastDrawn = std::min(size.lastDrawn, now);  // the clock may have begun anew
            if (now - size.lastDrawn > kept) size.Free();    // also what couldn't be made, to try again
        }
    const bool isSceneSettled = now > sceneSettles;
    if (isSceneSettled) sceneSettles = Never;
    if (isSceneThere || isSceneSettled) TextureMemory::Compact();
}

void Texture::SceneChanged() {
    sceneBegan = platform::Clock::RealNow();
    sceneSettles = sceneBegan + Settling;
}

void Texture::ForgetAll() {
    for (Texture* texture : All()) {
        for (Size& size : texture->sizes) size.Free();
        texture->area = 0;
    }
}

SDL_Texture* Texture::OnScreen(double shownArea) {
    if (!Renderer::Get() || missingFrom == Renderer::Number()) return nullptr;
    Reader reader;
    if (area == 0) {
        if (MayWait()) return nullptr;
        const Reading reading;
        reader = open();
        if (reader) area = static_cast<double>(reader->Width()) * reader->Height();
        if (area == 0) {
            missingFrom = Renderer::Number();
            return nullptr;
        }
    }
    std::size_t wanted = 0;
    // Each step halves the copy and so doubles the scale it is shown at, until that is at least
    // Smallest or the last copy is reached. A picture of 1000 by 1000 shown at 400 by 400 begins
    // at 0.4, takes one step to 0.8 and uses the half.
    if (copies == Copies::Smaller)
        for (double scale = std::sqrt(shownArea / area); scale < Smallest && wanted + 1 < sizes.size(); scale *= 2)
            ++wanted;
    Size& size = sizes[wanted];
    const bool isKnown = size.screenNumber == Renderer::Number();
    // A size that could not be made keeps the time of the attempt, so TidyAll clears it after a
    // while even if it is asked for in each frame, and it is tried again.
    if (size.texture || !isKnown) size.lastDrawn = platform::Clock::RealNow();
    if (isKnown) return size.texture;
    if (!reader && MayWait()) return nullptr;
    const Reading reading;
    // Set before loading, so that a failure is remembered too and not repeated at each drawing.
    size.screenNumber = Renderer::Number();
    if (!reader) reader = open();
    return size.texture = reader ? Load(*reader, wanted) : nullptr;
}

SDL_Texture* Texture::Load(PictureReader& reader, std::size_t halvings) const {
    SDL_RendererInfo renderer{};
    SDL_GetRendererInfo(Renderer::Get(), &renderer);
    // The loop adds halvings until the longer side fits: 10000 pixels against 4096 need two, as
    // twice 4096 is too little and four times is enough.
    const int largest = renderer.max_texture_width;  // 4096 on a Raspberry Pi; 0 where any size will do
    while (largest > 0 && std::max(reader.Width(), reader.Height()) > largest << halvings) ++halvings;
    int smallWidth = reader.Width(), smallHeight = reader.Height();
    for (std::size_t i = 0; i < halvings; ++i) smallWidth = (smallWidth + 1) / 2, smallHeight = (smallHeight + 1) / 2;
    SDL_Texture* texture = TextureMemory::Make(TextureMemory::Use::Shown, smallWidth, smallHeight);
    if (!texture) return nullptr;
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    bool isOpaque = true;
    for (int top = 0; top < smallHeight;) {
        const Picture* next = &reader.Next();
        if (next->IsEmpty()) {
            SDL_DestroyTexture(texture);
            return nullptr;
        }
        Picture smaller;
        // Halved returns a new picture before smaller is overwritten, so next may point to smaller
        // itself from the second round on.
        for (std::size_t i = 0; i < halvings; ++i) smaller = Halved(*next), next = &smaller;
        const Picture& strip = *next;
        for (std::size_t i = 3; isOpaque && i < strip.pixels.size(); i += 4) isOpaque = strip.pixels[i] == 255;
        TextureMemory::Write(texture, strip, 0, top);
        top += strip.height;
    }
    if (isOpaque) SDL_SetTextureUserData(texture, texture);  // it hides what lies below, see Batches
    return texture;
}

Picture Texture::Read(float left, float top, float right, float bottom) const {
    Reader reader = open();
    if (!reader) return {};
    auto pixel = [](float part, int size) { return static_cast<int>(std::lround(part * static_cast<float>(size))); };
    // The edges are rounded, not the size, so that neighbouring parts meet without a gap: 0 to 0.5
    // and 0.5 to 1 of 5 pixels give 3 and 2.
    int fromX = pixel(left, reader->Width()), fromY = pixel(top, reader->Height());
    Picture part{pixel(right, reader->Width()) - fromX, pixel(bottom, reader->Height()) - fromY, {}};
    for (int y = 0; y < fromY + part.height;) {
        const Picture& strip = reader->Next();
        if (strip.IsEmpty()) return {};
        // Takes the rows of this strip that belong to the part. For rows 100 to 149 and strips of
        // 64, the second strip gives its rows 36 to 63 and the third 0 to 21.
        for (int row = std::max(0, fromY - y); row < std::min(strip.height, fromY + part.height - y); ++row) {
            auto from = strip.pixels.begin() + (static_cast<std::ptrdiff_t>(row) * strip.width + fromX) * 4;
            part.pixels.insert(part.pixels.end(), from, from + part.width * 4);
        }
        y += strip.height;
    }
    return part;
}

void Texture::Change(const Picture& part, int x, int y) {
    // Without an area OnScreen gives the first size, not a smaller copy. A later load reads the
    // source again, so the source must hold the change too.
    if (SDL_Texture* texture = OnScreen()) TextureMemory::Write(texture, part, x, y);
}

}  // namespace stage
