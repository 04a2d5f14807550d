#pragma once
#include "economy/buying/BuyButton.h"
#include "engine/frame/CancelToken.h"
#include "engine/frame/Task.h"
#include "engine/motion/Curve.h"
#include "engine/scene/Math.h"

class Tweens;

// Buys when it is pressed, and on a long press again and again, ever faster.
class HoldableBuyButton : public BuyButton {
public:
    struct Settings {
        float StartTime = 0.5f, EndTime = 0.1f; // seconds between two purchases, at first and in the end
        float AccelerationTime = 10;            // purchases until then
        Curve AccelerationCurve{{{0, 0, 1, 1}, {1, 1, 1, 1}}};
    };
    Settings _settingsB;

    void OnClosed() override;
    void Disable() override { Stop(); }
    bool IsPushed() const { return _isPushed; } // this purchase came from holding it
    int Repeats() const { return _clickCount; } // purchases since it is held down, without the first

    float GetTime(int repeats) const; // seconds to wait after so many

private:
    void Listen() override;
    void OnPointerDown();
    void Stop();
    Task<> ClickRoutine();

    int _clickCount = 0;
    bool _isPushed = false;
    CancelSource _holding;
};
BOOST_DESCRIBE_STRUCT(HoldableBuyButton::Settings, (), (StartTime, EndTime, AccelerationTime, AccelerationCurve))
BOOST_DESCRIBE_STRUCT(HoldableBuyButton, (BuyButton), (_settingsB))

// Lets the price jump at each purchase of the button beside it.
class UpgradeReactor : public Component {
public:
    Ref<Object> _tmp;
    float _punchDur = 0.2f; // seconds
    Vec3 _punchVec{0.15f};
    int _punchVib = 1;

    void Wake() override;

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(UpgradeReactor, (), (_tmp, _punchDur, _punchVec, _punchVib))
