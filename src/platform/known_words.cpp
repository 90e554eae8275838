/*
 * Finds the known word that a mistyped one probably stands for, and puts it into the end of an
 * error message. InPlaceOf asks NearestWord first, which measures each candidate with Distance;
 * when none is near, it lists the known words if they are few.
 */
#include "platform/known_words.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <cctype>
#include <numeric>
#include <utility>

#include "platform/nearest_word.h"

namespace platform {
namespace {

// The casts are needed because tolower is undefined for a negative char.
bool IsSameLetter(char one, char other) {
    return std::tolower(static_cast<unsigned char>(one)) == std::tolower(static_cast<unsigned char>(other));
}

// How many letters must be changed, added, left out or swapped with the next to make one of the other.
std::size_t Distance(std::string_view one, std::string_view other) {
    // Three rows of the usual table are enough: a swap looks two rows back, the other changes one.
    // So teh is 1 away from the, not 2.
    std::vector<std::size_t> before, last(other.size() + 1), now(other.size() + 1);
    std::iota(last.begin(), last.end(), 0);
    for (std::size_t i = 0; i < one.size(); ++i) {
        now[0] = i + 1;
        for (std::size_t k = 0; k < other.size(); ++k) {
            now[k + 1] = std::min({last[k] + !IsSameLetter(one[i], other[k]), last[k + 1] + 1, now[k] + 1});
            if (i > 0 && k > 0 && IsSameLetter(one[i], other[k - 1]) && IsSameLetter(one[i - 1], other[k]))
                now[k + 1] = std::min(now[k + 1], before[k - 1] + 1);
        }
        before = std::exchange(last, now);
    }
    return last.back();
}

}  // namespace

// The limit grows with the word: one of 5 letters allows a distance of 1, one of 6 allows 2, and a
// single letter must match but for its case. Among equally near words the first wins.
std::string_view NearestWord(std::string_view word, const std::vector<std::string_view>& known) {
    // A known word that differs by so many letters was hardly meant.
    std::size_t nearest = std::max<std::size_t>(word.size() / 3 + 1, word.size() > 1 ? 2 : 1);
    std::string_view meant;
    for (const std::string_view candidate : known)
        if (const std::size_t distance = Distance(word, candidate); distance < nearest)
            nearest = distance, meant = candidate;
    return meant;
}

std::string InPlaceOf(std::string_view word, const std::vector<std::string_view>& known) {
    constexpr std::size_t Few = 24;
    if (const std::string_view meant = NearestWord(word, known); !meant.empty())
        return fmt::format("; there is {}", meant);
    if (known.empty() || known.size() > Few) return "";
    return fmt::format("; there {} {}", known.size() == 1 ? "is" : "are", fmt::join(known, ", "));
}

}  // namespace platform
