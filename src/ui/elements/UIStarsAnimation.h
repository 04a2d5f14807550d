#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Random;
class Rect;
class Tweens;

// Lets stars twinkle, one after the other, each a little off its place.
class UIStarsAnimation : public Component {
public:
    std::vector<Ref<Rect>> _stars;
    float _startDelay = 0, _delayBetweenStars = 0.21f; // seconds

    void Wake() override;
    void Enable() override;

private:
    Task<> Twinkle();
    void Light(std::size_t star) const;

    friend Container;
    struct Needs {
        Random& random;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    std::vector<Vec2> _homes;
};
BOOST_DESCRIBE_STRUCT(UIStarsAnimation, (), (_stars, _startDelay, _delayBetweenStars))
