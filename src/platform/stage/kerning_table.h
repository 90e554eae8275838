#pragma once

#include <map>
#include <memory>
#include <utility>

struct hb_font_t;

namespace stage {

// How much closer together, or further apart, a font wants two letters than their widths alone put them.
class KerningTable {
public:
    explicit KerningTable(const char* fontFile);
    double Between(char32_t left, char32_t right);  // in parts of the letter size

private:
    double Measure(char32_t left, char32_t right) const;

    std::shared_ptr<hb_font_t> font;
    std::map<std::pair<char32_t, char32_t>, double> known;
};

}  // namespace stage
