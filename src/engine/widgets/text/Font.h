#pragma once
#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/scene/Math.h"

inline constexpr const char* GameFont = "fonts/Quicksand-Bold.ttf"; // in assets/

// The font of the game: how wide a text is, known without a window, and the letters (glyphs) themselves for whoever
// draws. Lengths are parts of the size of the letters.
class Font {
public:
    explicit Font(const std::filesystem::path& file);
    ~Font();
    Font(const Font&) = delete;

    struct Letter {
        std::uint32_t glyph;
        std::uint32_t byte; // where in the text it begins
        Vec2 place;         // of its origin, from that of the text
    };
    struct Run {
        std::vector<Letter> letters;
        float width = 0;
    };
    const Run& Shape(const std::string& text);  // valid until the next call
    std::string Known(const std::string& text); // without letters that the font lacks
    float CapitalHeight() const { return _capitalHeight; }

    // The distance to the outline round a letter: half inside and outside at 0.5, 0 and 1 when `Spread` away.
    static constexpr int Em = 72, Spread = 14; // pixels
    struct Field {
        int width = 0, height = 0, left = 0, top = 0;
        std::vector<std::uint8_t> pixels; // rows from the top
    };
    Field DrawField(std::uint32_t glyph) const;

private:
    struct Library; // FreeType and HarfBuzz
    std::unique_ptr<Library> _library;
    float _capitalHeight = 0;
    std::unordered_map<std::string, Run> _runs;
};
