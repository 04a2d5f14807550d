#pragma once
#include <boost/describe.hpp>

#include "engine/motion/Sequence.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"
#include "engine/scene/Ref.h"

class Graphic;
class Image;
class LootBoxData;
class MAudio;
class MVibration;
class Object;
class Rect;
class SparkleBurst;
class Tweens;

// The box on the stage of its opening: how it falls in, waits, trembles, bursts open and gives. Each movement can be
// waited for; light and sparks take the colour of what comes next.
class OpeningBox : public Component {
public:
    Ref<Rect> _falls;       // all of it, from its ground; this one grows and is squashed
    Ref<Image> _body, _lid; // pictures of the same frame, one over the other
    Ref<Graphic> _light;    // inside
    Ref<Graphic> _beam;     // out of it, upwards
    Ref<Object> _shade;     // below it
    Ref<SparkleBurst> _dust, _sparks;

    void Show(const LootBoxData& box);
    Sequence Appear();
    void Wait(); // something wants out of it
    Sequence Unlock(Color light);
    Sequence Give(Color light, int splendour);
    Sequence Leave();

private:
    Sequence Squash(Vec2 by, double seconds) const; // and back, with a swing
    Sequence Tremble(double seconds, float degrees) const;
    Sequence Knock(float strength) const;
    Sequence ThrowLid() const;
    void Rest() const;

    friend Container;
    struct Needs {
        Tweens& tweens;
        MAudio& mAudio;
        MVibration& mVibration;
    };
    Given<Needs> _needs;
    Tween _waiting;
};
BOOST_DESCRIBE_STRUCT(OpeningBox, (), (_falls, _body, _lid, _light, _beam, _shade, _dust, _sparks))
