/*
 * Asks HarfBuzz how far a pair of letters departs from their plain advances, and keeps each
 * answer. The constructor loads the font once; Between measures a pair when it is first asked for
 * and reads it from the map after that.
 */
#include "platform/stage/kerning_table.h"

#include <hb.h>

#include <array>
#include <cstdint>

namespace stage {

KerningTable::KerningTable(const char* fontFile) {
    hb_blob_t* file = hb_blob_create_from_file(fontFile);
    hb_face_t* face = hb_face_create(file, 0);
    // The font keeps a reference to the face, and the face one to the blob, so both can be let go
    // below.
    font = {hb_font_create(face), hb_font_destroy};
    hb_face_destroy(face);
    hb_blob_destroy(file);
}

double KerningTable::Between(char32_t left, char32_t right) {
    if (left == ' ' || right == ' ') return 0;  // so that a word is as wide inside a line as at its ends
    auto [found, isNew] = known.try_emplace({left, right});
    if (isNew) found->second = Measure(left, right);
    return found->second;
}

double KerningTable::Measure(char32_t left, char32_t right) const {
    const std::array<std::uint32_t, 2> pair{left, right};
    hb_buffer_t* letters = hb_buffer_create();
    hb_buffer_add_utf32(letters, pair.data(), 2, 0, 2);
    hb_buffer_guess_segment_properties(letters);
    hb_shape(font.get(), letters, nullptr, 0);
    unsigned count = 0;
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(letters, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(letters, &count);
    hb_position_t further = 0;
    for (unsigned i = 0; i < count; ++i)
        further += places[i].x_advance - hb_font_get_glyph_h_advance(font.get(), glyphs[i].codepoint);
    hb_buffer_destroy(letters);
    // A new font's scale is its units per em, so -100 in a font of 1000 becomes -0.1.
    return static_cast<double>(further) / hb_face_get_upem(hb_font_get_face(font.get()));
}

}  // namespace stage
