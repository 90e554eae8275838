/*
 * Loads pictures as rows of RGBA bytes without gaps, colours multiplied by alpha, and saves them
 * as PNG. Load answers a failure with a warning and an empty picture, whereas Save throws. Save
 * divides the colours by alpha again if alpha is kept.
 */
#include "platform/stage/picture.h"

#include <SDL_image.h>

#include <algorithm>
#include <fstream>
#include <memory>
#include <stdexcept>
#include <string>

#include "platform/log.h"

namespace stage {
namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// Adding 127 rounds to the nearest: 201 at alpha 128 gives 101, where plain division would give
// 100.
void MultiplyByAlpha(std::vector<std::uint8_t>& pixels) {
    for (std::size_t i = 0; i < pixels.size(); i += 4)
        for (std::size_t c = i; c < i + 3; ++c)
            pixels[c] = static_cast<std::uint8_t>((pixels[c] * pixels[i + 3] + 127) / 255);
}

// Packed in memory first: written to the file directly, a picture would count as saved even when the disk was too full
// for its end.
std::string ToPng(SDL_Surface& surface) {
    constexpr std::size_t Headers = 1 << 16;  // more than PNG needs around pixels that can't be packed
    const auto size = static_cast<std::size_t>(surface.pitch * surface.h);
    // The memory can't grow while it is written to, so it has to hold the largest possible result
    // from the start.
    std::string bytes(size + size / 100 + Headers, '\0');
    const std::unique_ptr<SDL_RWops, decltype(&SDL_RWclose)> memory(
        SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size())), SDL_RWclose);
    // The 0 leaves the memory open, as its position is still needed below and the pointer closes
    // it.
    if (!memory || IMG_SavePNG_RW(&surface, memory.get(), 0) != 0) throw std::runtime_error(SDL_GetError());
    // The position after writing is the length of the PNG; the rest is filler.
    bytes.resize(static_cast<std::size_t>(SDL_RWtell(memory.get())));
    return bytes;
}

}  // namespace

Picture Picture::Load(const std::filesystem::path& file) {
    Surface loaded(IMG_Load(file.c_str()), SDL_FreeSurface);
    // This format has the bytes in the order red, green, blue, alpha on every platform, which the
    // code below counts on.
    Surface surface(loaded ? SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr,
                    SDL_FreeSurface);
    if (!surface) {
        platform::LogWarning("No picture in {}: {}", file.string(), SDL_GetError());
        return {};
    }
    Picture picture{surface->w, surface->h, {}};
    // Copied row by row, as a surface may have unused bytes at the end of each.
    for (int y = 0; y < surface->h; ++y) {
        const auto* row = static_cast<const std::uint8_t*>(surface->pixels) + y * surface->pitch;
        picture.pixels.insert(picture.pixels.end(), row, row + surface->w * 4);
    }
    MultiplyByAlpha(picture.pixels);
    return picture;
}

void Picture::Save(const std::filesystem::path& file, Alpha alpha) const {
    auto plain = alpha == Alpha::Kept ? PlainPixels() : pixels;  // without alpha, the picture lies on black
    // The surface uses the pixels in place without copying them, so plain has to outlive it.
    Surface surface(
        SDL_CreateRGBSurfaceWithFormatFrom(plain.data(), width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    if (surface && alpha == Alpha::None)
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGB24, 0));
    if (!surface) throw std::runtime_error("Cannot write " + file.string() + ": " + SDL_GetError());
    const std::string png = ToPng(*surface);
    const bool isDevice = std::filesystem::exists(file) && !std::filesystem::is_regular_file(file);
    std::filesystem::path unfinished = file;
    // The picture is written beside the old one, which stays whole if writing fails.
    if (!isDevice) unfinished += ".new";  // a device as /dev/null stays what it is
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path());
    std::ofstream stream(unfinished, std::ios::binary);
    stream << png;
    // Closed before the check, since an error may only show when the last bytes are written out.
    stream.close();
    if (!stream) {
        std::error_code isAbsent;
        if (!isDevice) std::filesystem::remove(unfinished, isAbsent);  // on a full disk it would take the last room
        throw std::runtime_error("Cannot write " + file.string());
    }
    if (!isDevice) std::filesystem::rename(unfinished, file);
}

std::vector<std::uint8_t> Picture::PlainPixels() const {
    auto plain = pixels;
    // Reverses MultiplyByAlpha up to rounding: 101 at alpha 128 gives 201 again. Colours at alpha
    // 0 are left alone, and those brighter than their alpha stop at 255.
    for (std::size_t i = 0; i < plain.size(); i += 4)
        for (std::size_t c = i; c < i + 3; ++c)
            if (int alpha = plain[i + 3])
                plain[c] = static_cast<std::uint8_t>(std::min(255, (plain[c] * 255 + alpha / 2) / alpha));
    return plain;
}

// Outside the picture everything is transparent. Inside, the colours are still multiplied by
// alpha.
Color Picture::At(int x, int y) const {
    if (x < 0 || y < 0 || x >= width || y >= height) return {0, 0, 0, 0};
    const std::uint8_t* pixel = &pixels[static_cast<std::size_t>(y * width + x) * 4];
    auto channel = [&](int c) { return static_cast<float>(pixel[c]) / 255.0f; };
    return {channel(0), channel(1), channel(2), channel(3)};
}

}  // namespace stage
