#pragma once
#include <boost/describe.hpp>

#include "core/pool/PooledParticleSystem.h"
#include "engine/content/Templates.h"

class MPool;

// Which effect a component shows, and where: a setting.
struct PFXParams {
    TemplateOf<PooledParticleSystem> Particle;
    bool UseLocalPosition = true; // the position is one within the parent
    Vec3 Position{0};
    bool UseLocalRotation = false; // the rotation comes on top of the parent's
    Vec3 Rotation{0};              // degrees
    Vec3 Scale{1};

    PooledParticleSystem& Get(Object& parent, MPool& pool) const;                    // moves on with the parent
    PooledParticleSystem& GetWithoutParent(const Object& parent, MPool& pool) const; // stays where it appeared
    PooledParticleSystem& GetWorldSpace(Vec3 position, Quat rotation, Vec3 scale, MPool& pool) const;

private:
    Vec3 PlaceAt(const Object& parent) const;
    Quat TurnAt(const Object& parent) const;
};
BOOST_DESCRIBE_STRUCT(PFXParams, (), (Particle, UseLocalPosition, Position, UseLocalRotation, Rotation, Scale))
