#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/motion/Curve.h"
#include "engine/scene/Component.h"

class Clock;
class Object;
class Random;
class Touches;
class Tweens;
class WheelLamp;

// A prize wheel of eight fields, with lamps on its rim and a springy pointer. It turns slowly by itself, and spins when
// a finger leaves the screen anywhere. It is only for show: nobody hears of where it stops, and it always stops at the
// same field. The wheel that pays is CandyShopWheelUI.
class CandyEventWheelUI : public Component {
public:
    static constexpr int Sectors = 8, Target = 4; // fields, and the place of the one where it stops, from 0

    Object* sectorNode = nullptr;  // turns, with all eight fields
    Object* cursor = nullptr;      // the pointer: leans aside, up to 70 degrees
    Curve cursorCurve;             // how far it leans, 0 to 1, from the beginning of a field at 0 to its end at 1
    std::vector<WheelLamp*> bulps; // the lamps: every other one is on, then the others

    void Enable() override;
    void Update() override;

    float Angle() const { return _angle; } // of the wheel: 0 to 360 degrees, against the clock

private:
    enum class WheelState { Wait, Spinning };
    void TurnTo(float degrees);
    void LeanPointer(float seconds);
    Task<> Blink();
    Task<> Spin(int sector);

    friend Container;
    struct Needs {
        const Clock& clock;
        const Touches& touches;
        Random& random;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    WheelState _wheelState = WheelState::Wait;
    float _angle = 0;
    float _cursorAngle = 0, _cursorSpeed = 0; // degrees, and degrees a second
    float _bulpsSpeed = 1;                    // seconds from one change of the lamps to the next
};
BOOST_DESCRIBE_STRUCT(CandyEventWheelUI, (), (sectorNode, cursor, cursorCurve, bulps))
