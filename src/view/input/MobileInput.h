/*
 * Declares an input whose zoom is a difference: CacheZoomValue stores the distance of two fingers,
 * and CurrentZoomValue tells how far it has changed since.
 */
#pragma once
#include "view/input/IInputSystem.h"

class Fingers;
class Screen;

// Reads the whole screen, whatever is on it.
class MobileInput : public IInputSystem {
public:
    void Construct(const Fingers& fingers, const Screen& screen);
    static constexpr auto Inject = &MobileInput::Construct;

    bool IsHolding() const override { return TouchCount() == 1; }
    bool IsPressed() const override;
    Vec3 LastActivityPosition() const override;
    bool IsUpped() const override;
    bool IsSpecialAction() const override;
    // Fingers moving apart make it positive: 0.3 cached and 0.5 now give 0.2. Below two fingers
    // the distance counts as 0.
    float CurrentZoomValue() const override { return Distance() - _cachedZoomValue; }
    bool IsStartedZooming() const override;
    bool IsZooming() const override { return TouchCount() == 2; }
    bool IsEndedZooming() override;
    bool IsMoving() const override;
    int TouchCount() const override;
    void CacheZoomValue() override { _cachedZoomValue = Distance(); }
    void Reset() override { _cachedZoomValue = 0; }

private:
    float Distance() const; // of two fingers, in shares of the screen's width and height

    const Fingers* _fingers = nullptr;
    const Screen* _screen = nullptr;
    // Zero stands for no zoom to end: IsEndedZooming then stays false.
    float _cachedZoomValue = 0;
};
