#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace stage {

// The named layers in which things are drawn, back to front. A name that was not listed joins in front of the others.
class SortingLayers {
public:
    static void Set(const std::vector<std::string>& backToFront);
    static bool IsListed(std::string_view name);
    static int Number(std::string_view name);  // for keeping: a later Set doesn't change it
    static const std::string& Name(int number);
    static int Rank(int number);  // 0 is drawn first
};

}  // namespace stage
