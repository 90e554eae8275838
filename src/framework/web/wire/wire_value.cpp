/*
 * Turns the bytes of a msgpack message into a tree of objects and hands out typed values from it.
 * The bytes are surveyed first, then unpacked; if the result is a wrapping of LZ4 blocks, these
 * are decompressed and their content goes through the same two steps. The objects refer to texts
 * and bytes in the buffer they were parsed from, so that buffer has to live as long as the
 * message. What is damaged, or not of the kind asked for, ends in a WireError.
 */
#include "framework/web/wire/wire_value.h"

#include <fmt/core.h>
#include <lz4.h>

#include <msgpack.hpp>
#include <optional>

namespace framework {
namespace {

using msgpack::object;

constexpr std::int64_t LongestMessage = 4 << 20;  // in bytes; a profile has some ten thousand
constexpr std::uint64_t MostValues = 200'000;
constexpr int MostLevels = 100;
constexpr std::int64_t BestCompression = 255;  // a block unpacks to at most so many times its size
constexpr std::int8_t OneBlock = 99, SeveralBlocks = 98;

// Looks at a message before anything is made of it: what it announces must be there, and in bounds.
class Survey : public msgpack::null_visitor {
public:
    bool start_array(std::uint32_t count) { return Open(count); }
    bool end_array() { return Close(); }
    // A map's count is of pairs, so it stands for twice as many values. Doubled in 32 bits, a
    // large count would wrap and look small.
    bool start_map(std::uint32_t count) { return Open(2 * std::uint64_t{count}); }
    bool end_map() { return Close(); }

private:
    // Adds up the announced counts over the whole message, so a few bytes that promise a billion
    // items are refused before unpack makes room for them. False makes parse stop.
    bool Open(std::uint64_t count) { return ++levels <= MostLevels && (values += count) <= MostValues; }
    bool Close() { return --levels, true; }

