#pragma once
#include <boost/describe.hpp>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "view/appearing/ObjectAnimation.h"

class ParkSession;

// Lets a building, a spot or a part of the park appear piece by piece.
class ObjectAnimator : public Component {
public:
    std::vector<std::unique_ptr<ObjectAnimation>> _sequence;

    void Construct(Tweens& tweens, const ParkSession& session);
    static constexpr auto Inject = &ObjectAnimator::Construct;

    StartedTask Play();   // done once the last piece has begun
    float Length() const; // seconds until then

private:
    Task<> PlayPieces();

    Tweens* _tweens = nullptr;
    const ParkSession* _session = nullptr;
};
BOOST_DESCRIBE_STRUCT(ObjectAnimator, (), (_sequence))
