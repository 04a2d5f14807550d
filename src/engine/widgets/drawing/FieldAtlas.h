#pragma once
#include <cstdint>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/widgets/drawing/Icon.h"
#include "engine/widgets/text/Font.h"

// A texture atlas: letters and shapes as distance fields, side by side. Each is drawn when it is first needed.
class FieldAtlas {
public:
    static constexpr int Size = 2048;
    static constexpr float ShapeReach = 1.25f; // a shape's field covers a box from -1.25 to 1.25 of its half size
    static constexpr float ShapeRange = 0.25f; // and knows distances up to this

    struct Entry {
        int x = 0, y = 0, width = 0, height = 0, left = 0, top = 0; // pixels, rows from the top
        Vec4 Corners() const { return Vec4(x, y + height, x + width, y) / static_cast<float>(Size); } // low to high
    };
    const Entry& Letter(const Font& font, std::uint32_t glyph);
    const Entry& Shape(const std::string& name, const IconShape& shape);

    const std::vector<std::uint8_t>& Pixels() const { return _pixels; }
    unsigned Version() const { return _version; } // grows with each new entry

private:
    Entry Put(int width, int height, const std::uint8_t* pixels);

    std::vector<std::uint8_t> _pixels = std::vector<std::uint8_t>(std::size_t{Size} * Size);
    std::unordered_map<std::uint32_t, Entry> _letters;
    std::unordered_map<std::string, Entry> _shapes;
    int _x = 1, _y = 1, _rowHeight = 0;
    unsigned _version = 0;
};
