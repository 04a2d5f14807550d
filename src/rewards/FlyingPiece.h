#pragma once
#include <array>

#include "core/pool/PooledBehaviour.h"
#include "engine/content/Templates.h"
#include "engine/scene/Math.h"

class Clock;
class Random;
class Rect;
class WonAmount;

// An icon that flies to a counter. Until it sets off itself, it rests where it came from, often on a button: so its
// picture goes ahead, turns and tilts. It pops up beside the others, hangs there for a breath, and sweeps off, ever
// faster; it is gone once it has arrived. A short way is a bow; a long one leads along the screen's edge, past a window
// that opens meanwhile.
class FlyingPiece final : public PooledBehaviour {
public:
    using Super = PooledBehaviour;
    Rect* _picture = nullptr;
    TemplateOf<PooledBehaviour> _glitter; // of all that fly together
    TemplateOf<WonAmount> _gain;          // theirs, too
    float _apart = 165;                   // units round the place where they burst out together
    Vec2 _swing{0.1f, 0.3f};              // to the side, as a part of a short way
    Vec2 _margin{64, 90};                 // units from the edge, on a long one
    float _lanes = 120;                   // units between the three bows of a long way, at their middle nearly
    Vec2 _sizes{0.92f, 1.05f};            // on its way, one of many
    float _alone = 1.8f;                  // times as large, the only one
    float _tilt = 24, _turn = 55;         // degrees, at most: on the screen, and round itself

    struct Flight {
        Vec2 from, to;         // where it is anchored
        double waits, seconds; // behind the first one, and until that has arrived
        float room;            // units from one edge of the screen to the other
        int pieces;            // that fly together
        float leap;            // units that they leap up first, out of what held them
    };
    void SetOff(int number, const Flight& flight);
    void LateUpdate() override; // its object has moved by then
    void OnReturnToPool() override;
    const Rect& Picture() const { return *_picture; }

private:
    friend Container;
    struct Needs {
        const Clock& clock;
        Random& random;
    };
    Given<Needs> _needs;
    bool LeavesAside() const;
    void ChooseWay(int number);
    float Part(double from, double to) const;

    Flight _flight{};
    std::array<Vec2, 4> _way{};                // of its picture: a curve,
    Vec2 _aside{0};                            // and how far beside its beginning it hangs
    double _began = 0;                         // game time
    float _size = 1, _tilted = 0, _turned = 0; // the last in radians
};
BOOST_DESCRIBE_STRUCT(FlyingPiece, (PooledBehaviour),
                      (_picture, _glitter, _gain, _apart, _swing, _margin, _lanes, _sizes, _alone, _tilt, _turn))
