/*
 * Turns the text of an SVG into a Drawing: its size, pivot, border and outline, and its pixels at
 * one and at two pixels a point. Once librsvg has parsed the text, Draw reads and checks the
 * numbers of the root element, looks for references that lead nowhere, and only then paints. The
 * small painting decides whether the drawing is blank, which part has ink and where the outline
 * runs; the large one is cut to the same part, doubled. Draw puts the group and name in front of
 * whatever reason a step throws.
 */
#include "content_build/drawing.h"

#include <cairo.h>
#include <librsvg/rsvg.h>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <memory>
#include <sstream>
#include <stdexcept>

#include "content_build/outline.h"
#include "content_build/source_files.h"
#include "platform/known_words.h"

namespace content_build {
namespace {

// Holds for the small size, in points; the large painting may reach 8192 pixels a side.
constexpr int LargestSide = 4096;

using Painted = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;

// Scales the document to fit the given width and height, so one handle serves both sizes. A new
// image surface begins fully transparent, which lets IsBlank and Inked tell painted pixels from
// the rest.
Painted Paint(RsvgHandle* svg, int width, int height) {
    Painted surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy);
    std::unique_ptr<cairo_t, decltype(&cairo_destroy)> context(cairo_create(surface.get()), cairo_destroy);
    RsvgRectangle all{0, 0, static_cast<double>(width), static_cast<double>(height)};
    GError* error = nullptr;
    if (!rsvg_handle_render_document(svg, context.get(), &all, &error)) {
        // The message belongs to the error, so it is copied before the error is freed.
        std::string reason = error ? error->message : "unknown";
        g_clear_error(&error);
        throw std::runtime_error(reason);
    }
    // Cairo wants a flush before its pixels are read directly, as Cut does.
    cairo_surface_flush(surface.get());
    return surface;
}

stage::Picture Cut(const Painted& surface, const Rect& part) {
    stage::Picture cut{part.width, part.height, {}};
    cut.pixels.resize(static_cast<std::size_t>(part.width * part.height) * 4);
    // A row in the surface may be longer than its pixels, so rows are stepped by the stride, not
    // by width * 4.
    const int stride = cairo_image_surface_get_stride(surface.get());
    const unsigned char* row = cairo_image_surface_get_data(surface.get()) + part.y * stride + part.x * 4;
    std::uint8_t* to = cut.pixels.data();
    for (int y = 0; y < part.height; ++y, row += stride)
        for (int x = 0; x < part.width; ++x, to += 4) {
            std::uint32_t pixel;  // alpha, red, green and blue, from its highest byte on
            std::memcpy(&pixel, row + x * 4, sizeof pixel);
            // Swaps red and blue while alpha and green stay: 0xFFFF8000 becomes 0xFF0080FF, which
            // a little-endian machine stores as FF 80 00 FF, red first and alpha last. The colours
            // stay multiplied by alpha, as cairo keeps them.
            pixel = (pixel & 0xFF00FF00) | (pixel >> 16 & 0xFF) | (pixel & 0xFF) << 16;
            std::memcpy(to, &pixel, sizeof pixel);
        }
    return cut;
}

// Finds the smallest rectangle around all pixels with any alpha, then adds a pixel on each side
// where the picture has room. With ink in columns 3 to 5 of 10, left is 3 and right is 6, one past
// the ink; the result begins at 2 and is 5 wide. Without ink it is a single pixel, so that a cut
// is never empty.
Rect Inked(const stage::Picture& picture) {
    int left = picture.width, top = picture.height, right = 0, bottom = 0;
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            if (!picture.pixels[static_cast<std::size_t>(y * picture.width + x) * 4 + 3]) continue;
            left = std::min(left, x), right = std::max(right, x + 1);
            top = std::min(top, y), bottom = std::max(bottom, y + 1);
        }
    if (left >= right) return {0, 0, 1, 1};
    left = std::max(left - 1, 0), top = std::max(top - 1, 0);  // room for soft edges at the larger size
    return {left, top, std::min(right + 1, picture.width) - left, std::min(bottom + 1, picture.height) - top};
}

// A colour or shape that isn't there is drawn as nothing, without a word.
void LookForNames(const std::string& svg) {
    const auto each = [&](std::string_view before, char end, const auto& visit) {
        for (std::size_t at = svg.find(before); at != svg.npos; at = svg.find(before, at)) {
            at += before.size();
            visit(std::string_view(svg).substr(at, svg.find(end, at) - at));
        }
    };
    std::vector<std::string_view> known;
    // The space in front keeps attributes such as data-id from counting as names. All names are
    // gathered before the first look-up, since a reference may stand before what it refers to.
    each(" id=\"", '"', [&](std::string_view name) { known.push_back(name); });
    const auto find = [&](std::string_view name) {
        if (std::ranges::count(known, name) == 0)
            throw std::runtime_error("there is no " + std::string(name) + " in it" + platform::InPlaceOf(name, known));
    };
    each("url(#", ')', find);
    each("href=\"#", '"', find);
}

