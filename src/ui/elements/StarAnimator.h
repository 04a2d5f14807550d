#pragma once
#include <vector>

#include "core/pool/PooledBehaviour.h"
#include "engine/content/Templates.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Math.h"

class Image;
class MPool;
class Random;
class Tweens;

// A little star that pops up and is gone.
class PooledUIStar : public PooledBehaviour {
public:
    Image* _starImage = nullptr;
};
BOOST_DESCRIBE_STRUCT(PooledUIStar, (PooledBehaviour), (_starImage))

// Lets little stars pop up around its object, as long as that is there.
class StarAnimator : public Component {
public:
    TemplateOf<PooledUIStar> _starTemplate;
    std::vector<Color> _starColors{Color(1)};
    BezierEase _starScaleEase = BezierEase::OutBack, _starAlphaEase = BezierEase::OutQuad;

    void Enable() override { StartRoutine("little stars", Spawn()); }
    void Disable() override;

private:
    Task<> Spawn();
    void AddStar();

    friend Container;
    struct Needs {
        MPool& mPool;
        Tweens& tweens;
        Random& random;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(StarAnimator, (), (_starTemplate, _starColors, _starScaleEase, _starAlphaEase))
