/*
 * Encodes one channel of samples as an Ogg Vorbis file that is held in a string. AsVorbis makes a
 * Packer for a single tune: the constructor sets up the encoder, and Pack puts the headers first,
 * feeds the samples in parts and drains the finished blocks after each part. Packets go from the
 * encoder into the Ogg stream, and the pages that come out of it are appended to the string.
 */
#include "content_build/vorbis.h"

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <stdexcept>

namespace content_build {

namespace {

constexpr float Quality = 0.4F;  // from -0.1 to 1

class Packer {
public:
    Packer() {
        vorbis_info_init(&info);
        vorbis_comment_init(&comment);
        if (vorbis_encode_init_vbr(&info, 1, static_cast<long>(SampleRate), Quality) != 0)
            throw std::runtime_error("no tune can be packed");
        vorbis_analysis_init(&analysis, &info);
        vorbis_block_init(&analysis, &block);
        ogg_stream_init(&stream, 1);
    }
    // Clears in the reverse order of setting up, as the block refers to the analysis state, and
    // that one to the info.
    ~Packer() {
        ogg_stream_clear(&stream);
        vorbis_block_clear(&block);
        vorbis_dsp_clear(&analysis);
        vorbis_comment_clear(&comment);
        vorbis_info_clear(&info);
    }
    // The library's structs hold raw pointers, which the destructors of two copies would both
    // free.
    Packer(const Packer&) = delete;

    std::string Pack(const Samples& tune) {
        constexpr std::size_t AtATime = 4096;
        PutHeaders();
        for (std::size_t done = 0; done < tune.size();) {
            // The last part may be shorter: 10000 samples go in as 4096, 4096 and 1808.
            const std::size_t part = std::min(AtATime, tune.size() - done);
            std::ranges::transform(&tune[done], &tune[done] + part, vorbis_analysis_buffer(&analysis, AtATime)[0],
                                   [](double sample) { return static_cast<float>(sample); });
            vorbis_analysis_wrote(&analysis, static_cast<int>(part));
            PutBlocks();
            done += part;
        }
        // Without this the encoder would wait for more samples, and the last blocks would never
        // come out.
        vorbis_analysis_wrote(&analysis, 0);  // the end
        PutBlocks();
        return std::move(file);
    }

private:
    void PutHeaders() {
        ogg_packet first, remarks, code;
        vorbis_analysis_headerout(&analysis, &comment, &first, &remarks, &code);
        for (ogg_packet* packet : {&first, &remarks, &code}) ogg_stream_packetin(&stream, packet);
        // Flushing ends the page even when it isn't full, as the sound has to begin on a page of
        // its own.
        ogg_page page;
        while (ogg_stream_flush(&stream, &page) != 0) Put(page);
    }

    void PutBlocks() {
        ogg_packet packet;
        ogg_page page;
        while (vorbis_analysis_blockout(&analysis, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            while (vorbis_bitrate_flushpacket(&analysis, &packet) != 0) ogg_stream_packetin(&stream, &packet);
            while (ogg_stream_pageout(&stream, &page) != 0) Put(page);
        }
    }

    void Put(const ogg_page& page) {
        file.append(reinterpret_cast<const char*>(page.header), static_cast<std::size_t>(page.header_len));
        file.append(reinterpret_cast<const char*>(page.body), static_cast<std::size_t>(page.body_len));
    }

    vorbis_info info{};
    vorbis_comment comment{};
    vorbis_dsp_state analysis{};
    vorbis_block block{};
    ogg_stream_state stream{};
    std::string file;
};

}  // namespace

std::string AsVorbis(const Samples& tune) { return Packer().Pack(tune); }

}  // namespace content_build
