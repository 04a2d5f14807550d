#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Animator;

// Moves the objects below it as the animator beside it plays: a lid, a gate. Parts are named by their paths. It is only
// there to be seen: who draws the scene asks for it, and no rule may depend on it.
class AnimatedObjects : public Component {
public:
    using ListedAs = AnimatedObjects;

    void Wake() override;
    void Show();

private:
    struct Part {
        Ref<Object> object;
        Vec3 position, scale; // at rest
        Quat rotation;
    };
    const Animator* _animator = nullptr;
    std::vector<Part> _parts;
};
