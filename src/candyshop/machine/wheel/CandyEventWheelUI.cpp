/*
 * Animates a wheel that drifts while it waits and spins when the first finger is lifted. Update
 * moves the pointer in each frame, and in the Wait state also drifts the wheel and looks for the
 * release. Spin holds the state at Spinning until the wheel has rested, so further releases do
 * nothing. The lamps run in a routine of their own and share only their pace with the spin.
 */
#include "candyshop/machine/wheel/CandyEventWheelUI.h"

#include <algorithm>
#include <cmath>

#include "candyshop/machine/wheel/WheelLamp.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Random.h"
#include "engine/motion/Tweens.h"
#include "engine/world/Touches.h"

static const PictureKind<CandyEventWheelUI> candyEventWheelUIKind;

static constexpr float Field = 360.f / CandyEventWheelUI::Sectors; // degrees
static constexpr float LampsAtRest = 1, LampsInSpin = 0.1f;        // seconds between two changes

void CandyEventWheelUI::Enable() {
    _wheelState = WheelState::Wait;
    _bulpsSpeed = LampsAtRest;
    StartRoutine("lamps", Blink());
}

Task<> CandyEventWheelUI::Blink() {
    for (std::size_t phase = 1;; ++phase) {
        for (std::size_t i = 0; i < bulps.size(); ++i) bulps[i]->Switch((i + phase) % 2 == 1);
        // The pace is read anew for each wait, so a change takes effect after the current one.
        co_await Seconds{static_cast<double>(_bulpsSpeed)};
    }
}

void CandyEventWheelUI::Update() {
    LeanPointer(_needs->clock.DeltaTime());
    if (_wheelState != WheelState::Wait) return;
    TurnTo(_angle - 0.05f);
    const auto isReleased = [](const Touch& touch) { return touch.finger == 0 && touch.phase == TouchPhase::Up; };
    if (std::ranges::any_of(_needs->touches.Now(), isReleased)) StartRoutine("spin", Spin(Target));
}

void CandyEventWheelUI::TurnTo(float degrees) {
    // Brings any angle into one round: -10 becomes 350, and 725 becomes 5.
    _angle = degrees - std::floor(degrees / 360) * 360;
    sectorNode->SetLocalRotation(Turned({0, 0, _angle}));
}

// A damped spring pulls it to where the edge of the field holds it.
void CandyEventWheelUI::LeanPointer(float seconds) {
    static constexpr float Damping = 15, Spring = 600, Farthest = 70;
    // TurnTo keeps the angle from being negative, so the remainder is the place within the field:
    // 100 degrees is 10 into a field of 45.
    const float held = Farthest * cursorCurve.At(std::fmod(_angle, Field) / Field);
    _cursorSpeed = (1 - Damping * seconds) * (_cursorSpeed - Spring * seconds * (_cursorAngle - held));
    _cursorAngle += seconds * _cursorSpeed;
    cursor->SetLocalRotation(Turned({0, 0, _cursorAngle}));
}

Task<> CandyEventWheelUI::Spin(int sector) {
    static constexpr float Rounds = 15;
    static constexpr double SpinTime = 10, SettleTime = 1, Rest = 1; // seconds
    const auto turn = [this](float degrees) { TurnTo(degrees); };
    _wheelState = WheelState::Spinning;
    _bulpsSpeed = LampsInSpin;
    // The offset keeps the stop off the edges of a field. For sector 4 it lies between -178 and
    // -137, which is 182 to 223 after wrapping: inside the field from 180 to 225.
    const float stop = _needs->random.Range("CandyEventWheel", 2, 43) - Field * static_cast<float>(sector);
    co_await _needs->tweens.Value(_angle, stop - 360 * Rounds, SpinTime, turn).With(Ease::OutExpo).On(*this);
    // The angle is wrapped by now, so this finds the middle of the field it stopped in: 200 gives
    // 4.5 * 45 = 202.5.
    const float middle = (std::floor(_angle / Field) + 0.5f) * Field;
    co_await _needs->tweens.Value(_angle, middle, SettleTime, turn).With({Ease::OutElastic, 0.6f}).On(*this);
    co_await Seconds{Rest};
    _bulpsSpeed = LampsAtRest;
    _wheelState = WheelState::Wait;
}
