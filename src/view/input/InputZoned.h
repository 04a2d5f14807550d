#pragma once
#include <memory>
#include <vector>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"

class Fingers;
class UIClickableZone;
class Window;

// Counts only the fingers that went down on the park: one that began on a window never moves the camera.
class InputZoned {
public:
    static constexpr bool IsPerScene = true;

    void Construct(UIClickableZone& zone);
    static constexpr auto Inject = &InputZoned::Construct;

    void ResetWith(const std::vector<Window*>& windows); // whenever one of them opens
    void Reset() { _clickCount = 0; }                    // a finger counts again once it is put down anew

    // No finger moves the camera for as long as somebody keeps what this returns.
    [[nodiscard]] std::shared_ptr<void> HoldCamera();
    bool IsCameraHeld() const { return !_cameraHeld.expired(); }

    bool IsHolding() const;            // exactly one finger drags
    bool IsZooming() const;            // two fingers pinch
    Vec2 LastActivityPosition() const; // of the finger that came last, in pixels from the lower left corner

private:
    friend Container;
    struct Needs {
        const Fingers& fingers;
    };
    Given<Needs> _needs;
    Subscriptions _zone, _windows;
    std::weak_ptr<void> _cameraHeld;
    int _clickCount = 0; // fingers that went down on the zone and are still there
};
