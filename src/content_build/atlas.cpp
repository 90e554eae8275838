#include "content_build/atlas.h"

#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb/stb_rect_pack.h>
#pragma GCC diagnostic pop

#include <algorithm>
#include <span>
#include <stdexcept>
#include <string_view>

#include "content_build/in_parallel.h"
#include "platform/stage/atlas_page.h"

namespace content_build {
namespace {

constexpr int PageSide = 512;  // a larger one brings more that nobody sees, smaller ones are drawn in more calls
constexpr int Margin = 2;      // the edge is repeated into it, so that smoothing never meets a neighbour

// Such a picture has a page of its own, so that no other keeps it in memory.
bool IsLarge(const Rect& drawn) {
    return drawn.width * drawn.height > 100'000 || std::max(drawn.width, drawn.height) > PageSide - 2 * Margin;
}

using Rects = std::vector<stbrp_rect>;  // their ids are places among the drawings

// The rects that fit on one page, with their places there.
Rects Place(std::span<const stbrp_rect> rects) {
    Rects placed(rects.begin(), rects.end());
    stbrp_context context;
    std::vector<stbrp_node> nodes(PageSide);
    stbrp_init_target(&context, PageSide, PageSide, nodes.data(), PageSide);
    stbrp_pack_rects(&context, placed.data(), static_cast<int>(placed.size()));
    std::erase_if(placed, [](const stbrp_rect& rect) { return !rect.was_packed; });
    return placed;
}

// Fills a page with the drawings that come next: neighbours by name are often seen together, and a page comes whole.
// Names that begin with the same word stay together if they can: all marbles are drawn at once.
Rects TakePage(Rects& waiting, const std::vector<Drawing>& drawings) {
    const auto word = [&](std::size_t i) {
        const std::string& name = drawings[static_cast<std::size_t>(waiting[i].id)].name;
        return std::string_view(name).substr(0, name.find('_'));
    };
    std::size_t most = 0;
    for (int area = 0; most < waiting.size(); ++most)
        if ((area += waiting[most].w * waiting[most].h) > PageSide * PageSide) break;
    Rects page = Place({waiting.data(), most});
    for (std::size_t count = most; count > 0; --count) {
        if (count < waiting.size() && word(count) == word(count - 1)) continue;
        const Rects whole = Place({waiting.data(), count});
        if (whole.size() < count) continue;
        page = whole;
        break;
    }
    std::erase_if(waiting, [&](const stbrp_rect& rect) {
        return std::ranges::find(page, rect.id, &stbrp_rect::id) != page.end();
    });
    return page;
}

int WholeWhenHalvedTwice(int side) { return (side + 3) / 4 * 4; }

// With its edges drawn on around it.
void Paste(const stage::Picture& picture, stage::Picture& page, int left, int top) {
    const auto at = [](auto& in, int x, int y) { return &in.pixels[static_cast<std::size_t>(y * in.width + x) * 4]; };
    for (int y = -Margin; y < picture.height + Margin; ++y) {
        const std::uint8_t* row = at(picture, 0, std::clamp(y, 0, picture.height - 1));
        std::copy_n(row, picture.width * 4, at(page, left, top + y));
        for (int x = 0; x < Margin; ++x) {
            std::copy_n(row, 4, at(page, left - 1 - x, top + y));
            std::copy_n(row + (picture.width - 1) * 4, 4, at(page, left + picture.width + x, top + y));
        }
    }
}

nlohmann::json Describe(const Drawing& drawing, std::size_t page, int x, int y) {
    nlohmann::json entry{{"page", page},
                         {"at", {x, y}},
                         {"size", {drawing.size.width, drawing.size.height}},
                         {"pivot", {drawing.pivotX, drawing.pivotY}},
                         {"drawn", {drawing.drawn.x, drawing.drawn.y, drawing.drawn.width, drawing.drawn.height}},
                         {"outline", drawing.outline}};
    if (!drawing.border.empty()) entry["border"] = drawing.border;
    return entry;
}

}  // namespace

nlohmann::json MakeAtlas(const std::string& name, const std::vector<Drawing>& drawings,
                         const std::filesystem::path& folder) {
    std::vector<Rects> pages;
    Rects waiting;
    for (std::size_t i = 0; i < drawings.size(); ++i) {
        const Rect& drawn = drawings[i].drawn;
        stbrp_rect rect{static_cast<int>(i), drawn.width + 2 * Margin, drawn.height + 2 * Margin, 0, 0, 0};
        IsLarge(drawn) ? pages.push_back({rect}) : waiting.push_back(rect);
    }
    while (!waiting.empty()) pages.push_back(TakePage(waiting, drawings));

    const auto nameOf = [&](std::size_t page) { return name + "_" + std::to_string(page); };
    const auto sizeOf = [](const Rects& packed) {
        int right = 0, bottom = 0;
        for (const auto& rect : packed)
            right = std::max(right, rect.x + rect.w), bottom = std::max(bottom, rect.y + rect.h);
        return std::pair(WholeWhenHalvedTwice(right), WholeWhenHalvedTwice(bottom));
    };
    InParallel(pages.size(), [&](std::size_t i) {
        const auto [width, height] = sizeOf(pages[i]);
        for (int scale : {1, 2}) {
            stage::Picture page{width * scale, height * scale, {}};
            page.pixels.resize(static_cast<std::size_t>(page.width * page.height) * 4);
            for (const auto& rect : pages[i])
                Paste(drawings[static_cast<std::size_t>(rect.id)].pictures[static_cast<std::size_t>(scale - 1)], page,
                      (rect.x + Margin) * scale, (rect.y + Margin) * scale);
            stage::AtlasPage::Save(page, folder / (nameOf(i) + "@" + std::to_string(scale) + ".page"));
        }
    });

    nlohmann::json described = nlohmann::json::array(), sprites = nlohmann::json::object();
    for (std::size_t i = 0; i < pages.size(); ++i) {
        const auto [width, height] = sizeOf(pages[i]);
        described.push_back({{"name", nameOf(i)}, {"width", width}, {"height", height}});
        for (const auto& rect : pages[i]) {
            const Drawing& drawing = drawings[static_cast<std::size_t>(rect.id)];
            sprites[drawing.name] = Describe(drawing, i, rect.x + Margin, rect.y + Margin);
        }
    }
    return {{"pages", described}, {"sprites", sprites}};
}

}  // namespace content_build
