#pragma once
#include "engine/motion/AnimatedObjects.h"
#include "engine/widgets/UpdatedOnSight.h"

// AnimatedObjects for widgets, which are also seen while the world behind them rests.
class AnimatedWidgets : public AnimatedObjects, public UpdatedOnSight {
public:
    using ListedAs = UpdatedOnSight;

    void OnSight() override { Show(0); }
};
