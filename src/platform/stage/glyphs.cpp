/*
 * Measures letters and draws their pictures with FreeType. Find looks a letter up by its look; a
 * new one goes through Make, which shapes and renders its outline, and Store, which copies it onto
 * a page shared by many letters. The measures come straight from the font files in units of the
 * letter size and touch no page. Tidy drops pages and found glyphs together and raises the
 * edition, by which holders of older glyphs can tell that their textures are gone.
 */
#include "platform/stage/glyphs.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <memory>
#include <stdexcept>
#include <vector>

#include "platform/stage/kerning_table.h"
#include "platform/stage/texture.h"

namespace stage {
namespace {

constexpr int PageSide = 1024;
constexpr int Gap = 2;  // between letters, so that smoothing never meets a neighbour
constexpr std::size_t MostPages = 8;
constexpr double Slant = 0.2;  // to the side for each part upwards
// In the order of FontWeight, whose values serve as places here, in Face and in Kerning.
constexpr std::array Files{"/usr/share/fonts/truetype/comfortaa/Comfortaa-Light.ttf",
                           "/usr/share/fonts/truetype/comfortaa/Comfortaa-Regular.ttf",
                           "/usr/share/fonts/truetype/comfortaa/Comfortaa-Bold.ttf"};

FT_Library Library() {
    static FT_Library library = [] {
        FT_Library made = nullptr;
        if (FT_Init_FreeType(&made)) throw std::runtime_error("The font library does not start");
        return made;
    }();
    return library;
}

// Opens each file at its first use and keeps it open. All callers share the face, so each loading
// overwrites the glyph that the last one left in it.
FT_Face Face(FontWeight weight) {
    static std::array<FT_Face, Files.size()> faces{};
    auto place = static_cast<std::size_t>(weight);
    if (!faces[place] && FT_New_Face(Library(), Files[place], 0, &faces[place]))
        throw std::runtime_error(std::string("No font in ") + Files[place]);
    return faces[place];
}

double InEms(FontWeight weight, FT_Pos units) { return static_cast<double>(units) / Face(weight)->units_per_EM; }

// White with this alpha, so that the text's colour can be laid on.
Picture White(int width, int height, const std::vector<std::uint8_t>& ink) {
    Picture picture{width, height, std::vector<std::uint8_t>(ink.size() * 4)};
    for (std::size_t i = 0; i < ink.size(); ++i) std::fill_n(&picture.pixels[i * 4], 4, ink[i]);
    return picture;
}

// Letters side by side in rows.
struct Page {
    std::vector<std::uint8_t> ink = std::vector<std::uint8_t>(PageSide * PageSide);
    // Holds on to this page's address, so a page must never move; hence the pointers in pages.
    Texture texture{[this] { return White(PageSide, PageSide, ink); }, Texture::Copies::None};
    int x = Gap, y = Gap, rowHeight = 0;

