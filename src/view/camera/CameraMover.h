#pragma once
#include <optional>

#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class CameraMovementBoundaries;
class Clock;
class Fingers;
class InputZoned;
class MCamera;
class Screen;
class UIClickableZone;

// Pans the camera as a finger drags the park about: it follows the finger, swings on when let go, and never leaves the
// open zones. All targets are places of the camera itself.
class CameraMover : public Component {
public:
    static constexpr bool IsCamera = true;

    bool _onlyUpDownMovement = false;
    float _momentumDecayPower = 3; // how quickly the swing runs out
    float _momentumImpact = 3;     // and how strong it is
    Vec2 _momentumLength{0, 1};    // a last step of the finger, in units, of this length
    Vec2 _momentumTimes{1, 1};     // swings so many seconds, from the shortest to the longest

    Signal<> EventPointerUp;    // a tap that nothing in the park took
    Signal<> EventPointerMoved; // while the park is pressed

    void Construct();
    static constexpr auto Inject = &CameraMover::Construct;
    void Update() override;
    void LateUpdate() override;

    void Initialize(CameraMovementBoundaries& info);
    bool IsInitialized() const { return static_cast<bool>(_info); }
    bool AreBoundariesNew(const CameraMovementBoundaries* info) const { return _info.Get() != info; }

    void RecalculateOffsets(float specificFov); // for the size of now when it is not above 0
    Vec3 Target() const { return _target; }
    Vec3 WayLeft() const; // while it still glides there
    Vec3 ClampTarget(Vec3 target) const;
    void ForceIntoPosition(Vec3 position); // at once
    void MoveTarget(Vec3 delta);
    void BlendToTarget(Vec3 target); // glides there
    // Once the finger has left, unless it has moved the park away from there meanwhile.
    void GoBackTo(Vec3 place, Vec3 from);
    void GoBackNow();                          // where that still waits
    Vec3 GetCameraTarget(Vec2 onScreen) const; // from where the camera would look at what is there

    static float AspectCoefficient(const Screen& screen); // 1 on a screen of 9 : 16, above 1 on a taller one
    // Half of the greatest height that it sees, in units.
    static float FarthestSize(const CameraMovementBoundaries& info, const Screen& screen);

private:
    Vec3 Beginning() const;
    void FitScreen();
    void Drag();
    void Swing(float time);
    void StopSwinging();
    void Relay(UIClickableZone& zone);

    friend Container;
    struct Needs {
        MCamera& mCamera;
        InputZoned& inputZoned;
        UIClickableZone& uIClickableZone;
        const Fingers& fingers;
        const Screen& screen;
        const Clock& clock;
    };
    Given<Needs> _needs;
    Ref<CameraMovementBoundaries> _info;
    Subscriptions _lifetime;

    Vec3 _target{0};
    float _zBottomOffset = 0, _zTopOffset = 0, _xCamSize = 0, _ahead = 0;
    float _lerpPower = 1; // share of the way to the target that the next step covers
    Vec2 _cachedPos{0};   // of the finger in the last step of a drag
    struct WayBack {
        Vec3 from, to;
    };
    std::optional<WayBack> _wayBack;
    bool _cached = false;
    Vec3 _momentum{0}, _cachedMomentum{0};
    float _momentumEvaluateTime = 0; // seconds that the swing lasts; -1: the next step without a finger begins one
    float _momentumElapsedTime = 0;
};
BOOST_DESCRIBE_STRUCT(CameraMover, (),
                      (_onlyUpDownMovement, _momentumDecayPower, _momentumImpact, _momentumLength, _momentumTimes))
