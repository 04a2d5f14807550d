#pragma once
#include <boost/describe/enum.hpp>

// The patterns that a phone knows, from a tick to a long buzz.
enum class HapticPreset {
    Selection = 0,
    Success = 1,
    Warning = 2,
    Failure = 3,
    LightImpact = 4,
    MediumImpact = 5,
    HeavyImpact = 6,
    RigidImpact = 7,
    SoftImpact = 8,
    None = -1,
};
BOOST_DESCRIBE_ENUM(HapticPreset, Selection, Success, Warning, Failure, LightImpact, MediumImpact, HeavyImpact,
                    RigidImpact, SoftImpact, None)

// Haptics let the player feel something. A desktop has nothing to feel.
class Haptics {
public:
    virtual ~Haptics() = default;
    virtual void Play(HapticPreset preset) = 0;
};
