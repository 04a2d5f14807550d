#pragma once
#include <algorithm>
#include <charconv>
#include <string>

#include "engine/motion/ApplyPose.h"
#include "engine/motion/BezierCurve.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/world/camera/VirtualCamera.h"

// Movements beyond those of Tweens. They go on as all tweens do: `.With(Ease::InQuad).Then(...)`.

// "40%" counts on to another whole number.
inline Tween DOPercentage(Tweens& tweens, Label& text, int final, double seconds) {
    const std::string shown = text.PlainText();
    int now = 0;
    std::from_chars(shown.data() + std::min(shown.find_first_not_of('%'), shown.size()), shown.data() + shown.size(),
                    now);
    return tweens
        .Value(static_cast<float>(now), static_cast<float>(final), seconds,
               [&text](float number) { text.SetText(std::to_string(static_cast<int>(std::nearbyint(number))) + "%"); })
        .On(text);
}

// Along a Bezier curve in the world, as GetPointOn draws it.
template <std::size_t Count>
Tween RunOnCurve(Tweens& tweens, Object& object, const std::array<Vec3, Count>& points, double seconds) {
    return tweens.Value(0, 1, seconds, [&object, points](float part) { object.SetPosition(GetPointOn(points, part)); })
        .On(object);
}

inline Tween DOFieldOfView(Tweens& tweens, VirtualCamera& camera, float endValue, double seconds) {
    return tweens
        .To([&camera] { return camera._fieldOfView; }, [&camera](float angle) { camera._fieldOfView = angle; },
            endValue, seconds)
        .On(camera);
}

// Along a path, with a look ahead if it turns. It ends just before the path's end, which may be where it began.
inline Tween MoveAlongPath(Tweens& tweens, const BezierPath& path, Object& target, double seconds, bool rotate,
                           BezierEase ease = BezierEase::InSine) {
    const auto place = [&path, &target, rotate, ease](float part) {
        const PathPose pose = path.AtPart(part < 1 ? Evaluate(ease, part) : 0.999f, PathEnd::Loop);
        target.SetPosition(pose.point);
        if (rotate) target.SetRotation(LookingAlong(pose.direction));
    };
    return tweens.Value(0, 1, seconds, place).With(Ease::Linear).On(target);
}

// An ease that waits longer than Ease::TolvInOutExpo, whose coefficient is 0.5, or less long.
inline Ease TolvInOutExpo(double tolvCoefficient) {
    return Ease([=](double part) {
        if (part <= 0 || part >= 1) return part <= 0 ? 0. : 1.;
        const double place = 20 * part - 10 * (1 + tolvCoefficient);
        return place < 0 ? std::exp2(place) / 2 : 1 - std::exp2(-place) / 2;
    });
}
