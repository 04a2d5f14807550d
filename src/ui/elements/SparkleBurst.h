#pragma once
#include <optional>
#include <string>
#include <vector>

#include "core/pool/PooledBehaviour.h"
#include "engine/content/Templates.h"
#include "engine/scene/Math.h"
#include "engine/widgets/UpdatedOnSight.h"

class Clock;
class MPool;
class Random;
class Rect;
class Tweens;

// Little stars that fly apart from the middle of its object, and fade: for who looks just then.
class SparkleBurst : public Component, public UpdatedOnSight {
public:
    TemplateOf<PooledBehaviour> _sparkle;
    int _count = 10;
    float _radius = 150;      // units
    float _hollow = 0;        // units round the middle, where none begins
    float _height = 1;        // how far they fly up and down, as a part of that to the sides
    float _duration = 0.55f;  // seconds
    float _fall = 60;         // units that they drop on their way
    Vec2 _sizes{0.6f, 1.15f}; // of the sparkle's own
    float _spin = 110;        // degrees that they turn meanwhile, at most
    bool _tossed = false;     // they fly up in bows and fall, turning over, as coins do
    bool _bounces = false;    // those tossed do, at the height of its object
    float _flutter = 0; // units that they sway to both sides while they sink, as paper does; 0: they fly as sparks
    std::vector<Color> _tints; // of their pictures, in turn, or of the uppermost one; none: their own
    float _pause = 0;          // seconds from one burst to the next, at least
    Vec2 _arc{0, 360};         // degrees between which they fly: 0 is to the right, 90 up
    bool _gathers = false;     // they fly into the middle instead, ever faster
    bool _playAtOnce = false;  // as soon as its object is active

    std::string picture; // of a model, in place of the sparkle's own

    void Play();
    // One that comes from the pool for this burst only, and goes back there by itself.
    static Object& PlayAt(Vec2 anchoredPosition, Object& parent, TemplateOf<PooledBehaviour> burst, MPool& mPool,
                          float size = 1);
    void OnSight() override;
    void Enable() override;

private:
    struct Flight {
        Vec2 from{0}, way{0}, drop{0}; // units
        float size = 1, turn = 0;      // of its own, degrees
        float sway = 0, beats = 0;     // units; how often it sways, to begin with the sign's side
    };
    void Burst() const;
    void FlyAsSpark(Rect& sparkle, const Flight& flight, float done) const;
    void FlyAsCoin(Rect& sparkle, const Flight& flight, float done) const;
    static void FlyAsPaper(Rect& sparkle, const Flight& flight, float done);

    friend Container;
    struct Needs {
        const Clock& clock;
        MPool& mPool;
        Tweens& tweens;
        Random& random;
    };
    Given<Needs> _needs;
    std::optional<double> _playedAt; // unscaled time, until somebody looks
    double _burstAt = -1e9;
};
BOOST_DESCRIBE_STRUCT(SparkleBurst, (),
                      (_sparkle, _count, _radius, _hollow, _height, _duration, _fall, _sizes, _spin, _tossed, _bounces,
                       _flutter, _tints, _pause, _arc, _gathers, _playAtOnce))
