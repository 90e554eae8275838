#pragma once

#include <string>
#include <string_view>

namespace platform {

// Single values that this installation keeps, readable by its owner only. What is set holds at once, and is written as
// soon as it can be.
class Preferences {
public:
    static bool Has(std::string_view key);
    static std::string Text(std::string_view key, std::string_view otherwise = "");
    static int Whole(std::string_view key, int otherwise = 0);
    static double Number(std::string_view key, double otherwise = 0);

    static void SetText(std::string_view key, std::string_view value);
    static void SetWhole(std::string_view key, int value);
    static void SetNumber(std::string_view key, double value);
    static void Delete(std::string_view key);
    static void DeleteAll();
};

}  // namespace platform