    // Finds room and leaves x and y there, but Store moves x on only after copying. At x = 1000 a
    // width of 30 would pass 1024, so a new row starts below the tallest letter of the old one.
    bool Place(int width, int height) {
        if (x + width + Gap > PageSide) x = Gap, y += rowHeight + Gap, rowHeight = 0;
        if (y + height + Gap > PageSide) return false;
        rowHeight = std::max(rowHeight, height);
        return true;
    }
};
std::vector<std::unique_ptr<Page>> pages;
std::map<std::pair<char32_t, Glyphs::Look>, Glyphs::Glyph> glyphs;
unsigned edition = 0;

Glyphs::Glyph Store(const FT_Bitmap& bitmap, int left, int top) {
    int width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
    // Blanks and letters too large for a page get no texture. The largest allowed, 1020, just fits
    // an empty page with its gaps, so placing on a new one below cannot fail.
    if (width == 0 || height == 0 || width > PageSide - 2 * Gap || height > PageSide - 2 * Gap) return {};
    if (pages.empty() || !pages.back()->Place(width, height)) {
        pages.push_back(std::make_unique<Page>());
        pages.back()->Place(width, height);
    }
    Page& page = *pages.back();
    std::vector<std::uint8_t> ink;
    for (int row = 0; row < height; ++row) {
        // Rows in the bitmap may be longer than the letter is wide, so they are copied one by one.
        const std::uint8_t* from = bitmap.buffer + row * bitmap.pitch;
        ink.insert(ink.end(), from, from + width);
        // The page keeps the ink as well, as its texture is made from it, while Change passes on
        // only the new letter.
        std::copy_n(from, width, &page.ink[static_cast<std::size_t>((page.y + row) * PageSide + page.x)]);
    }
    page.texture.Change(White(width, height, ink), page.x, page.y);
    constexpr double Faded = 0.5;  // pixels more on every side, as far as smoothing reaches
    auto part = [](double pixel) { return static_cast<float>(pixel / PageSide); };
    // The patch counts upwards from the line: a top of 10 and a height of 12 reach 2 below it,
    // before the faded edge.
    Glyphs::Glyph glyph{&page.texture,
                        {{left - Faded, top - height - Faded, left + width + Faded, top + Faded},
                         part(page.x - Faded),
                         part(page.y - Faded),
                         part(page.x + width + Faded),
                         part(page.y + height + Faded)}};
    page.x += width + Gap;
    return glyph;
}

Glyphs::Glyph Make(char32_t letter, const Glyphs::Look& look) {
    FT_Face face = Face(look.weight);
    FT_Set_Pixel_Sizes(face, 0, static_cast<FT_UInt>(look.pixels));
    // Asks for the outline, as a ready bitmap could be neither slanted nor stroked.
    if (FT_Load_Char(face, letter, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT)) return {};
    FT_Glyph shape = nullptr;
    if (FT_Get_Glyph(face->glyph, &shape)) return {};
    // In 16.16 fixed point, where 0x10000 is 1. A point 10 above the line moves 2 to the right.
    FT_Matrix slant{0x10000, static_cast<FT_Fixed>(Slant * 0x10000), 0, 0x10000};
    if (look.isSlanted) FT_Glyph_Transform(shape, &slant, nullptr);
    if (look.rim > 0) {
        FT_Stroker stroker = nullptr;
        FT_Stroker_New(Library(), &stroker);
        // The radius is in 64ths of a pixel, so a rim of 3 becomes 192.
        FT_Stroker_Set(stroker, look.rim * 64, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        // Takes the outer border only and replaces the shape, freeing the old one.
        FT_Glyph_StrokeBorder(&shape, stroker, false, true);
        FT_Stroker_Done(stroker);
    }
    Glyphs::Glyph glyph;
    if (FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
        auto* drawn = reinterpret_cast<FT_BitmapGlyph>(shape);
        glyph = Store(drawn->bitmap, drawn->left, drawn->top);
    }
    // Frees the bitmap, or the outline if rendering failed, as shape then still holds that.
    FT_Done_Glyph(shape);
    return glyph;
}

}  // namespace

bool Glyphs::Has(char32_t letter) { return FT_Get_Char_Index(Face(FontWeight::Bold), letter) != 0; }

double Glyphs::Advance(FontWeight weight, char32_t letter) {
    // A letter that fails to load stays at 0 and is not tried again.
    static std::map<std::pair<FontWeight, char32_t>, double> known;
    auto [found, isNew] = known.try_emplace({weight, letter});
    if (isNew && FT_Load_Char(Face(weight), letter, FT_LOAD_NO_SCALE) == 0)
        found->second = InEms(weight, Face(weight)->glyph->metrics.horiAdvance);
    return found->second;
}

double Glyphs::Kerning(FontWeight weight, char32_t left, char32_t right) {
    static std::array tables{KerningTable(Files[0]), KerningTable(Files[1]), KerningTable(Files[2])};
    return tables[static_cast<std::size_t>(weight)].Between(left, right);
}

double Glyphs::Ascent() { return InEms(FontWeight::Bold, Face(FontWeight::Bold)->ascender); }
double Glyphs::LineHeight() { return InEms(FontWeight::Bold, Face(FontWeight::Bold)->height); }

int Glyphs::SizeFor(double pixels) {
    // Larger letters come in coarser steps, so growing text needs fewer pictures: 101 gives 100,
    // and 200 gives 208.
    int step = pixels <= 48 ? 1 : pixels <= 96 ? 2 : pixels <= 192 ? 4 : 16;
    return std::clamp(static_cast<int>(std::lround(pixels / step)) * step, 4, 320);
}

// Blanks and failures are remembered too. The texture in the result lives only until Tidy clears
// the pages.
Glyphs::Glyph Glyphs::Find(char32_t letter, const Look& look) {
    auto [found, isNew] = glyphs.try_emplace({letter, look});
    if (isNew) found->second = Make(letter, look);
    return found->second;
}

void Glyphs::Tidy() {
    if (pages.size() <= MostPages) return;
    ++edition;
    // Glyphs point to textures inside the pages, so neither may outlive the other.
    glyphs.clear();
    pages.clear();
}

unsigned Glyphs::Edition() { return edition; }

}  // namespace stage
