#pragma once
#include <boost/describe.hpp>

#include "engine/motion/BezierPath.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Ref.h"
#include "park/characters/CharacterState.h"

// What a visitor does on a piece of its way; each has a pose of that name.
enum class PathTriggerType { Slide = 0, Fall = 1, Swim = 2, Ladder = 3, Fly = 4, Default = 5 };
BOOST_DESCRIBE_ENUM(PathTriggerType, Slide, Fall, Swim, Ladder, Fly, Default)

// A piece of a way that visitors take along a curve, and how they take it.
struct PathMovementParameters {
    Ref<BezierPath> Path;
    PathTriggerType Trigger = PathTriggerType::Default;
    float SpeedMultiplier = 1;
    bool LookUp = false; // stays upright, however steep it is
    CharacterTubeState TubeState = CharacterTubeState::Walking;
    Vec3 CharacterOffset{0};
    Vec3 RotationOffset{0}; // degrees about the side, the normal and the direction of the path
    float Delay = 0;        // seconds
    BezierEase Ease = BezierEase::Linear;

    // On slides: is carried outwards where the slide bends.
    bool UseOffsettingModule = false;
    float NextPointOffset = 0.3f; // looks so far ahead for the bend, in units
    float Multiplier = 4;
    float NormalSize = 1; // the larger, the less it leans over

    float GetPathTime(float speed) const { return Path->Length() / speed / SpeedMultiplier; }
};
BOOST_DESCRIBE_STRUCT(PathMovementParameters, (),
                      (Path, Trigger, SpeedMultiplier, LookUp, TubeState, CharacterOffset, RotationOffset, Delay, Ease,
                       UseOffsettingModule, NextPointOffset, Multiplier, NormalSize))
