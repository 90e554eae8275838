/*
 * Stores a picture as a header with its width and height, followed by strips of up to 64 rows,
 * each packed on its own behind its packed size. Save writes them from top to bottom. Open checks
 * the header and hands the open stream to a PageReader, whose Next unpacks one strip for each
 * call, so the strips can only be read in order.
 */
#include "platform/stage/atlas_page.h"

#include <zstd.h>

#include <algorithm>
#include <array>
#include <cerrno>
#include <fstream>
#include <stdexcept>
#include <system_error>

#include "platform/log.h"

namespace stage {
namespace {

constexpr int LargestSide = 16384;
constexpr int StripHeight = 64;
constexpr int Effort = 14;    // higher levels take far longer for little
using Number = std::int32_t;  // the file begins with width and height; each strip with its packed size

template <std::size_t Count>
void Write(std::ofstream& out, const std::array<Number, Count>& numbers) {
    // The numbers go out as they lie in memory, so writer and reader must share one byte order.
    out.write(reinterpret_cast<const char*>(numbers.data()), sizeof numbers);
}

template <std::size_t Count>
std::array<Number, Count> Read(std::ifstream& in) {
    // Zeros stand in for what a short file does not deliver; callers test the stream before they
    // trust the numbers.
    std::array<Number, Count> numbers{};
    in.read(reinterpret_cast<char*>(numbers.data()), sizeof numbers);
    return numbers;
}

class PageReader : public PictureReader {
public:
    PageReader(std::ifstream itsFile, std::string itsName, int itsWidth, int itsHeight)
        : PictureReader(itsWidth, itsHeight), file(std::move(itsFile)), name(std::move(itsName)) {}

    // The strip is overwritten by the next call. A page 150 high gives strips of 64, 64 and 22
    // rows; a broken one gives an empty picture.
    const Picture& Next() override {
        strip.width = Width(), strip.height = std::min(StripHeight, Height() - top);
        strip.pixels.resize(static_cast<std::size_t>(strip.width) * strip.height * 4);
        const std::size_t size = strip.pixels.size();
        const Number packedSize = Read<1>(file)[0];
        // The size comes from the file, so it is held to the most that zstd needs for a strip
        // before memory is taken for it.
        if (file && packedSize > 0 && static_cast<std::size_t>(packedSize) <= ZSTD_compressBound(size)) {
            packed.resize(static_cast<std::size_t>(packedSize));
            file.read(packed.data(), packedSize);
            top += strip.height;
            // A strip counts only when it unpacks to its full size; an error code from zstd
            // differs from that size as well.
            if (file && ZSTD_decompress(strip.pixels.data(), size, packed.data(), packed.size()) == size) return strip;
        }
        platform::LogWarning("The atlas page {} is broken", name);
        strip = {};
        return strip;
    }

private:
    std::ifstream file;
    std::string name;
    std::vector<char> packed;
    Picture strip;
    int top = 0;
};

}  // namespace

void AtlasPage::Save(const Picture& picture, const std::filesystem::path& file) {
    // One context serves all strips, and is freed also when an exception leaves the function.
    const std::unique_ptr<ZSTD_CCtx, decltype(&ZSTD_freeCCtx)> packer(ZSTD_createCCtx(), ZSTD_freeCCtx);
    // All is written beside the target and renamed at the end, so a failure leaves an earlier page
    // as it was.
    std::filesystem::path unfinished = file;
    unfinished += ".new";
    {
        std::ofstream out(unfinished, std::ios::binary);
        Write<2>(out, {picture.width, picture.height});
        for (int top = 0; top < picture.height; top += StripHeight) {
            const std::size_t row = static_cast<std::size_t>(picture.width) * 4;
            const std::size_t size = row * static_cast<std::size_t>(std::min(StripHeight, picture.height - top));
            std::vector<char> packed(ZSTD_compressBound(size));
            const std::uint8_t* strip = &picture.pixels[row * static_cast<std::size_t>(top)];
            const std::size_t packedSize =
                ZSTD_compressCCtx(packer.get(), packed.data(), packed.size(), strip, size, Effort);
            if (ZSTD_isError(packedSize)) throw std::runtime_error("Cannot pack " + file.string());
            Write<1>(out, {static_cast<Number>(packedSize)});
            out.write(packed.data(), static_cast<std::streamsize>(packedSize));
        }
        // A failed write leaves its mark on the stream, so this one test also catches failures in
        // the strips before.
        if (!out.flush())
            throw std::runtime_error("Cannot write " + file.string() + ": " + std::generic_category().message(errno));
    }
    std::filesystem::rename(unfinished, file);
}

std::unique_ptr<PictureReader> AtlasPage::Open(const std::filesystem::path& file) {
    std::ifstream in(file, std::ios::binary);
    auto [width, height] = Read<2>(in);
    // With the limit on the width, an unpacked strip takes at most 16384 * 64 * 4 bytes, which is
    // 4 MiB.
    if (in && width > 0 && height > 0 && width <= LargestSide && height <= LargestSide)
        return std::make_unique<PageReader>(std::move(in), file.string(), width, height);
    platform::LogWarning("No atlas page in {}", file.string());
    return nullptr;
}

}  // namespace stage
