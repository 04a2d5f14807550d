#pragma once
#include "engine/widgets/Graphic.h"
#include "engine/widgets/drawing/Tone.h"

enum class Shine {
    None,
    Face, // a light field over the upper half
    Line, // a thin light line near the upper edge
};
BOOST_DESCRIBE_ENUM(Shine, None, Face, Line)

// A box with round corners: the ground of buttons, cards, windows and bars.
class Panel final : public Graphic {
public:
    Panel() { _takesTouches = true; }

    Gradient _color;
    std::optional<Tone> _tone; // its face, lip and letters have the colours of this instead
    Vec2 _radius{0};           // of the upper and the lower corners
    float _edge = 0;           // width of a line inside its outline
    Color _edgeColor{0};
    float _shadow = 0; // how far it falls, and how soft
    float _lip = 0;    // how far the face stands out: the lip shows below it
    Shine _shine = Shine::None;
    float _fill = 1; // how much of its width is there, from the left

    std::optional<Tone> shownTone; // while it means something else, as a button that can't be pressed
    float sunk = 0;                // how deep a finger pressed it, from 0 to 1
    float splash = 1; // how far ring, bubbles and light have come that it answers a finger with; 1: all gone

    static constexpr float PressedLip = 3;
    std::optional<Tone> ShownTone() const { return _tone && shownTone ? shownTone : _tone; }
    void Draw(Sheet& sheet) const override;

private:
    void DrawRings(Sheet& sheet, const Rect& rect, Color color) const;
    void DrawBubbles(Sheet& sheet, const Rect& rect) const;
    void DrawGleam(Sheet& sheet, Vec2 middle, Vec2 face) const;
};
BOOST_DESCRIBE_STRUCT(Panel, (Graphic), (_color, _tone, _radius, _edge, _edgeColor, _shadow, _lip, _shine, _fill))
