#pragma once
#include <functional>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

// Beside a widget: a finger in a place that is wanted reaches what is behind.
class LetsThrough final : public Component {
public:
    std::function<bool(Vec2 onScreen)> isWanted;
};
