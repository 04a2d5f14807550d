#include "engine/widgets/drawing/Sheet.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/drawing/WidgetArt.h"

static glm::u8vec4 Bytes(Color color) { return glm::u8vec4(glm::clamp(color, 0.f, 1.f) * 255.f + 0.5f); }

static Vec2 Turned(Vec2 v, float degrees) {
    const float angle = glm::radians(degrees), c = std::cos(angle), s = std::sin(angle);
    return {c * v.x - s * v.y, s * v.x + c * v.y};
}

void Sheet::Clear() {
    _quads.clear();
    _models.clear();
    _sceneries.clear();
}

void Sheet::Begin(const Rect& rect, float alpha, const ClipArea& clip, const ToneColors* tone,
                  const PressedLook& pressed) {
    _world = rect.Owner().World();
    if (pressed.size != 1) {
        const Vec3 middle(pressed.middle, 0);
        _world = glm::translate(glm::scale(glm::translate(Mat4(1), middle), Vec3(pressed.size)), -middle) * _world;
    }
    _alpha = alpha;
    _pressedBy = pressed.depth;
    _clip = clip;
    _tone = tone;
}

SheetQuad& Sheet::Add(SheetQuad::Kind kind, Vec2 middle, Vec2 half, const Gradient& color, float turn) {
    const glm::mat2 toScreen{Vec2(_world[0]), Vec2(_world[1])};
    SheetQuad& quad = _quads.emplace_back();
    quad.right = toScreen * (turn == 0 ? Vec2(1, 0) : Turned({1, 0}, turn));
    quad.up = toScreen * (turn == 0 ? Vec2(0, 1) : Turned({0, 1}, turn));
    quad.middle = Vec2(_world[3]) + toScreen * middle;
    quad.half = half;
    quad.clip = Vec4(_clip.low, _clip.high);
    quad.clipFade = _clip.fade;
    quad.alpha = _alpha;
    quad.kind = kind;
    quad.top = Bytes(color.top);
    quad.bottom = Bytes(color.bottom);
    return quad;
}

void Sheet::Box(Vec2 middle, Vec2 size, const Gradient& color, const BoxLook& look) {
    const Vec2 half = size * 0.5f;
    if (half.x <= 0 || half.y <= 0) return;
    SheetQuad& quad = Add(SheetQuad::Box, middle, half, color, look.turn);
    quad.radius = glm::min(look.radius, Vec2(std::min(half.x, half.y)));
    quad.edge = look.edge;
    quad.edgeColor = Bytes(look.edgeColor);
    quad.shadow = look.shadow;
    quad.fade = look.fade;
}

void Sheet::Shape(const std::string& name, Vec2 middle, Vec2 half, const Gradient& color, float turn, float fade) {
    if (art.ShapeOf(name).points.empty()) { // rays: a field is too coarse for lines that meet
        static constexpr float Rays = 12;
        SheetQuad& quad = Add(SheetQuad::Light, middle, half, color, turn);
        quad.edge = Rays;
        quad.fade = fade;
        return;
    }
    SheetQuad& quad = Add(SheetQuad::Field, middle, half * FieldAtlas::ShapeReach, color, turn);
    quad.source = art.atlas.Shape(name, art.ShapeOf(name)).Corners();
    quad.radius = {0, std::min(half.x, half.y) * 2 * FieldAtlas::ShapeRange};
    quad.fade = fade;
}

void Sheet::Letter(std::uint32_t glyph, Vec2 place, float size, Color color, float weight) {
    const FieldAtlas::Entry& entry = art.atlas.Letter(art.font, glyph);
    if (!entry.width) return;
    const float pixel = size / Font::Em;
    const Vec2 half = Vec2(entry.width, entry.height) * pixel * 0.5f;
    const Vec2 corner = place + Vec2(entry.left, entry.top) * pixel;
    SheetQuad& quad = Add(SheetQuad::Field, corner + Vec2(half.x, -half.y), half, color);
    quad.source = entry.Corners();
    quad.radius = {weight, 2 * Font::Spread * pixel};
}

void Sheet::Icon(const IconName& icon, Vec2 middle, Vec2 size, Color tint) {
    const Vec2 unit = size * 0.5f;
    for (const IconPart& part : art.Of(icon)) {
        const bool fades = part.edgeColor.a == 0; // an edge without a colour is where the part fades away
        const float edge = fades ? 0 : part.edge * unit.y, fade = fades ? part.edge : 0;
        const Gradient color(part.color.top * tint, part.color.bottom * tint);
        const Vec2 at = middle + part.at * unit, half = part.half * unit;
        if (!part.text.empty()) {
            const float letters = half.y * 2;
            const Font::Run run = art.font.Shape(part.text);
            const Vec2 start = at - Vec2(run.width, art.font.CapitalHeight()) * letters * 0.5f;
            for (const Font::Letter& letter : run.letters) {
                const Vec2 place = start + letter.place * letters;
                if (part.edge > 0) Letter(letter.glyph, place, letters, part.edgeColor * tint, part.edge * unit.y);
                Letter(letter.glyph, place, letters, color.top, 0);
            }
        } else if (part.shape.empty()) {
            Box(at, half * 2.f, color, {Vec2(part.round * unit.y), edge, part.edgeColor * tint, 0, part.turn, fade});
        } else {
            Shape(part.shape, at, half, color, part.turn, fade);
        }
    }
}

void Sheet::TurnedIcon(const IconName& icon, Vec2 middle, float size, float wide, Color tint) {
    const Mat4 upright = _world;
    _world = glm::scale(glm::translate(_world, Vec3(middle, 0)), Vec3(wide, 1, 1));
    Icon(icon, Vec2(0), Vec2(size), tint);
    _world = upright;
}

// There is room for few pictures: those scrolled out of sight do without.
bool Sheet::IsInSight(Vec2 middle, Vec2 half) const {
    const glm::mat2 toScreen{Vec2(_world[0]), Vec2(_world[1])};
    const Vec2 place = Vec2(_world[3]) + toScreen * middle;
    const Vec2 reach = glm::abs(toScreen[0]) * half.x + glm::abs(toScreen[1]) * half.y;
    return glm::all(glm::lessThan(_clip.low, place + reach)) && glm::all(glm::lessThan(place - reach, _clip.high));
}

void Sheet::Model(const std::string& name, Vec2 middle, Vec2 size, Color tint) {
    if (!IsInSight(middle, size * 0.5f)) return;
    auto number = std::find(_models.begin(), _models.end(), name) - _models.begin();
    if (number == std::ssize(_models)) _models.push_back(name);
    SheetQuad& quad = Add(SheetQuad::Picture, middle, size * 0.5f, tint);
    quad.source = {0, 0, 1, 1};
    quad.radius.x = static_cast<float>(number);
}

void Sheet::Scenery(SceneryLook look, Vec2 middle, Color tint) {
    SheetQuad& quad = Add(SheetQuad::Scenery, middle, look.size * 0.5f, tint);
    quad.source = {0, 0, 1, 1};
    look.size *= Vec2(glm::length(quad.right), glm::length(quad.up));
    _sceneries.push_back(std::move(look));
}

void Sheet::Hole(Vec2 middle, Vec2 size, float radius, float softness, Color around) {
    SheetQuad& quad = Add(SheetQuad::Hole, middle, size * 0.5f, around);
    quad.radius = Vec2(std::min({radius, size.x * 0.5f, size.y * 0.5f}));
    quad.shadow = softness;
}

void Sheet::Light(Vec2 middle, Vec2 size, int rays, Color color) {
    Add(SheetQuad::Light, middle, size * 0.5f, color).edge = static_cast<float>(rays);
}
