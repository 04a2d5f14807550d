#include "engine/widgets/text/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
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

namespace {

// The outline of a letter in short straight pieces, in pixels from its origin, y upwards.
class OutlinePieces {
public:
    struct Piece {
        Vec2 from, to;
    };
    std::vector<Piece> pieces;

    explicit OutlinePieces(FT_Outline& outline) {
        static constexpr FT_Outline_Funcs Ways{
            [](const FT_Vector* to, void* self) { return Self(self).Begin(Pixels(*to)); },
            [](const FT_Vector* to, void* self) { return Self(self).Add({Pixels(*to)}); },
            [](const FT_Vector* by, const FT_Vector* to, void* self) {
                return Self(self).Add({Pixels(*by), Pixels(*to)});
            },
            [](const FT_Vector* by, const FT_Vector* then, const FT_Vector* to, void* self) {
                return Self(self).Add({Pixels(*by), Pixels(*then), Pixels(*to)});
            },
            0,
            0};
        FT_Outline_Decompose(&outline, &Ways, this);
    }

private:
    static OutlinePieces& Self(void* self) { return *static_cast<OutlinePieces*>(self); }
    static Vec2 Pixels(const FT_Vector& place) { return Vec2(place.x, place.y) / 64.f; }

    int Begin(Vec2 at) {
        _at = at;
        return 0;
    }

    // A curve from where the last one ended, drawn towards these points and to the last of them.
    int Add(std::vector<Vec2> points) {
        static constexpr float Longest = 3; // pixels
        points.insert(points.begin(), _at);
        float length = 0;
        for (std::size_t i = 1; i < points.size(); ++i) length += glm::distance(points[i - 1], points[i]);
        const int count = std::max(static_cast<int>(std::ceil(length / Longest)), 1);
        for (int i = 1; i <= count; ++i) {
            std::vector<Vec2> between = points;
            while (between.size() > 1) {
                for (std::size_t j = 1; j < between.size(); ++j)
                    between[j - 1] =
                        glm::mix(between[j - 1], between[j], static_cast<float>(i) / static_cast<float>(count));
                between.pop_back();
            }
            pieces.push_back({_at, between.front()});
            _at = between.front();
        }
        return 0;
    }
    Vec2 _at{0};
};

float DistanceSquared(const OutlinePieces::Piece& piece, Vec2 from) {
    const Vec2 along = piece.to - piece.from, to = from - piece.from;
    const float length = glm::dot(along, along);
    const Vec2 away = to - along * (length > 0 ? glm::clamp(glm::dot(to, along) / length, 0.f, 1.f) : 0);
    return glm::dot(away, away);
}

} // namespace

Font::Field Font::DrawField(std::uint32_t glyph) const {
    const FT_GlyphSlot letter = _library->face->glyph;
    if (FT_Load_Glyph(_library->face, glyph, FT_LOAD_NO_HINTING)) return {};
    const OutlinePieces outline(letter->outline);
    const FT_Bitmap& drawn = letter->bitmap;
    if (FT_Render_Glyph(letter, FT_RENDER_MODE_NORMAL) || !drawn.width) return {}; // a space
    Field field{static_cast<int>(drawn.width) + 2 * Spread,
                static_cast<int>(drawn.rows) + 2 * Spread,
                letter->bitmap_left - Spread,
                letter->bitmap_top + Spread,
                {}};
    const auto covered = [&](int x, int y) { // by the letter, from 0 to 255
        x -= Spread;
        y -= Spread;
        const bool isDrawn = x >= 0 && y >= 0 && x < static_cast<int>(drawn.width) && y < static_cast<int>(drawn.rows);
        return isDrawn ? drawn.buffer[y * drawn.pitch + x] : 0;
    };
    const auto isWithin = [&](Vec2 place) { // where outlines overlap, a piece can lie in the middle of the letter
        const int x = static_cast<int>(place.x), y = static_cast<int>(place.y);
        return covered(x, y) == 255 && covered(x - 1, y) == 255 && covered(x + 1, y) == 255 &&
               covered(x, y - 1) == 255 && covered(x, y + 1) == 255;
    };

    std::vector<float> distances(static_cast<std::size_t>(field.width * field.height), Spread * Spread); // squared
    const auto inField = [&](Vec2 place) {
        return Vec2(place.x - static_cast<float>(field.left), static_cast<float>(field.top) - place.y);
    };
    for (const auto& [from, to] : outline.pieces) {
        const OutlinePieces::Piece piece{inField(from), inField(to)};
        if (isWithin((piece.from + piece.to) / 2.f)) continue;
        const Vec2 low = glm::max(glm::min(piece.from, piece.to) - float{Spread}, Vec2(0));
        const Vec2 high = glm::min(glm::max(piece.from, piece.to) + float{Spread}, Vec2(field.width, field.height));
        for (int y = static_cast<int>(low.y); y < static_cast<int>(high.y); ++y)
            for (int x = static_cast<int>(low.x); x < static_cast<int>(high.x); ++x) {
                float& nearest = distances[static_cast<std::size_t>(y * field.width + x)];
                nearest = std::min(nearest, DistanceSquared(piece, Vec2(x, y) + 0.5f));
            }
    }
    field.pixels.reserve(distances.size());
    for (int y = 0; y < field.height; ++y)
        for (int x = 0; x < field.width; ++x) {
            const float away = std::sqrt(distances[static_cast<std::size_t>(y * field.width + x)]) / (2 * Spread);
            const float inside = covered(x, y) > 127 ? away : -away;
            field.pixels.push_back(static_cast<std::uint8_t>(std::lround((0.5f + inside) * 255)));
        }
    return field;
}
