#pragma once
#include "engine/widgets/Graphic.h"

// Soft light out of the middle of its rect, in one piece or in rays.
class Glow final : public Graphic {
public:
    int _rays = 0; // 0: in one piece

    void Draw(Sheet& sheet) const override;
};
BOOST_DESCRIBE_STRUCT(Glow, (Graphic), (_rays))
