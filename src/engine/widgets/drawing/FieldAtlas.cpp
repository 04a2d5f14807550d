#include "engine/widgets/drawing/FieldAtlas.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace {

// Negative inside.
float DistanceTo(const IconShape& shape, Vec2 from) {
    const std::vector<Vec2>& points = shape.points;
    float nearest = std::numeric_limits<float>::max();
    bool isInside = false;
    for (std::size_t i = 0, j = points.size() - 1; i < points.size(); j = i++) {
        const Vec2 side = points[j] - points[i], to = from - points[i];
        const float along = glm::clamp(glm::dot(to, side) / glm::dot(side, side), 0.f, 1.f);
        nearest = std::min(nearest, glm::length(to - side * along));
        const bool crosses = (points[i].y > from.y) != (points[j].y > from.y);
        if (crosses && from.x < points[i].x + side.x * to.y / side.y) isInside = !isInside;
    }
    float distance = (isInside ? -nearest : nearest) - shape.round;
    for (const Vec3& hole : shape.holes) distance = std::max(distance, hole.z - glm::length(from - Vec2(hole)));
    return distance;
}

} // namespace

const FieldAtlas::Entry& FieldAtlas::Letter(const Font& font, std::uint32_t glyph) {
    const auto [it, isNew] = _letters.try_emplace(glyph);
    if (isNew) {
        const Font::Field field = font.DrawField(glyph);
        if (field.width) it->second = Put(field.width, field.height, field.pixels.data());
        it->second.left = field.left;
        it->second.top = field.top;
    }
    return it->second;
}

const FieldAtlas::Entry& FieldAtlas::Shape(const std::string& name, const IconShape& shape) {
    const auto [it, isNew] = _shapes.try_emplace(name);
    if (isNew) {
        static constexpr int Cell = 128;
        std::vector<std::uint8_t> pixels;
        pixels.reserve(std::size_t{Cell} * Cell);
        const auto place = [](int i) { return ((static_cast<float>(i) + 0.5f) / Cell * 2 - 1) * ShapeReach; };
        for (int y = 0; y < Cell; ++y)
            for (int x = 0; x < Cell; ++x) {
                const float near = 0.5f - DistanceTo(shape, {place(x), -place(y)}) / ShapeRange / 2;
                pixels.push_back(static_cast<std::uint8_t>(std::lround(glm::clamp(near, 0.f, 1.f) * 255)));
            }
        it->second = Put(Cell, Cell, pixels.data());
    }
    return it->second;
}

FieldAtlas::Entry FieldAtlas::Put(int width, int height, const std::uint8_t* pixels) {
    if (_x + width + 1 > Size) {
        _x = 1;
        _y += _rowHeight + 1;
        _rowHeight = 0;
    }
    if (_y + height + 1 > Size) throw std::length_error("no room for more letters");
    for (int y = 0; y < height; ++y)
        std::copy_n(pixels + std::ptrdiff_t{y} * width, width, _pixels.begin() + std::ptrdiff_t{_y + y} * Size + _x);
    const Entry entry{_x, _y, width, height};
    _x += width + 1;
    _rowHeight = std::max(_rowHeight, height);
    ++_version;
    return entry;
}
