#pragma once
#include <optional>

#include "engine/widgets/Graphic.h"

// A spotlight: covers the whole screen but for a hole, its own rect. Fingers reach what shows through the hole, and
// nothing else: while that narrows, only what it will show in the end.
class Spotlight : public Graphic {
public:
    Color _color{0, 0, 0, 1};
    float _radius = 0;              // of the corners of the hole
    float _falloff = 0;             // over so many units it goes from clear to covered, outwards
    std::optional<float> narrowsTo; // that falloff, and its object to its own size

    void Draw(Sheet& sheet) const override;
    bool IsTouchedAt(const Rect& rect, Vec2 onScreen) const override;
};
BOOST_DESCRIBE_STRUCT(Spotlight, (Graphic), (_color, _radius, _falloff))
