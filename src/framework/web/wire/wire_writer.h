#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "framework/web/wire/wire_value.h"

namespace framework {

// Puts one message together, each value in its shortest form.
class WireWriter {
public:
    void Nil();
    void Bool(bool value);
    void Signed(std::int64_t value);
    void Unsigned(std::uint64_t value);
    void Text(std::string_view value);
    void Bytes(const framework::Bytes& value);
    void Array(std::size_t count);  // of the values that follow

    std::string Take();  // compressed, unless it is short

    static constexpr std::size_t ShortestCompressed = 64;  // bytes

private:
    std::string written;
};

}  // namespace framework
