#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Signal.h"
#include "engine/scene/Math.h"

// Of several things under a finger, the one of the highest priority is touched; Default is never touched.
enum class RaycastPriority {
    Default = 0,
    Ground = 100, // whatever stands on it comes first
    BossWorldCard = 500,
    MetaCityBuilding = 550,
    Ball = 1000,
    Upgrade = 2000,
    Employee = 3000,
    ReceptionUpgrade = 3500,
    Box = 4000,
    Investor = 5000,
    Tips = 6000
};
BOOST_DESCRIBE_ENUM(RaycastPriority, Default, Ground, BossWorldCard, MetaCityBuilding, Ball, Upgrade, Employee,
                    ReceptionUpgrade, Box, Investor, Tips)

// Something in the world that can be tapped.
class IMouseClickable {
public:
    Signal<> EventPointerUp; // a tap on it is complete

    virtual ~IMouseClickable() = default;
    virtual void OnPointerDown() = 0;
    virtual void OnPointerUp() = 0;
    virtual bool OnPointerMove(Vec3 hitPoint) = 0; // true: it follows the finger
    virtual RaycastPriority Priority() const = 0;
};
