#pragma once
#include <memory>

#include "core/pool/PooledBehaviour.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Math.h"

class Camera;
class Label;
class MUI;
class Rect;
class Screen;
class Tweens;

// An arrow that points from the interface at something in the park, and follows it.
class UIArrow : public PooledBehaviour {
public:
    Label* _words = nullptr;            // on a panel of their own over the arrow
    std::shared_ptr<void> keepsInFront; // the button at which it points, for as long
    float _hop = 34, _hopTime = 0.42f;  // units up, and the seconds that takes

    void SetFollowTarget(Object& target, Rect& movable, MUI& ui, const Camera& camera, Vec2 offset);

    void StayBeside(const Rect& target); // as it is now, whatever shape the window takes
    bool HasTarget() const;              // it doesn't point at a button that is hidden

    void Say(std::string words, float fromMiddle, float screenWidth); // units: where it stands, to keep them in sight

    void LateUpdate() override;
    void OnSpawnFromPool() override;
    void OnReturnToPool() override;

private:
    void ResetPose();
    void MoveWithWindow();
    Ref<const Rect> _beside;
    Vec2 _aside{0}, _screenSize{0}; // units from the middle of that; pixels
    int _unsettled = 0;             // steps in which widgets may still find their places
    Ref<Object> _target;
    Ref<Rect> _movable;
    MUI* _ui = nullptr;
    const Camera* _camera = nullptr;
    Vec2 _offset{0};
    friend Container;
    struct Needs {
        Tweens& tweens;
        const Screen& screen;
    };
    Given<Needs> _needs;
    Tween _hopping;
};
BOOST_DESCRIBE_STRUCT(UIArrow, (PooledBehaviour), (_words, _hop, _hopTime))
