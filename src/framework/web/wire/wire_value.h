#pragma once

#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace framework {

// A message that can't be read.
struct WireError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

using Bytes = std::vector<std::uint8_t>;

// A value in a message that is being read. It must not outlive the message.
class WireValue {
public:
    bool IsNil() const;
    bool Bool() const;
    std::int64_t Signed(std::int64_t least, std::int64_t most) const;
    std::uint64_t Unsigned(std::uint64_t most) const;
    std::string Text() const;
    framework::Bytes Bytes() const;
    std::size_t ItemCount() const;
    WireValue ItemAt(std::size_t index) const;

private:
    friend class WireMessage;
    explicit WireValue(const void* object) : node(object) {}
    const void* node;
};

// One whole message, in any of the forms in which the server sends it: plain, as one compressed block, or as several.
class WireMessage {
public:
    explicit WireMessage(std::string_view bytes);
    WireMessage(const WireMessage&) = delete;
    WireMessage& operator=(const WireMessage&) = delete;
    ~WireMessage();

    WireValue Root() const;

private:
    struct Tree;
    std::unique_ptr<Tree> tree;
};

}  // namespace framework
