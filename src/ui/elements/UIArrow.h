#pragma once
#include "core/pool/PooledBehaviour.h"
#include "engine/scene/Math.h"

class Camera;
class MUI;
class Rect;

// Points from the interface at something in the park, and follows it.
class UIArrow : public PooledBehaviour {
public:
    void SetFollowTarget(Object& target, Rect& movable, MUI& ui, const Camera& camera, Vec2 offset);

    void LateUpdate() override;
    void OnSpawnFromPool() override;
    void OnReturnToPool() override;

private:
    void ResetPose();
    Ref<Object> _target;
    Ref<Rect> _movable;
    MUI* _ui = nullptr;
    const Camera* _camera = nullptr;
    Vec2 _offset{0};
};
BOOST_DESCRIBE_STRUCT(UIArrow, (PooledBehaviour), ())
