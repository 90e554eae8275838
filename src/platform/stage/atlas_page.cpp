#include "platform/stage/atlas_page.h"

#include <lz4.h>
#include <lz4hc.h>

#include <array>
#include <fstream>
#include <stdexcept>

#include "platform/log.h"

namespace stage {
namespace {

constexpr int LargestSide = 16384;
using Header = std::array<std::int32_t, 3>;  // width, height, packed bytes

}  // namespace

void AtlasPage::Save(const Picture& picture, const std::filesystem::path& file) {
    int size = static_cast<int>(picture.pixels.size());
    std::vector<char> packed(static_cast<std::size_t>(LZ4_compressBound(size)));
    int packedSize = LZ4_compress_HC(reinterpret_cast<const char*>(picture.pixels.data()), packed.data(), size,
                                     static_cast<int>(packed.size()), LZ4HC_CLEVEL_MIN);
    std::filesystem::path unfinished = file;
    unfinished += ".new";
    {
        std::ofstream out(unfinished, std::ios::binary);
        Header header{picture.width, picture.height, packedSize};
        out.write(reinterpret_cast<const char*>(header.data()), sizeof header);
        out.write(packed.data(), packedSize);
        if (!out.flush()) throw std::runtime_error("Cannot write " + file.string());
    }
    std::filesystem::rename(unfinished, file);
}

Picture AtlasPage::Load(const std::filesystem::path& file) {
    std::ifstream in(file, std::ios::binary | std::ios::ate);
    auto length = in ? static_cast<std::int64_t>(in.tellg()) : 0;
    in.seekg(0);
    Header header{};
    in.read(reinterpret_cast<char*>(header.data()), sizeof header);
    auto [width, height, packedSize] = header;
    bool isSound = in && width > 0 && height > 0 && width <= LargestSide && height <= LargestSide && packedSize > 0 &&
                   packedSize + static_cast<std::int64_t>(sizeof header) == length;
    Picture picture;
    if (isSound) {
        std::vector<char> packed(static_cast<std::size_t>(packedSize));
        in.read(packed.data(), packedSize);
        picture = {width, height, std::vector<std::uint8_t>(static_cast<std::size_t>(width) * height * 4)};
        int size = static_cast<int>(picture.pixels.size());
        isSound = in && LZ4_decompress_safe(packed.data(), reinterpret_cast<char*>(picture.pixels.data()), packedSize,
                                            size) == size;
    }
    if (isSound) return picture;
    platform::LogWarning("No atlas page in {}", file.string());
    return {};
}

}  // namespace stage
