#pragma once
#include "core/pool/PooledBehaviour.h"
#include "engine/content/Templates.h"
#include "engine/scene/Math.h"

class Random;
class Rect;

// An icon that flies to a counter. While it goes straight there, its picture swings to the side, turns and tilts, each
// a little differently.
class FlyingPiece final : public PooledBehaviour {
public:
    using Super = PooledBehaviour;
    Rect* _picture = nullptr;
    TemplateOf<PooledBehaviour> _glitter; // of all that fly together
    float _apart = 110;                   // units, between pictures that burst out together
    Vec2 _swing{0.1f, 0.3f};              // to the side, as a part of the way
    Vec2 _sizes{0.42f, 0.58f};            // as it bursts out, so that what is behind stays in sight
    float _tilt = 24, _turn = 55;         // degrees, at most: on the screen, and round itself

    void SetOff(int number, Vec2 from, Vec2 to); // where it is anchored
    void Update() override;
    void OnReturnToPool() override;
    const Rect& Picture() const { return *_picture; }

private:
    friend Container;
    struct Needs {
        Random& random;
    };
    Given<Needs> _needs;
    Vec2 _from{0}, _way{0}, _aside{0}, _beside{0}; // of its picture: as it bursts out, and halfway
    float _size = 1, _tilted = 0, _turned = 0;     // the last in radians
};
BOOST_DESCRIBE_STRUCT(FlyingPiece, (PooledBehaviour), (_picture, _glitter, _apart, _swing, _sizes, _tilt, _turn))
