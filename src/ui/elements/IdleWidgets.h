#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Clock;
class Random;

// Widgets that move by themselves, to look alive.

// Fades what is beside it in and out. It begins fully shown.
class AlphaTweener : public Component {
public:
    float _speed = 3; // radians a second
    float _minAlpha = 0.4f, _maxAlpha = 1;

    void Enable() override { _time = 0; }
    void Update() override;

private:
    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    float _time = 0;
};
BOOST_DESCRIBE_STRUCT(AlphaTweener, (), (_speed, _minAlpha, _maxAlpha))

// Turns its object round and round.
class TurnAround : public Component {
public:
    float _speed = 12; // degrees a second, against the clock

    void Update() override;

private:
    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(TurnAround, (), (_speed))

// Swings its object to both sides of how it stands.
class Swing : public Component {
public:
    float _speed = 7.47f, _angle = 5; // radians a second, degrees
    float _speedSpread = 0;           // by which one is quicker or slower than another

    void Wake() override;
    void Update() override;

private:
    friend Container;
    struct Needs {
        const Clock& clock;
        Random& random;
    };
    Given<Needs> _needs;
    Quat _rest{1, 0, 0, 0};
    float _ownSpeed = 0;
};
BOOST_DESCRIBE_STRUCT(Swing, (), (_speed, _angle, _speedSpread))

// Lets its rect sway round its place, and turn a little.
class MoveAround : public Component {
public:
    float _rotationSpeed = 2.5f, _rotationAngle = 1.4f;                     // radians a second, degrees
    float _movementSpeed = 2, _movementAmountX = -5, _movementAmountY = 10; // radians a second, units
    bool _randomize = false;                                                // not in step with others

    void Wake() override { Bake(); }
    void Enable() override;
    void Update() override;

    void Bake(); // its place of now is the one that it sways round

private:
    void Pose();
    friend Container;
    struct Needs {
        const Clock& clock;
        Random& random;
    };
    Given<Needs> _needs;
    float _time = 0, _offset = 0;
    Vec2 _defaultPosition{0};
};
BOOST_DESCRIBE_STRUCT(MoveAround, (),
                      (_rotationSpeed, _rotationAngle, _movementSpeed, _movementAmountX, _movementAmountY, _randomize))

// Its rect hops every few seconds: something waits there.
class Hops : public Component {
public:
    float _pause = 3;   // seconds from hop to hop
    float _height = 26; // units

    void Wake() override;
    void Enable() override { _time = 0; }
    void Update() override;

private:
    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    Vec2 _home{0};
    float _time = 0;
};
BOOST_DESCRIBE_STRUCT(Hops, (), (_pause, _height))
