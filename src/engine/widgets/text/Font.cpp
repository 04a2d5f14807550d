#include "engine/widgets/text/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ft.h>
#include <hb.h>

#include <algorithm>
#include <cmath>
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

std::string Font::Known(const std::string& text) {
    static constexpr std::uint32_t Missing = 0;
    std::string known;
    std::vector<Letter> letters = Shape(text).letters; // accents may be part of the one before
    std::ranges::sort(letters, {}, &Letter::byte);     // some scripts run from the right
    for (std::size_t i = 0; i < letters.size(); ++i) {
        const std::size_t end = i + 1 < letters.size() ? letters[i + 1].byte : text.size();
        if (letters[i].glyph != Missing) known += text.substr(letters[i].byte, end - letters[i].byte);
    }
    return known;
}

// Carries squared distances on along rows (a step of 1) or columns (that of a row): each pixel gets the least of what
// others on its line know and how far away they are.
static std::vector<float> CarriedOn(const std::vector<float>& known, std::ptrdiff_t step) {
    std::vector<float> nearest = known;
    const std::ptrdiff_t count = std::ssize(known);
    for (std::ptrdiff_t away = 1; away <= Font::Spread; ++away)
        for (const std::ptrdiff_t other : {away * step, -away * step})
            for (std::ptrdiff_t i = std::max(-other, std::ptrdiff_t{0}); i < std::min(count, count - other); ++i) {
                float& here = nearest[static_cast<std::size_t>(i)];
                here = std::min(here, known[static_cast<std::size_t>(i + other)] + static_cast<float>(away * away));
            }
    return nearest;
}

Font::Field Font::DrawField(std::uint32_t glyph) const {
    // Drawn first and measured then: where outlines overlap, distances between them would be wrong. FreeType could
    // measure, too, but takes milliseconds for a letter.
    const FT_GlyphSlot letter = _library->face->glyph;
    const FT_Bitmap& drawn = letter->bitmap;
    if (FT_Load_Glyph(_library->face, glyph, FT_LOAD_NO_HINTING) || FT_Render_Glyph(letter, FT_RENDER_MODE_NORMAL) ||
        !drawn.width)
        return {}; // a space
    Field field{static_cast<int>(drawn.width) + 2 * Spread,
                static_cast<int>(drawn.rows) + 2 * Spread,
                letter->bitmap_left - Spread,
                letter->bitmap_top + Spread,
                {}};
    static constexpr float Far = 1e6f;
    const auto size = static_cast<std::size_t>(field.width * field.height);
    std::vector<float> toInside(size, Far), toOutside(size, 0); // squared; pixels on the outline are part of both
    for (int y = 0; y < static_cast<int>(drawn.rows); ++y)
        for (int x = 0; x < static_cast<int>(drawn.width); ++x) {
            const float covered = static_cast<float>(drawn.buffer[y * drawn.pitch + x]) / 255;
            const auto at = static_cast<std::size_t>((y + Spread) * field.width + x + Spread);
            if (covered > 0) toInside[at] = std::pow(std::max(0.5f - covered, 0.f), 2.f);
            toOutside[at] = covered < 1 ? std::pow(std::max(covered - 0.5f, 0.f), 2.f) : Far;
        }
    toInside = CarriedOn(CarriedOn(toInside, 1), field.width);
    toOutside = CarriedOn(CarriedOn(toOutside, 1), field.width);
    field.pixels.reserve(size);
    for (std::size_t i = 0; i < size; ++i) {
        const float outside = std::sqrt(toInside[i]) - std::sqrt(toOutside[i]);
        field.pixels.push_back(
            static_cast<std::uint8_t>(std::lround(std::clamp(0.5f - outside / (2 * Spread), 0.f, 1.f) * 255)));
    }
    return field;
}
