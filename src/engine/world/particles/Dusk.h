#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Clock;

// A great moment deserves the stage: from when its object appears evening falls over the world around it, and lifts
// again. Particles keep their light, but for water and smoke, and so does whatever shines.
class Dusk : public Component {
public:
    using ListedAs = Dusk;

    float _darkness = 0.5f;           // 0: as by day, 1: deep night
    Color _night{0, 0.14f, 0.62f, 1}; // what deep night leaves of each colour
    float _lit = 0;                   // units around its object that stay light, in the object's own width and depth
    float _soft = 0.4f;               // this share of them, inwards and outwards, lies between light and dark
    Color _light{1};                  // what stays light has this light meanwhile, up to twice as bright as by day
    bool _dimsAll = false;            // what shines, too
    bool _hushes = true;              // what hangs over the world steps back meanwhile
    float _falls = 0.25f;             // seconds
    float _stays = 0.5f;
    float _lifts = 0.6f;

    void Enable() override;
    float Strength() const;                    // now, from 0 to 1
    static float HushOver(const Scene& scene); // now: how dark the deepest one is that hushes
    static float LampsIn(const Scene& scene);  // now: how far they have come on, from 0 to 1

private:
    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    double _since = 0; // game time
};
BOOST_DESCRIBE_STRUCT(Dusk, (), (_darkness, _night, _lit, _soft, _light, _dimsAll, _hushes, _falls, _stays, _lifts))
