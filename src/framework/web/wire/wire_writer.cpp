/*
 * Builds up a msgpack message in a string, value by value, and hands it over in the end. The calls
 * append to the same text, so their order is the order in the message, and Array has to be
 * followed by as many values as it announced. Take wraps all but short messages in a single LZ4
 * block, in a form that WireMessage unpacks.
 */
#include "framework/web/wire/wire_writer.h"

#include <lz4.h>

#include <msgpack.hpp>
#include <utility>

namespace framework {
namespace {

constexpr std::int8_t OneBlock = 99;

struct Into {
    std::string& text;
    void write(const char* bytes, std::size_t count) { text.append(bytes, count); }
};

template <typename Pack>
void PackInto(std::string& text, Pack&& pack) {
    Into into{text};
    msgpack::packer<Into> packer(into);
    pack(packer);
}

}  // namespace

void WireWriter::Nil() {
    PackInto(written, [](auto& packer) { packer.pack_nil(); });
}
void WireWriter::Bool(bool value) {
    PackInto(written, [&](auto& packer) { value ? packer.pack_true() : packer.pack_false(); });
}
void WireWriter::Signed(std::int64_t value) {
    PackInto(written, [&](auto& packer) { packer.pack_int64(value); });
}
void WireWriter::Unsigned(std::uint64_t value) {
    PackInto(written, [&](auto& packer) { packer.pack_uint64(value); });
}
void WireWriter::Text(std::string_view value) {
    PackInto(written, [&](auto& packer) {
        packer.pack_str(static_cast<std::uint32_t>(value.size()));
        packer.pack_str_body(value.data(), static_cast<std::uint32_t>(value.size()));
    });
}
void WireWriter::Bytes(const framework::Bytes& value) {
    PackInto(written, [&](auto& packer) {
        packer.pack_bin(static_cast<std::uint32_t>(value.size()));
        packer.pack_bin_body(reinterpret_cast<const char*>(value.data()), static_cast<std::uint32_t>(value.size()));
    });
}
void WireWriter::Array(std::size_t count) {
    PackInto(written, [&](auto& packer) { packer.pack_array(static_cast<std::uint32_t>(count)); });
}

std::string WireWriter::Take() {
    // Leaves the writer empty, ready for the next message.
    std::string plain = std::exchange(written, {});
    if (plain.size() < ShortestCompressed) return plain;
    const int length = static_cast<int>(plain.size());
    std::string data;
    // Takes five bytes whatever the length is; the reader needs it to know how much the block
    // unpacks to.
    PackInto(data, [&](auto& packer) { packer.pack_fix_int32(length); });
    const std::size_t head = data.size();
    // Room for the worst case, so that compressing can't fail for want of it; what is left over is
    // cut off below. For 64 plain bytes that is 80, behind the 5 of the length.
    data.resize(head + static_cast<std::size_t>(LZ4_compressBound(length)));
    const int packed =
        LZ4_compress_default(plain.data(), data.data() + head, length, static_cast<int>(data.size() - head));
    data.resize(head + static_cast<std::size_t>(packed));
    std::string message;
    PackInto(message, [&](auto& packer) {
        packer.pack_ext(data.size(), OneBlock);
        packer.pack_ext_body(data.data(), static_cast<std::uint32_t>(data.size()));
    });
    return message;
}

}  // namespace framework
