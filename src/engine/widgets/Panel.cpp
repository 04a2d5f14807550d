#include "engine/widgets/Panel.h"

#include <algorithm>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/drawing/Sheet.h"
#include "engine/widgets/drawing/WidgetArt.h"

static const PictureKind<Panel> panelKind;

static constexpr Vec3 SkyBlue(0.56f, 0.84f, 1);

// Stronger, not darker: a pressed button must not look like one that can't be used. White takes the colour of the sky.
static Color Pressed(Color color, float depth) {
    if (depth <= 0) return color;
    static constexpr float Stronger = 1.3f, Light = 0.95f, Coloured = 0.2f;
    const Vec3 hue(color);
    const float most = std::max({hue.r, hue.g, hue.b}), least = std::min({hue.r, hue.g, hue.b});
    const float white = least * std::clamp(1 - (most - least) / Coloured, 0.f, 1.f);
    const Vec3 strong = glm::max(most - (most - hue) * Stronger, 0.f) * Light;
    return {glm::mix(hue, glm::mix(strong, SkyBlue, white), depth), color.a};
}

// One lies close round the button while a finger covers that, another runs off.
void Panel::DrawRings(Sheet& sheet, const Rect& rect, Color color) const {
    static constexpr float Near = 8, Far = 34, Thick = 16, Thin = 8; // units
    const auto draw = [&](float left, float strength) {
        const float away = glm::mix(Far, Near, left);
        const Color shown(Vec3(color), color.a * strength);
        sheet.Box(rect.Middle(), rect.Size() + 2 * away, Color(0),
                  {_radius + away, glm::mix(Thin, Thick, left), shown * _tint});
    };
    if (sunk > 0) draw(1, std::min(sunk, 1.f));
    if (const float left = (1 - splash) * (1 - splash); left > 0) draw(left, std::min(2 * left, 1.f));
}

// Of water, whatever the button's colour: they are squeezed out at once, hang, and burst.
void Panel::DrawBubbles(Sheet& sheet, const Rect& rect) const {
    static constexpr int Count = 7;
    static constexpr float Rim = 6;                      // units
    static constexpr Vec2 Far(34, 24);                   // those too: little upwards, where texts may stand
    static constexpr float Sizes[] = {56, 38, 38};       // of one after the other
    static constexpr float First = -14, Between = 34.7f; // degrees
    static constexpr Vec3 Deep(0.16f, 0.62f, 1);
    const float left = 1 - splash, out = 1 - left * left * left * left;
    const float grown = std::min(0.5f + 4 * splash, 1.f) * std::min(3.5f * left, 1.f);
    for (int i = 0; i < Count; ++i) {
        const float angle = glm::radians(First + Between * static_cast<float>(i));
        const Vec2 way(std::cos(angle), std::sin(angle));
        const Vec2 from = way * rect.Size() * 0.5f / std::max({std::abs(way.x), std::abs(way.y), 0.8f});
        const float size = Sizes[i % 3] * grown;
        const Vec2 place = rect.Middle() + from + way * Far * out;
        sheet.Box(place, Vec2(size), {Color(SkyBlue, 1) * _tint, Color(Deep, 1) * _tint}, {Vec2(size / 2), Rim, _tint});
        sheet.Box(place + Vec2(-0.14f, 0.16f) * size, Vec2(0.24f * size), _tint, {Vec2(0.12f * size)});
    }
}

// A broad and a narrow light run over the face, below what lies on it.
void Panel::DrawGleam(Sheet& sheet, Vec2 middle, Vec2 face) const {
    static constexpr float Leans = -16, Strong = 0.6f;  // degrees; of white
    static constexpr float High = 0.86f, Beside = 0.3f; // of the face's height
    const float runs = std::min(1.4f * splash, 1.f), room = 0.5f * face.x - 0.26f * face.y;
    const Color light(1, 1, 1, Strong * std::min(4 * (1 - runs), 1.f) * _tint.a);
    const float x = middle.x + glm::mix(-room, room, runs);
    for (const float wide : {0.24f, 0.08f}) {
        const float off = wide < 0.1f ? -Beside * face.y : 0;
        if (x + off < middle.x - room) continue;
        sheet.Box({x + off, middle.y}, Vec2(wide, High) * face.y, light, {.radius = Vec2(6), .turn = Leans});
    }
}

void Panel::Draw(Sheet& sheet) const {
    const auto* rect = Owner().Find<Rect>();
    Vec2 size = rect->Size(), low = rect->Low();
    if (_fill < 1) {
        if (_fill <= 0) return;
        size.x = std::max(size.x * _fill, std::min(size.x, size.y)); // never narrower than it is round
    }
    const ToneColors* tone = ShownTone() ? &sheet.art.Of(*ShownTone()) : nullptr;
    const Gradient ready = tone ? tone->face : _color;
    const float pressed = sheet.PressedBy();
    const Gradient color(Pressed(ready.top, pressed), Pressed(ready.bottom, pressed));
    if (splash < 1 || sunk > 0) DrawRings(sheet, *rect, Pressed(ready.top, 1));
    if (splash < 1 && _lip > 0) DrawBubbles(sheet, *rect);
    float lip = 0, shadow = _shadow;
    if (_lip > 0) {
        const float depth = sunk * (_lip - PressedLip);
        size.y -= depth;
        lip = _lip - depth;
        shadow *= 1 - 0.6f * pressed;
        sheet.Box(low + size * 0.5f, size, (tone ? tone->lip : _edgeColor) * _tint, {_radius, 0, {}, shadow});
        shadow = 0;
    }
    const Vec2 face(size.x, size.y - lip), middle = low + Vec2(0, lip) + face * 0.5f;
    static constexpr float PressedRim = 9; // units: it lights up under the finger
    const float edge = _lip > 0 ? PressedRim * std::clamp(sunk, 0.f, 1.f) : _edge;
    const Color edgeColor = _lip > 0 ? Color(1) : _edgeColor;
    sheet.Box(middle, face, {color.top * _tint, color.bottom * _tint}, {_radius, edge, edgeColor * _tint, shadow});
    if (splash < 1 && _lip > 0) DrawGleam(sheet, middle, face);
    if (_shine == Shine::Face) {
        static constexpr float Inset = 6;
        const Vec2 field(face.x - 2 * Inset, face.y * 0.5f);
        const float radius = std::max(std::min({_radius.x, face.x * 0.5f, face.y * 0.5f}) - Inset, 0.f);
        const float top = middle.y + face.y * 0.5f - Inset;
        sheet.Box({middle.x, top - field.y * 0.5f}, field,
                  {Color(1, 1, 1, glm::mix(0.38f, 0.14f, pressed) * _tint.a), Color(1, 1, 1, 0.06f * _tint.a)},
                  {{radius, radius}});
    } else if (_shine == Shine::Line && face.x > face.y * 1.3f) {
        const float height = std::max(face.y * 0.14f, 4.f);
        sheet.Box({middle.x, middle.y + face.y * 0.5f - 5 - height * 0.5f}, {face.x - face.y, height},
                  Color(1, 1, 1, 0.45f * _tint.a), {Vec2(height)});
    }
}
