/*
 * Sorts names the way people read them. ComesBefore lowers both names and cuts them into runs of
 * digits and runs of other characters; the first pair of runs that differs decides.
 */
#include "tools/library/natural_order.h"

#include <algorithm>
#include <cctype>

namespace tools {
namespace {

bool IsDigit(char letter) { return letter >= '0' && letter <= '9'; }

// The run of digits, or of anything else, that the name begins with.
std::string_view TakeChunk(std::string_view& name) {
    const bool isNumber = IsDigit(name.front());
    const auto end = std::ranges::find_if(name, [isNumber](char letter) { return IsDigit(letter) != isNumber; });
    const std::string_view chunk(name.begin(), end);
    name.remove_prefix(chunk.size());
    return chunk;
}

// Neither chunk may be empty, which the loop in ComesBefore sees to. Numbers stay text, so a long
// one can't overflow: once the leading zeros are gone, the longer is the larger, as 10 is after 2.
int Compare(std::string_view x, std::string_view y) {
    if (!IsDigit(x.front()) || !IsDigit(y.front())) return x.compare(y);
    const auto withoutZeros = [](std::string_view& number) {
        number.remove_prefix(std::min(number.find_first_not_of('0'), number.size()));
    };
    withoutZeros(x);
    withoutZeros(y);
    return x.size() != y.size() ? (x.size() < y.size() ? -1 : 1) : x.compare(y);
}

}  // namespace

std::string Lowered(std::string_view text) {
    std::string lowered(text);
    std::ranges::transform(lowered, lowered.begin(), [](unsigned char letter) { return std::tolower(letter); });
    for (std::size_t i = 0; i + 1 < lowered.size(); ++i) {
        if (lowered[i] != '\xD0') continue;  // all Russian capitals begin with it, and have two bytes
        // The code point from its two bytes. The first byte can change too: 0x420 (D0 A0) becomes
        // 0x440 (D1 80).
        int letter = 0x400 + (lowered[i + 1] & 0x3F);
        letter += letter < 0x410 ? 0x50 : letter < 0x430 ? 0x20 : 0;
        lowered[i] = static_cast<char>(0xC0 | letter >> 6);
        lowered[++i] = static_cast<char>(0x80 | (letter & 0x3F));
    }
    return lowered;
}

bool ComesBefore(std::string_view x, std::string_view y) {
    const std::string loweredX = Lowered(x), loweredY = Lowered(y);
    std::string_view restOfX = loweredX, restOfY = loweredY;
    while (!restOfX.empty() && !restOfY.empty())
        if (const int difference = Compare(TakeChunk(restOfX), TakeChunk(restOfY)); difference != 0)
            return difference < 0;
    if (restOfX.empty() != restOfY.empty()) return restOfX.empty();
    // "Level 02" and "level 2" tie until here; the names as written then settle it, so different
    // names never count as equal.
    return x < y;
}

}  // namespace tools
