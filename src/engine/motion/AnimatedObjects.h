#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Animator;

// Moves the objects below it as the animator beside it plays: a lid, a gate. Parts are named by their paths.
class AnimatedObjects : public Component {
public:
    void Wake() override;
    void LateUpdate() override;

private:
    struct Part {
        Ref<Object> object;
        Vec3 position, scale; // at rest
        Quat rotation;
    };
    const Animator* _animator = nullptr;
    std::vector<Part> _parts;
    bool _isAtRest = false;
};
