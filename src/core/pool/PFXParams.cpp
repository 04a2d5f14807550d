/*
 * Turns the settings of an effect into a pose and takes an instance from the pool with it.
 */
#include "core/pool/PFXParams.h"

#include "core/pool/MPool.h"

Vec3 PFXParams::PlaceAt(const Object& parent) const { return UseLocalPosition ? parent.ToWorld(Position) : Position; }

Quat PFXParams::TurnAt(const Object& parent) const {
    return UseLocalRotation ? parent.Rotation() * Turned(Rotation) : Turned(Rotation);
}

PooledParticleSystem& PFXParams::Get(Object& parent, MPool& pool) const {
    return pool.Get(Particle,
                    {.parent = &parent, .position = PlaceAt(parent), .localScale = Scale, .rotation = TurnAt(parent)});
}

// The pool becomes the parent here, so the given object's own local scale is multiplied in.
PooledParticleSystem& PFXParams::GetWithoutParent(const Object& parent, MPool& pool) const {
    return pool.Get(
        Particle, {.position = PlaceAt(parent), .localScale = Scale * parent.LocalScale(), .rotation = TurnAt(parent)});
}

// The offset is added along the world's axes, neither turned nor scaled, and both local flags are
// ignored: Position (0, 1, 0) at (5, 0, 0) gives (5, 1, 0).
PooledParticleSystem& PFXParams::GetWorldSpace(Vec3 position, Quat rotation, Vec3 scale, MPool& pool) const {
    return pool.Get(
        Particle,
        {.position = position + Position, .localScale = Scale * scale, .rotation = rotation * Turned(Rotation)});
}
