/*
 * Moves the fingers and the bunch of caught sweets for show. A grab goes through Open, Grip, a
 * Hold for each sweet, Lift and LetGo. The joints are bent by tweens, while Show works out the
 * shaking and swinging from the two values that those calls leave behind. What hangs in the bunch
 * are pooled copies of the look, so the sweets themselves can go back to their pool.
 */
#include "candyshop/machine/ClawFingers.h"

#include <cmath>

#include "candyshop/machine/CandyItem.h"
#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Vectors.h"
#include "engine/world/models/Model.h"

static const ContentKind<ClawFingers> clawFingersKind;

void ClawFingers::Bend(float degrees, double seconds) const {
    for (const auto& joint : _joints) {
        // Otherwise a bend that is still running would pull the joint against the new one.
        _needs->tweens.Kill(*joint);
        _needs->tweens.Turn(*joint, Turned({degrees, 0, 0}), seconds).With(Ease::OutBack).ForShow();
    }
}

void ClawFingers::Swing(float to, double seconds) {
    _needs->tweens.To([this] { return _swing; }, [this](float swing) { _swing = swing; }, to, seconds).On(*this);
}

void ClawFingers::Open() { Bend(24, 0.5); }

void ClawFingers::Grip() {
    Bend(-13, 0.3);
    _isStraining = true;
}

void ClawFingers::Hold(const CandyItem& item) {
    static constexpr float GoldenAngle = 2.39996f; // radians
    static constexpr float Wide = 0.17f, Deep = 0.1f, Low = -0.62f, Higher = 0.09f;
    // The number held so far places the next one on a spiral, so neighbours don't cover each
    // other. The first sits in the middle; number 4 lies at a distance of 2 before scaling, 0.2
    // deep and turned by 200 degrees.
    const auto number = static_cast<float>(_held.size());
    const Vec2 aside = std::sqrt(number) * GetDirection(GoldenAngle * number);
    const Vec3 place(Wide * aside.x, Low + Higher * aside.y, -Deep * std::sqrt(number));
    const Vec3 turn(0, 0, 50 * number);
    PooledBehaviour& caught = _needs->mPool.Get(
        _caught,
        {.parent = _bunch.Get(), .localPosition = Vec3(0), .localScale = Vec3(0.5f), .localRotation = Turned(turn)});
    caught.Owner().Find<Model>()->Show(item.Owner().Find<Model>()->Shown());
    Tweens& tweens = _needs->tweens;
    tweens.Move(caught.Owner(), place, 0.2).With(Ease::OutBack).ForShow();
    tweens.Scale(caught.Owner(), Vec3(1), 0.2).With(Ease::OutBack).ForShow();
    _held.emplace_back(caught);
}

void ClawFingers::Lift() {
    _isStraining = false;
    Swing(1, 0.3);
}

void ClawFingers::LetGo() {
    static constexpr double OneByOne = 0.13, Shrinks = 0.12; // seconds
    Tweens& tweens = _needs->tweens;
    // Emptying the list at once makes the next catch count from 0. Three sweets start to shrink at
    // 0, 0.13 and 0.26 seconds, and the last is gone at 0.38; an empty reference takes no turn.
    for (double after = 0; const auto& caught : std::exchange(_held, {})) {
        if (!caught) continue;
        tweens.Scale(caught->Owner(), Vec3(0), Shrinks)
            .After(after)
            .Then([it = caught.Get()] { it->ReturnToPool(); })
            .On(*caught);
        after += OneByOne;
    }
    Bend(0, 0.4);
    Swing(0, 0.8);
}

void ClawFingers::Disable() {
    // No tweens here: the sweets go back at once, and the next use starts neither straining nor
    // swinging.
    for (const auto& caught : std::exchange(_held, {}))
        if (caught) caught->ReturnToPool();
    _isStraining = false;
    _swing = 0;
}

void ClawFingers::Show(double time) {
    const auto wave = [time](double speed) { return static_cast<float>(std::sin(time * speed)); };
    const float strain = _isStraining ? 1.f : 0.f;
    // Swing and strain are weights: at 0 the bunch hangs still, and at full swing it rocks by up
    // to 11 degrees sideways.
    _bunch->SetLocalRotation(Turned({5 * _swing * wave(5.3), 0, 11 * _swing * wave(7) + 3 * strain * wave(47)}));
    // Shakes by at most 3.8 degrees. Without strain the rotation is left alone, so that others can
    // set it.
    if (_isStraining) Owner().SetLocalRotation(Turned({0, 0, 1.6f * wave(53) + 2.2f * wave(11)}));
}
