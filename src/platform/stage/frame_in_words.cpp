/*
 * Turns the descriptions that the drawing list gives of a frame into text, one line for each
 * thing, with its measures from Write and its name from NameOf.
 */
#include "platform/stage/frame_in_words.h"

#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <iterator>

#include "platform/class_name.h"
#include "platform/stage/drawing_list.h"
#include "platform/stage/painter.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"

namespace stage {
namespace {

std::string NameOf(const Drawn& drawn) {
    // The class name stands unless the thing is a sprite or a text.
    std::string name = platform::ClassName(typeid(drawn));
    if (const auto* sprite = dynamic_cast<const SpriteView*>(&drawn)) name = sprite->GetSprite()->name;
    if (const auto* text = dynamic_cast<const TextView*>(&drawn)) name = text->Text();
    // A line break in a text would split the thing's line in two.
    std::ranges::replace(name, '\n', ' ');
    return name;
}

// Needs at least one corner, which Describe ensures by leaving out things without any.
void Write(std::string& words, std::span<const Corner> corners) {
    const auto [left, right] = std::ranges::minmax(corners, {}, &Corner::x);
    const auto [top, bottom] = std::ranges::minmax(corners, {}, &Corner::y);
    double area = 0;
    std::array<double, 4> colour{};
    for (std::size_t i = 0; i < corners.size(); ++i) {
        const Corner& a = corners[i];
        const Corner& b = corners[(i + 1) % corners.size()];
        // Adds up signed triangles, the last corner joining the first. (0, 0), (10, 0), (10, 5),
        // (0, 5) give 0 + 25 + 25 + 0 = 50; the same corners the other way round give -50.
        area += (a.x * b.y - b.x * a.y) / 2;
        colour[0] += a.red, colour[1] += a.green, colour[2] += a.blue, colour[3] += a.alpha;
    }
    for (double& channel : colour) channel /= static_cast<double>(corners.size());
    fmt::format_to(std::back_inserter(words), "{:.1f} {:.1f} {:.1f} {:.1f} {:.0f} {:.0f} {:.0f} {:.0f} {:.0f}",
                   corners[0].x, corners[0].y, right.x - left.x, bottom.y - top.y, area, colour[0], colour[1],
                   colour[2], colour[3]);
}

}  // namespace

std::string FrameInWords() {
    std::string words;
    DrawingList::Describe([&](const Drawn& drawn, std::span<const Corner> corners) {
        Write(words, corners);
        words += ' ' + NameOf(drawn) + '\n';
    });
    return words;
}

}  // namespace stage