    int levels = 0;
    std::uint64_t values = 0;
};

msgpack::object_handle Parse(std::string_view bytes, std::size_t& end) {
    // Both passes have to start at the same place: the survey moves this copy, and unpack moves
    // end past the value, where the caller may read on.
    std::size_t surveyed = end;
    Survey survey;
    if (!msgpack::parse(bytes.data(), bytes.size(), surveyed, survey)) throw WireError("the message is damaged");
    const auto isKeptWhereItIs = [](msgpack::type::object_type, std::size_t, void*) { return true; };
    return msgpack::unpack(bytes.data(), bytes.size(), end, isKeptWhereItIs);
}

msgpack::object_handle Parse(std::string_view bytes) {
    std::size_t end = 0;
    return Parse(bytes, end);
}

std::int64_t ReadLength(const object& value) {
    if (value.type != msgpack::type::POSITIVE_INTEGER || value.via.u64 > std::uint64_t{LongestMessage})
        throw WireError("the length of a compressed message is absurd");
    return static_cast<std::int64_t>(value.via.u64);
}

void Decompress(std::string_view block, std::int64_t length, std::string& into) {
    const auto before = static_cast<std::int64_t>(into.size());
    // Checked before the string grows: a block of 10 bytes can announce 2550 at most. Blocks are
    // appended to one string, so the second test bounds their sum.
    if (length > static_cast<std::int64_t>(block.size()) * BestCompression || before + length > LongestMessage)
        throw WireError("the length of a compressed message is absurd");
    into.resize(static_cast<std::size_t>(before + length));
    const int unpacked = LZ4_decompress_safe(block.data(), into.data() + before, static_cast<int>(block.size()),
                                             static_cast<int>(length));
    // LZ4 returns a negative number for broken input, so this catches that as well as a block
    // shorter than announced.
    if (unpacked != length) throw WireError("the compressed message is damaged");
}

bool IsExtension(const object& value, std::int8_t type) {
    return value.type == msgpack::type::EXT && value.via.ext.type() == type;
}

std::string_view DataOf(const object& extension) { return {extension.via.ext.data(), extension.via.ext.size}; }

// What was compressed; none when nothing was.
std::optional<std::string> Unpack(const object& root) {
    std::string unpacked;
    if (IsExtension(root, OneBlock)) {
        const std::string_view data = DataOf(root);
        std::size_t end = 0;
        // The length is a msgpack number with the block right behind it; Parse leaves end at the
        // first byte of the block.
        const std::int64_t length = ReadLength(Parse(data, end).get());
        Decompress(data.substr(end), length, unpacked);
        return unpacked;
    }
    if (root.type != msgpack::type::ARRAY || root.via.array.size == 0 ||
        !IsExtension(root.via.array.ptr[0], SeveralBlocks))
        return std::nullopt;
    const std::string_view lengths = DataOf(root.via.array.ptr[0]);
    std::size_t end = 0;
    for (std::uint32_t i = 1; i < root.via.array.size; ++i) {
        const object& block = root.via.array.ptr[i];
        if (block.type != msgpack::type::BIN) throw WireError("a part of the message is missing");
        // The lengths stand back to back in the first item, and end walks along them, one for each
        // block. Too few make Parse throw, too many are caught after the loop.
        const std::int64_t length = ReadLength(Parse(lengths, end).get());
        Decompress({block.via.bin.ptr, block.via.bin.size}, length, unpacked);
    }
    if (end != lengths.size()) throw WireError("a part of the message is missing");
    return unpacked;
}

const object& ObjectOf(const void* node) { return *static_cast<const object*>(node); }

[[noreturn]] void Fail(const object& found, const char* expected) {
    constexpr const char* Families[] = {"nil",  "a boolean", "a number", "a number", "a fraction",
                                        "text", "an array",  "a map",    "bytes",    "an extension"};
    // The table follows the numbers of msgpack's types, from nil at 0 to the extension at 9. A
    // 32-bit fraction has the number 10 and falls past its end.
    const auto family = static_cast<std::size_t>(found.type);
    throw WireError(fmt::format("{} is expected, not {}", expected,
                                family < std::size(Families) ? Families[family] : "a fraction"));
}

}  // namespace

struct WireMessage::Tree {
    std::string unpacked;  // what the objects refer to, where the message was compressed
    msgpack::object_handle root;
};

WireMessage::WireMessage(std::string_view bytes) : tree(std::make_unique<Tree>()) {
    try {
        tree->root = Parse(bytes);
        if (std::optional<std::string> unpacked = Unpack(tree->root.get())) {
            // The text must reach its final place in the tree before it is parsed, because the new
            // objects point into it. Those of a plain message point into the caller's bytes, which
            // must then outlive this message.
            tree->unpacked = std::move(*unpacked);
            tree->root = Parse(tree->unpacked);
        }
    } catch (const msgpack::unpack_error& error) {
        throw WireError(error.what());
    }
}

WireMessage::~WireMessage() = default;

WireValue WireMessage::Root() const { return WireValue(&tree->root.get()); }

bool WireValue::IsNil() const { return ObjectOf(node).type == msgpack::type::NIL; }

bool WireValue::Bool() const {
    const object& value = ObjectOf(node);
    if (value.type != msgpack::type::BOOLEAN) Fail(value, "a boolean");
    return value.via.boolean;
}

// Numbers below 0 have a type of their own in msgpack, so least is held against these and most
// against the others: with -128 and 127, both -129 and 128 reach the throw at the end. A negative
// most would turn huge in the cast.
std::int64_t WireValue::Signed(std::int64_t least, std::int64_t most) const {
    const object& value = ObjectOf(node);
    if (value.type == msgpack::type::NEGATIVE_INTEGER) {
        if (value.via.i64 >= least) return value.via.i64;
    } else if (value.type != msgpack::type::POSITIVE_INTEGER) {
        Fail(value, "a number");
    } else if (value.via.u64 <= static_cast<std::uint64_t>(most)) {
        return static_cast<std::int64_t>(value.via.u64);
    }
    throw WireError("a number is too large for its place");
}

std::uint64_t WireValue::Unsigned(std::uint64_t most) const {
    const object& value = ObjectOf(node);
    if (value.type != msgpack::type::POSITIVE_INTEGER) Fail(value, "a number of 0 or more");
    if (value.via.u64 > most) throw WireError("a number is too large for its place");
    return value.via.u64;
}

std::string WireValue::Text() const {
    const object& value = ObjectOf(node);
    if (value.type != msgpack::type::STR) Fail(value, "text");
    return {value.via.str.ptr, value.via.str.size};
}

framework::Bytes WireValue::Bytes() const {
    const object& value = ObjectOf(node);
    if (value.type == msgpack::type::BIN) return {value.via.bin.ptr, value.via.bin.ptr + value.via.bin.size};
    // Older writers send bytes as a text.
    if (value.type == msgpack::type::STR) return {value.via.str.ptr, value.via.str.ptr + value.via.str.size};
    Fail(value, "bytes");
}

std::size_t WireValue::ItemCount() const {
    const object& value = ObjectOf(node);
    if (value.type != msgpack::type::ARRAY) Fail(value, "an array");
    return value.via.array.size;
}

// Checks neither the kind nor the index: ask ItemCount first, which fails on anything but an
// array, and stay below it.
WireValue WireValue::ItemAt(std::size_t index) const { return WireValue(&ObjectOf(node).via.array.ptr[index]); }

}  // namespace framework
