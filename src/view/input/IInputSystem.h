#pragma once
#include "engine/scene/Math.h"

// What the fingers on the screen do. Places are in pixels from the lower left corner.
class IInputSystem {
public:
    virtual ~IInputSystem() = default;
    virtual bool IsHolding() const = 0; // exactly one finger
    virtual bool IsPressed() const = 0; // it has just come
    virtual Vec3 LastActivityPosition() const = 0;
    virtual bool IsUpped() const = 0;
    virtual bool IsSpecialAction() const = 0; // four fingers at once
    virtual float CurrentZoomValue() const = 0;
    virtual bool IsStartedZooming() const = 0;
    virtual bool IsZooming() const = 0;
    virtual bool IsEndedZooming() = 0; // true once after each zoom
    virtual bool IsMoving() const = 0;
    virtual int TouchCount() const = 0;
    virtual void CacheZoomValue() = 0; // CurrentZoomValue counts from here
    virtual void Reset() = 0;
};
