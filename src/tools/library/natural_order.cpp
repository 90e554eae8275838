#include "tools/library/natural_order.h"

#include <algorithm>

namespace tools {
namespace {

bool IsDigit(char letter) { return letter >= '0' && letter <= '9'; }

// The longest run of digits, or of anything else.
std::string_view TakeChunk(std::string_view& name) {
    const bool isNumber = IsDigit(name.front());
    const auto end = std::ranges::find_if(name, [isNumber](char letter) { return IsDigit(letter) != isNumber; });
    const std::string_view chunk(name.begin(), end);
    name.remove_prefix(chunk.size());
    return chunk;
}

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

bool ComesBefore(std::string_view x, std::string_view y) {
    const std::string_view wholeX = x, wholeY = y;
    while (!x.empty() && !y.empty())
        if (const int difference = Compare(TakeChunk(x), TakeChunk(y)); difference != 0) return difference < 0;
    if (x.empty() != y.empty()) return x.empty();
    return wholeX < wholeY;
}

}  // namespace tools
