#pragma once
#include "core/pool/PooledBehaviour.h"
#include "engine/content/Templates.h"
#include "engine/scene/Math.h"

class Image;
class MPool;
class Rect;
class Tweens;

// A gift that no counter shows: it pops up over its card, and flies to the button with which it can be used later.
// That shines in front of the window's veil meanwhile.
class FlyingGift final : public PooledBehaviour {
public:
    Image* _picture = nullptr;
    TemplateOf<PooledBehaviour> _glitter;   // behind it, and where it lands
    TemplateOf<PooledBehaviour> _litButton; // with a Likeness on it

    void FlyTo(const Rect& button);

private:
    void Sweep(const Rect& button);
    Object& Light(const Rect& button) const;

    friend Container;
    struct Needs {
        MPool& mPool;
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(FlyingGift, (PooledBehaviour), (_picture, _glitter, _litButton))
