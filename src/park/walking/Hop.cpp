/*
 * Works out from a start place and time alone how far a hopping body is drawn from its goal and
 * how tall, so nothing is stepped and a moment can be asked for again.
 */
#include "park/walking/Hop.h"

#include <algorithm>

static constexpr double Crouch = 0.1, Landing = 0.16; // seconds

static float Arc(double part) { return static_cast<float>(4 * part * (1 - part)); }
static double Smooth(double part) { return part * part * (3 - 2 * part); }

// A hop of 4 units flies for 0.4 s, and with crouch and landing lasts 0.66 s.
static double SecondsInTheAir(Vec3 from, Vec3 to) { return 0.2 + 0.05 * static_cast<double>(FlatDistance(from, to)); }

void Hop::Begin(Vec3 from, double time) {
    _from = from;
    _begins = time;
}

Hop::Look Hop::At(double time, Vec3 to) const {
    static constexpr float Lowest = 0.15f, HigherPerUnit = 0.2f; // units
    if (_begins < 0) return {};
    const double now = time - _begins, flight = SecondsInTheAir(_from, to);
    if (now >= Crouch + flight + Landing) return {};
    const double flown = std::clamp((now - Crouch) / flight, 0., 1.);
    // Counted from the goal, so a goal that moves during the flight is still met.
    Look look{(_from - to) * static_cast<float>(1 - Smooth(flown))};
    look.shift.y += (Lowest + HigherPerUnit * FlatDistance(_from, to)) * Arc(flown);
    if (now < Crouch)
        look.tall -= 0.15f * static_cast<float>(std::max(now, 0.) / Crouch);
    else if (now < Crouch + flight)
        look.tall += 0.1f * Arc(flown) - 0.15f * static_cast<float>(std::max(1 - 4 * flown, 0.)); // comes up quickly
    else
        look.tall -= 0.2f * Arc((now - Crouch - flight) / Landing);
    return look;
}
