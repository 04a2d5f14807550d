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

// It lies close round the button while a finger covers that, and runs off when let go.
void Panel::DrawRing(Sheet& sheet, const Rect& rect, Color color) const {
    static constexpr float Near = 8, Far = 30, Thick = 16, Thin = 8; // units
    const bool isHeld = sunk > 0 && ring >= 1;
    const float left = isHeld ? 1 : (1 - ring) * (1 - ring), away = glm::mix(Far, Near, left);
    color.a *= isHeld ? sunk : std::min(2 * left, 1.f);
    sheet.Box(rect.Middle(), rect.Size() + 2 * away, Color(0),
              {_radius + away, glm::mix(Thin, Thick, left), color * _tint});
}

// Of water, whatever the button's colour.
void Panel::DrawDrops(Sheet& sheet, const Rect& rect) const {
    static constexpr int Count = 6;
    static constexpr float Far = 66, Falls = 46, Large = 34, Small = 22, Rim = 5; // units
    static constexpr float First = 12, Between = 31.2f;                           // degrees
    const float left = 1 - ring, out = 1 - left * left * left;
    for (int i = 0; i < Count; ++i) {
        const float angle = glm::radians(First + Between * static_cast<float>(i));
        const Vec2 way(std::cos(angle), std::sin(angle));
        const Vec2 from = way * rect.Size() * 0.5f / std::max({std::abs(way.x), std::abs(way.y), 0.8f});
        const float size = (i % 2 == 0 ? Large : Small) * std::min(2 * left, 1.f);
        sheet.Box(rect.Middle() + from + way * Far * out - Vec2(0, Falls * ring * ring), Vec2(size),
                  Color(SkyBlue, 1) * _tint, {Vec2(size / 2), Rim, _tint});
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
    if (ring < 1 || sunk > 0) DrawRing(sheet, *rect, Pressed(ready.top, 1));
    if (ring < 1 && _lip > 0) DrawDrops(sheet, *rect);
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
