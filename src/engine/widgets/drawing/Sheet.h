#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/Math.h"
#include "engine/widgets/drawing/Tone.h"

class Rect;
class Scene;
class WidgetArt;

struct IconName;

// The part of the screen where something shows, in pixels.
struct ClipArea {
    Vec2 low{-1e6f}, high{1e6f};
    Vec2 fade{0}; // over so many pixels it fades away towards the lower and the upper edge
    bool Contains(Vec2 place) const {
        return glm::all(glm::lessThanEqual(low, place) && glm::lessThanEqual(place, high));
    }
};

// What lies on a pressed button is smaller, as seen from its middle; panels have stronger colours, icons are squashed.
struct PressedLook {
    Vec2 middle{0};            // pixels
    float size = 1, depth = 0; // the latter from 0 to 1; less than 0 as it springs up
};

// One shape of the interface, as it goes to the graphics card.
struct SheetQuad {
    enum Kind : std::uint32_t { Box, Field, Picture, Hole, Scenery, Light };
    Vec2 right, up, middle; // pixels; the first two are those of one unit
    Vec2 half;              // units
    Vec4 source;            // in the atlas or the pictures: left, low, right, high
    Vec4 clip;
    Vec2 clipFade;
    Vec2 radius; // of upper and lower corners; of a field: how much fatter it is, and the distance that it knows
    float edge, shadow, alpha, fade;
    Kind kind;
    glm::u8vec4 top, bottom, edgeColor;
};

struct BoxLook {
    Vec2 radius{0}; // of upper and lower corners
    float edge = 0; // width, inside the box
    Color edgeColor{0};
    float shadow = 0; // how far and soft it falls
    float turn = 0;   // degrees, against the clock
    float fade = 0;   // over so much of its half size it fades away towards its edge
};

// The interface of one picture: widgets put shapes on it, in units and coordinates of their own, one over the other.
class Sheet {
public:
    explicit Sheet(WidgetArt& widgetArt) : art(widgetArt) {}
    WidgetArt& art;

    void Clear();
    void Begin(const Rect& rect, float alpha, const ClipArea& clip, const ToneColors* tone,
               const PressedLook& pressed = {});
    const ToneColors* Tone() const { return _tone; } // of the panel that the widget stands on
    float PressedBy() const { return _pressedBy; }   // how deep the button is that it is on: see PressedLook

    void Box(Vec2 middle, Vec2 size, const Gradient& color, const BoxLook& look = {});
    void Shape(const std::string& name, Vec2 middle, Vec2 half, const Gradient& color, float turn = 0, float fade = 0);
    void Letter(std::uint32_t glyph, Vec2 place, float size, Color color, float weight); // weight: units fatter
    void Icon(const IconName& icon, Vec2 middle, Vec2 size, Color tint);
    void TurnedIcon(const IconName& icon, Vec2 middle, float size, float wide, Color tint); // wide: the part that shows
    void Model(const std::string& name, Vec2 middle, Vec2 size, Color tint);                // its picture
    void Hole(Vec2 middle, Vec2 size, float radius, float softness, Color around);          // covers all but the hole

    void Light(Vec2 middle, Vec2 size, int rays, Color color); // fades away towards its edge

    struct SceneryLook {
        std::string name;              // of its template
        Vec2 size{0};                  // on the sheet in units, as shown in pixels
        double seconds = 0;            // after it began
        const Scene* living = nullptr; // one that goes on by itself, in place of the template's
        bool operator==(const SceneryLook&) const = default;
    };
    void Scenery(SceneryLook look, Vec2 middle, Color tint); // the picture of a whole scene

    std::vector<SheetQuad>& Quads() { return _quads; }
    // The things in pictures, by the names of their templates. A Picture quad has the number of its own in radius.x.
    const std::vector<std::string>& Models() const { return _models; }

    const std::vector<SceneryLook>& Sceneries() const { return _sceneries; } // as the quads of their kind follow

private:
    bool IsInSight(Vec2 middle, Vec2 half) const;
    SheetQuad& Add(SheetQuad::Kind kind, Vec2 middle, Vec2 half, const Gradient& color, float turn = 0);

    std::vector<SheetQuad> _quads;
    std::vector<std::string> _models;
    std::vector<SceneryLook> _sceneries;
    Mat4 _world{1};
    float _alpha = 1, _pressedBy = 0;
    ClipArea _clip;
    const ToneColors* _tone = nullptr;
};
