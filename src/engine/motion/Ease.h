#pragma once
#include <boost/describe.hpp>
#include <functional>

// How a movement starts and ends. Content names them as they stand here.
enum class BezierEase {
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InElastic,
    OutElastic,
    InOutElastic,
    InBack,
    OutBack,
    InOutBack,
    TolvInOutExpo, // waits long, then goes through fast: its middle comes at three quarters of the time
};
BOOST_DESCRIBE_ENUM(BezierEase, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic,
                    InOutCubic, InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo,
                    InOutExpo, InCirc, OutCirc, InOutCirc, InElastic, OutElastic, InOutElastic, InBack, OutBack,
                    InOutBack, TolvInOutExpo)

// How far a movement has come at `time` of `duration`: from 0 to 1; back and elastic ones also go beyond.
float Evaluate(BezierEase ease, float time, float duration = 1, float overshootOrAmplitude = 1, float period = 1);

// The easing of a tween: `Ease::OutBack`, or `{Ease::OutBack, 3}` with more overshoot.
class Ease {
public:
    using enum BezierEase;

    static constexpr float UsualOvershoot = 1.70158f;

    Ease() : Ease(OutQuad) {}
    Ease(BezierEase ease, float overshootOrAmplitude = UsualOvershoot, float period = 0);
    explicit Ease(std::function<double(double part)> shape) : _shape(std::move(shape)) {}

    // Swings out and back to where it began: `vibrato` swings a second, each smaller than the one before. Elasticity 0
    // swings to one side only, 1 just as far to the other.
    static Ease Punch(double seconds, int vibrato, float elasticity);

    double operator()(double part) const { return _shape(part); }

private:
    std::function<double(double part)> _shape;
};
