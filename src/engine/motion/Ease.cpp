/*
 * Computes how far a movement has come for a share of its time. Evaluate picks a formula by the
 * ease's name, with small helpers for the shapes that share a form; an Ease wraps either such a
 * formula or a shape of its own, as Punch makes, behind one call. Nothing here keeps state between
 * calls.
 */
#include "engine/motion/Ease.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

constexpr double Pi = std::numbers::pi;
constexpr double TolvShift = 0.5;

double Power(double base, int exponent) {
    double power = 1;
    for (int i = 0; i < exponent; ++i) power *= base;
    return power;
}

double InPower(double p, int n) { return Power(p, n); }
double OutPower(double p, int n) { return 1 - Power(1 - p, n); }
// The second half mirrors the first: p = 0.75 with n = 2 gives 1 - 0.25 / 2 = 0.875.
double InOutPower(double p, int n) { return p < 0.5 ? Power(2 * p, n) / 2 : 1 - Power(2 - 2 * p, n) / 2; }

double InOutExpo(double e) { return e < 1 ? 0.5 * std::exp2(10 * (e - 1)) : 0.5 * (2 - std::exp2(-10 * (e - 1))); }

double InBack(double p, double overshoot) { return p * p * ((overshoot + 1) * p - overshoot); }

struct Swing { // of the elastic eases
    double amplitude, period, shift;
    Swing(double a, double p, double usualPeriod) : amplitude(std::max(a, 1.)), period(p == 0 ? usualPeriod : p) {
        // Set so that At(0) is -1, which lets the elastic eases meet their ends and their middle.
        // asin needs 1 / a to be at most 1, so a smaller amplitude counts as 1, with a shift of a
        // quarter period.
        shift = a >= 1 ? period / (2 * Pi) * std::asin(1 / a) : period / 4;
    }
    double At(double time) const { return amplitude * std::sin((time - shift) * 2 * Pi / period); }
};

} // namespace

float Evaluate(BezierEase ease, float time, float duration, float overshootOrAmplitude, float period) {
    // p isn't clamped here, and duration must not be 0.
    const double p = static_cast<double>(time) / static_cast<double>(duration), length = static_cast<double>(duration);
    const double s = static_cast<double>(overshootOrAmplitude), swing = static_cast<double>(period);
    const auto result = [&]() -> double {
        switch (ease) {
            using enum BezierEase;
            case Linear:
                return p;
            case InSine:
                return 1 - std::cos(p * Pi / 2);
            case OutSine:
                return std::sin(p * Pi / 2);
            case InOutSine:
                return -0.5 * (std::cos(Pi * p) - 1);
            case InQuad:
                return InPower(p, 2);
            case InOutQuad:
                return InOutPower(p, 2);
            case InCubic:
                return InPower(p, 3);
            case OutCubic:
                return OutPower(p, 3);
            case InOutCubic:
                return InOutPower(p, 3);
            case InQuart:
                return InPower(p, 4);
            case OutQuart:
                return OutPower(p, 4);
            case InOutQuart:
                return InOutPower(p, 4);
            case InQuint:
                return InPower(p, 5);
            case OutQuint:
                return OutPower(p, 5);
            case InOutQuint:
                return InOutPower(p, 5);
            case InExpo:
                // The formula alone would give 2^-10 at the start, not 0.
                return p == 0 ? 0 : std::exp2(10 * (p - 1));
            case OutExpo:
                return p == 1 ? 1 : 1 - std::exp2(-10 * p);
            case InOutExpo:
                // The `::` picks the function above, as `using enum` brings in an enumerator of
                // the same name.
                return p == 0 || p == 1 ? p : ::InOutExpo(2 * p);
            case InCirc:
                return 1 - std::sqrt(1 - p * p);
            case OutCirc:
                return std::sqrt(1 - (p - 1) * (p - 1));
            case InOutCirc:
                return p < 0.5 ? 0.5 * (1 - std::sqrt(1 - 4 * p * p)) : 0.5 * (std::sqrt(1 - Power(2 * p - 2, 2)) + 1);
            case InElastic:
                if (p == 0 || p == 1) return p;
                return -std::exp2(10 * (p - 1)) * Swing(s, swing, 0.3 * length).At((p - 1) * length);
            case OutElastic:
                if (p == 0 || p == 1) return p;
                return std::exp2(-10 * p) * Swing(s, swing, 0.3 * length).At(p * length) + 1;
            case InOutElastic: {
                if (p == 0 || p == 1) return p;
                // e runs from -1 to 1; at 0 the swing is -1, so both halves give 0.5 there.
                const double e = 2 * p - 1, at = Swing(s, swing, 0.45 * length).At(e * length);
                return e < 0 ? -0.5 * std::exp2(10 * e) * at : 0.5 * std::exp2(-10 * e) * at + 1;
            }
            case InBack:
                return ::InBack(p, s);
            case OutBack:
                return 1 - ::InBack(1 - p, s);
            case InOutBack:
                // Each half is shown at half its height, so the overshoot is enlarged to make up
                // for it: with s = 1.70158 it still goes about 0.1 beyond.
                return p < 0.5 ? 0.5 * ::InBack(2 * p, 1.525 * s) : 1 - 0.5 * ::InBack(2 - 2 * p, 1.525 * s);
            case TolvInOutExpo:
                // e runs from -0.5 to 1.5 here and reaches the middle of the curve, 1, at p =
                // 0.75.
                return p == 0 || p == 1 ? p : ::InOutExpo(2 * p - TolvShift);
            // Leaves the switch for the return below, which also serves a value that no case
            // names.
            case OutQuad:
                break;
        }
        return OutPower(p, 2);
    };
    return static_cast<float>(result());
}

Ease::Ease(BezierEase ease, float overshootOrAmplitude, float period) {
    if (ease == Linear)
        _shape = [](double part) { return part; };
    else
        _shape = [=](double part) -> double {
            // Beyond the ends it holds 0 or 1, whereas Linear goes on past them.
            if (part <= 0 || part >= 1) return part <= 0 ? 0 : 1;
            return static_cast<double>(Evaluate(ease, static_cast<float>(part), 1, overshootOrAmplitude, period));
        };
}

Ease Ease::Punch(double seconds, int vibrato, float elasticity) {
    // A vibrato of 10 for 0.5 seconds gives 4 swings, of sizes 1, 0.75, 0.5 and 0.25.
    const int swings = std::max(1, static_cast<int>(vibrato * seconds) - 1);
    return Ease([=](double part) {
        const double place = (1 - (1 - part) * (1 - part)) * swings; // the first swing is the quickest
        // At part 1 place equals swings, which would begin one swing too many.
        const int swing = std::min(static_cast<int>(place), swings - 1);
        const double size = 1 - static_cast<double>(swing) / swings;
        const double side = swing % 2 == 0 ? 1 : -static_cast<double>(elasticity);
        // Each swing is half a sine wave, from 0 back to 0, so they join without a jump.
        return part >= 1 ? 0 : size * side * std::sin(Pi * (place - swing));
    });
}
