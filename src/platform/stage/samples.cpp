/*
 * Checks Vorbis tunes and decodes pieces of them on demand. OfTune only notes the file and its
 * length; each Read opens the file anew, seeks, and starts over at the end until it has enough.
 */
#include "platform/stage/samples.h"

#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <bit>
#include <memory>
#include <span>

#include "platform/stage/mixer.h"

namespace stage {
namespace {

// ov_clear closes the file and frees the decoder's memory but not the struct itself, hence the
// delete.
struct Closing {
    void operator()(OggVorbis_File* tune) const {
        ov_clear(tune);
        delete tune;
    }
};
using Tune = std::unique_ptr<OggVorbis_File, Closing>;

Tune Open(const std::filesystem::path& file) {
    auto opened = std::make_unique<OggVorbis_File>();
    // Until this succeeds a plain pointer owns the struct, as ov_clear is only for an opened tune.
    if (ov_fopen(file.c_str(), opened.get()) != 0) return {};
    return Tune(opened.release());
}

// Up to the tune's end; answers how many there were.
std::size_t ReadOn(OggVorbis_File& tune, std::span<std::int16_t> samples) {
    constexpr int IsBigEndian = std::endian::native == std::endian::big, Bytes = 2, IsSigned = 1;
    std::size_t done = 0;
    // ov_read often gives less than was asked, and counts in bytes: 4096 are 2048 samples.
    while (done < samples.size()) {
        int part = 0;
        const long read =
            ov_read(&tune, reinterpret_cast<char*>(&samples[done]), static_cast<int>((samples.size() - done) * Bytes),
                    IsBigEndian, Bytes, IsSigned, &part);
        if (read == OV_HOLE) continue;  // a damaged place is passed over
        if (read <= 0) break;
        done += static_cast<std::size_t>(read) / Bytes;
    }
    return done;
}

}  // namespace

Samples Samples::OfTune(const std::filesystem::path& file) {
    Samples found;
    const Tune tune = Open(file);
    const vorbis_info* format = tune ? ov_info(tune.get(), -1) : nullptr;
    // Nothing here converts channels or rate, so other tunes are turned down.
    if (!format || format->channels != 1 || format->rate != Mixer::Rate) return found;
    found.count = static_cast<std::size_t>(std::max<ogg_int64_t>(ov_pcm_total(tune.get(), -1), 0));
    if (found.count > 0) found.file = file;
    return found;
}

std::vector<std::int16_t> Samples::Read(std::size_t from, std::size_t wanted) const {
    std::vector<std::int16_t> samples(wanted);
    const Tune tune = Open(file);
    // Needs a count above zero. With a count of 100, from 130 and 200 wanted, it reads 70 from 30,
    // then 100 and 30 from 0.
    std::size_t start = from % count;
    for (std::size_t done = 0; tune && done < wanted; start = 0) {
        if (ov_pcm_seek(tune.get(), static_cast<ogg_int64_t>(start)) != 0) break;
        const std::size_t read = ReadOn(*tune, std::span(samples).subspan(done));
        if (read == 0) break;
        done += read;
    }
    return samples;
}

}  // namespace stage
