#pragma once
#include <vector>

#include "engine/motion/ShownMotion.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Animator;

// Moves the objects below it as the animator beside it plays: a lid, a gate. Parts are named by their paths.
class AnimatedObjects : public Component, public ShownMotion {
public:
    void Wake() override;
    void Show(double time) override;

private:
    struct Part {
        Ref<Object> object;
        Vec3 position, scale; // at rest
        Quat rotation;
    };
    const Animator* _animator = nullptr;
    std::vector<Part> _parts;
};
