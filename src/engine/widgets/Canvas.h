#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Screen;

// A layer of the interface that covers the screen. Its unit is the same part of every screen: narrow ones are 1242
// wide, wide ones 2208 high, with those between in between. It stands at the root of its scene.
class Canvas final : public Component {
public:
    using ListedAs = Canvas;
    static constexpr Vec2 TargetResolution{1242, 2208};

    int _order = 0;            // the higher, the nearer to the player
    bool _takesTouches = true; // off: fingers go through to what is behind

    void Construct(Screen& screen);
    static constexpr auto Inject = &Canvas::Construct;

    float Scale() const { return _scale; } // pixels a unit

    // How much the height decides about the scale, from 0 to 1, on a screen of this width by height.
    static float Match(float aspect);

private:
    void Fit(Vec2 pixels);

    float _scale = 1;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(Canvas, (), (_order, _takesTouches))
