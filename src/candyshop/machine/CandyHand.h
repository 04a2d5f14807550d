#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Math.h"
#include "engine/scene/Ref.h"

class Object;
class ParticleSystem;

struct SuckArea {
    Vec3 centre{0}, half{0.5f}; // from the head
};
BOOST_DESCRIBE_STRUCT(SuckArea, (), (centre, half))

// The claw: a carriage that sways over the sweets, an arm that grows out of it, and a head that sucks them in.
struct CandyHand {
    Ref<Object> hand, arm, head; // the others hang from the carriage
    ParticleSystem* suckParts = nullptr;
    float flowSpeed = 1;         // times that it sways there and back in a second
    float xOffset = 0.8f;        // so far to each side
    float yOffset = 0.5f;        // of the carriage, above the arm's full length
    float fullLength = 3.5f;     // of the arm
    SuckArea suckArea;           // whatever is in it is caught
    float verticalAmplitude = 2; // degrees by which it rocks
    float verticalSpeed = 2;     // of that, in radians a second

    float flyDelta = 0; // seconds that it has swayed

    void UpdateHead() const; // hangs it to the end of the arm
    void SetParticlesState(bool work) const;
};
BOOST_DESCRIBE_STRUCT(CandyHand, (),
                      (hand, arm, head, suckParts, flowSpeed, xOffset, yOffset, fullLength, suckArea, verticalAmplitude,
                       verticalSpeed))
