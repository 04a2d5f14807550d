#include "engine/widgets/text/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_MODULE_H
#include <hb-ft.h>
#include <hb.h>

#include <algorithm>
#include <stdexcept>

struct Font::Library {
    FT_Library freetype = nullptr;
    FT_Face face = nullptr;
    hb_font_t* shaper = nullptr;
    ~Library() {
        if (shaper) hb_font_destroy(shaper);
        if (face) FT_Done_Face(face);
        if (freetype) FT_Done_FreeType(freetype);
    }
};

Font::Font(const std::filesystem::path& file) : _library(std::make_unique<Library>()) {
    Library& l = *_library;
    if (FT_Init_FreeType(&l.freetype) || FT_New_Face(l.freetype, file.c_str(), 0, &l.face) ||
        FT_Set_Pixel_Sizes(l.face, 0, Em))
        throw std::runtime_error("can't read the font " + file.string());
    int spread = Spread;
    for (const char* module : {"sdf", "bsdf"}) FT_Property_Set(l.freetype, module, "spread", &spread);
    l.shaper = hb_ft_font_create_referenced(l.face);
    hb_ft_font_set_load_flags(l.shaper, FT_LOAD_NO_HINTING);
    if (!FT_Load_Char(l.face, 'H', FT_LOAD_NO_HINTING))
        _capitalHeight = static_cast<float>(l.face->glyph->metrics.height) / 64 / Em;
}

Font::~Font() = default;

const Font::Run& Font::Shape(const std::string& text) {
    static constexpr std::size_t Enough = 4000; // counters never show the same amount for long
    if (_runs.size() > Enough) _runs.clear();
    const auto [it, isNew] = _runs.try_emplace(text);
    Run& run = it->second;
    if (!isNew) return run;

    const std::unique_ptr<hb_buffer_t, decltype(&hb_buffer_destroy)> buffer(hb_buffer_create(), hb_buffer_destroy);
    hb_buffer_add_utf8(buffer.get(), text.data(), static_cast<int>(text.size()), 0, -1);
    hb_buffer_guess_segment_properties(buffer.get());
    hb_shape(_library->shaper, buffer.get(), nullptr, 0);
    unsigned count = 0;
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer.get(), &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer.get(), &count);
    const auto part = [](int length) { return static_cast<float>(length) / 64 / Em; };
    for (unsigned i = 0; i < count; ++i) {
        run.letters.push_back(
            {glyphs[i].codepoint, glyphs[i].cluster, {run.width + part(places[i].x_offset), part(places[i].y_offset)}});
        run.width += part(places[i].x_advance);
    }
    return run;
}

Font::Field Font::DrawField(std::uint32_t glyph) const {
    const FT_Face face = _library->face;
    // Drawn first and measured then: where outlines overlap, distances between them would be wrong.
    if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING) || FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL) ||
        !face->glyph->bitmap.width || FT_Render_Glyph(face->glyph, FT_RENDER_MODE_SDF))
        return {}; // a space
    const FT_Bitmap& drawn = face->glyph->bitmap;
    Field field{static_cast<int>(drawn.width),
                static_cast<int>(drawn.rows),
                face->glyph->bitmap_left,
                face->glyph->bitmap_top,
                {}};
    field.pixels.reserve(std::size_t{drawn.width} * drawn.rows);
    for (int y = 0; y < field.height; ++y) {
        const std::uint8_t* row = drawn.buffer + y * drawn.pitch;
        field.pixels.insert(field.pixels.end(), row, row + field.width);
    }
    return field;
}
