#include "platform/stage/samples.h"

#include <algorithm>
#include <fstream>

namespace stage {

std::vector<std::int16_t> Samples::Read(std::size_t from, std::size_t wanted) const {
    std::vector<std::int16_t> samples(wanted);
    std::ifstream in(file, std::ios::binary);
    for (std::size_t done = 0; done < wanted && in;) {
        const std::size_t at = (from + done) % count, part = std::min(wanted - done, count - at);
        in.seekg(static_cast<std::streamoff>(start + at * sizeof(std::int16_t)));
        in.read(reinterpret_cast<char*>(&samples[done]), static_cast<std::streamsize>(part * sizeof(std::int16_t)));
        done += part;
    }
    return samples;
}

}  // namespace stage