bool IsBlank(const stage::Picture& picture) {
    return std::ranges::none_of(picture.pixels, [](auto part) { return part > 0; });
}

// Only tiny drawings, pictures of a movement, and parts of tiles that join may show nothing.
bool MayBeBlank(const Rect& size, const std::string& group) {
    constexpr int Smallest = 16;
    return size.width <= Smallest || group == "frames" || group == "posed" || group == "joined";
}

void CheckBorder(const std::vector<double>& border, const Rect& size) {
    if (border.empty()) return;
    if (border.size() != 4) throw std::runtime_error("its border needs four sides");
    // Left and right share the width, bottom and top the height: at a width of 100, sides of 60
    // and 40 just fit, 60 and 41 don't.
    if (std::ranges::min(border) < 0 || border[0] + border[2] > size.width || border[1] + border[3] > size.height)
        throw std::runtime_error("its border is larger than the picture");
}

}  // namespace

std::vector<double> RootNumbers(const std::string& svg, const std::string& attribute) {
    // Without a root this is the end of the text, which leaves the root empty and gives no
    // numbers; npos would make substr throw.
    std::size_t start = std::min(svg.find("<svg"), svg.size());
    std::string root = svg.substr(start, svg.find('>', start) - start);
    std::size_t at = root.find(attribute + "=");
    if (at == std::string::npos) return {};
    at += attribute.size() + 1;
    // The character at this place is the opening quote, single or double, and the value runs to
    // the next one of its kind.
    std::string list = root.substr(at + 1, root.find(root[at], at + 1) - at - 1);
    std::replace(list.begin(), list.end(), ',', ' ');
    std::istringstream in(list);
    // Decimals are written with a point in SVG, whatever the locale of the program.
    in.imbue(std::locale::classic());
    std::vector<double> numbers;
    for (double number; in >> number;) numbers.push_back(number);
    return numbers;
}

Drawing Draw(const std::filesystem::path& file, const std::string& group) {
    return Draw(file.stem(), ReadText(file), group);
}

Drawing Draw(const std::string& name, const std::string& text, const std::string& group) try {
    GError* error = nullptr;
    std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> svg(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(text.data()), text.size(), &error), g_object_unref);
    if (!svg) {
        std::string reason = error ? error->message : "unknown";
        g_clear_error(&error);
        throw std::runtime_error(reason);
    }
    std::vector<double> box = RootNumbers(text, "viewBox");
    if (box.size() != 4) throw std::runtime_error("it has no viewBox");

    Drawing drawing;
    drawing.name = name;
    drawing.group = group;
    drawing.size = {0, 0, static_cast<int>(std::lround(box[2])), static_cast<int>(std::lround(box[3]))};
    if (drawing.size.width < 1 || drawing.size.height < 1 || drawing.size.width > LargestSide ||
        drawing.size.height > LargestSide)
        throw std::runtime_error("its size can't be drawn");
    bool hasPivot = box[0] != 0 || box[1] != 0;
    // A view box of -50 -40 100 80 puts the pivot at 50 40, where its point 0 0 lies; 0 0 100 80
    // gives 50 40 too, as the middle.
    drawing.pivotX = hasPivot ? -box[0] : box[2] / 2;
    drawing.pivotY = hasPivot ? -box[1] : box[3] / 2;
    drawing.border = RootNumbers(text, "data-border");
    CheckBorder(drawing.border, drawing.size);
    LookForNames(text);

    const Painted paintedSmall = Paint(svg.get(), drawing.size.width, drawing.size.height);
    const stage::Picture small = Cut(paintedSmall, drawing.size);
    if (IsBlank(small) && !MayBeBlank(drawing.size, group)) throw std::runtime_error("nothing is drawn in it");
    // Border widths are measured from the edges of the whole drawing, so a drawing with a border
    // is not cut down to its ink.
    drawing.drawn = drawing.border.empty() ? Inked(small) : drawing.size;
    // Traced on the uncut picture, so the points count from the corner of the whole drawing, not
    // of its drawn part.
    drawing.outline = TraceOutline(small);
    const Rect& drawn = drawing.drawn;
    drawing.pictures.push_back(Cut(paintedSmall, drawn));
    const Painted paintedLarge = Paint(svg.get(), drawing.size.width * 2, drawing.size.height * 2);
    // Doubling the small rectangle, instead of looking for ink again, keeps both pictures on
    // exactly the same part.
    drawing.pictures.push_back(Cut(paintedLarge, {drawn.x * 2, drawn.y * 2, drawn.width * 2, drawn.height * 2}));
    return drawing;
} catch (const std::exception& reason) {
    throw std::runtime_error(group + "/" + name + ".svg can't be drawn: " + reason.what());
}

}  // namespace content_build
