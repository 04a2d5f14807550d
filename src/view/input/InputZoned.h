#pragma once
#include <vector>

#include "engine/reactive/Signal.h"
#include "view/input/IInputSystem.h"
#include "view/tapping/UIClickableZone.h"

class Fingers;
class MobileInput;
class Screen;
class Window;

// Counts only the fingers that went down on the park: one that began on a window never moves the camera.
class InputZoned : public IInputSystem {
public:
    Signal<> Pressed, Upped;

    void Construct(MobileInput& inputSystem, const Fingers& fingers, const Screen& screen);
    static constexpr auto Inject = &InputZoned::Construct;

    void SetZone(UIClickableZone& zone);
    void ResetWith(const std::vector<Window*>& windows); // whenever one of them opens or closes
    void Reset() override;                               // a finger counts again once it is put down anew

    Vec2 GetViewportPosition() const; // of the last activity, from 0 to 1
    Vec2 LastActivityPositionOnCanvas(Vec2 canvasSize) const { return GetViewportPosition() * canvasSize; }

    bool IsHolding() const override;
    bool IsPressed() const override;
    Vec3 LastActivityPosition() const override;
    bool IsUpped() const override;
    bool IsSpecialAction() const override;
    float CurrentZoomValue() const override;
    bool IsStartedZooming() const override;
    bool IsZooming() const override;
    bool IsEndedZooming() override;
    bool IsMoving() const override;
    int TouchCount() const override;
    void CacheZoomValue() override;

private:
    bool IsFirstMoving() const;

    MobileInput* _inputSystem = nullptr;
    const Fingers* _fingers = nullptr;
    const Screen* _screen = nullptr;
    Subscriptions _zone, _windows;
    int _clickCount = 0; // fingers that went down on the zone and are still there
};
