#pragma once
#include "core/pool/PooledBehaviour.h"
#include "engine/scene/Object.h"

// A piece of the street with all that stands beside it. Its object is at its near end, and coins lie on it.
class IdleRunningStageChunk : public PooledBehaviour {
public:
    float _length = 10; // units

    float ClosestZ() const { return Owner().Position().z; }
    float FarthestZ() const { return ClosestZ() + _length; }
};
BOOST_DESCRIBE_STRUCT(IdleRunningStageChunk, (PooledBehaviour), (_length))
