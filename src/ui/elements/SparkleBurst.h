#pragma once
#include "core/pool/PooledBehaviour.h"
#include "engine/content/Templates.h"

class MPool;
class Random;
class Tweens;

// Little stars that fly apart from the middle of its object, and fade.
class SparkleBurst : public Component {
public:
    TemplateOf<PooledBehaviour> _sparkle;
    int _count = 10;
    float _radius = 150;     // units
    float _duration = 0.55f; // seconds

    void Construct(MPool& pool, Tweens& tweens, Random& random);
    static constexpr auto Inject = &SparkleBurst::Construct;

    void Play();

private:
    MPool* _pool = nullptr;
    Tweens* _tweens = nullptr;
    Random* _random = nullptr;
};
BOOST_DESCRIBE_STRUCT(SparkleBurst, (), (_sparkle, _count, _radius, _duration))
