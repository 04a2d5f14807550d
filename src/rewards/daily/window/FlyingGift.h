#pragma once
#include "core/pool/PooledBehaviour.h"
#include "engine/content/Templates.h"
#include "engine/scene/Math.h"

class Image;
class MPool;
class Rect;
class Tweens;

// A gift that no counter shows: it pops up over its card, and flies to the button with which it can be used later.
class FlyingGift final : public PooledBehaviour {
public:
    Image* _picture = nullptr;
    TemplateOf<PooledBehaviour> _glitter; // behind it, and where it lands

    void FlyTo(const Rect& button);

private:
    void Sweep(const Rect& button);

    friend Container;
    struct Needs {
        MPool& mPool;
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(FlyingGift, (PooledBehaviour), (_picture, _glitter))
