#pragma once
#include <deque>
#include <vector>

#include "engine/widgets/Graphic.h"

// Light that others draw behind them as they fly past.
class Trails final : public Graphic {
public:
    std::vector<Ref<Rect>> _behind;
    float _width = 60;    // units
    float _length = 0.2f; // seconds that it reaches back

    void Wake() override { _ways.resize(_behind.size()); }
    void Update() override;
    void Disable() override;
    void Draw(Sheet& sheet) const override;

private:
    using Way = std::deque<Vec2>; // a place for each step, the last one in front
    std::vector<Way> _ways;
};
BOOST_DESCRIBE_STRUCT(Trails, (Graphic), (_behind, _width, _length))
