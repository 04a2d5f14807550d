#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "core/audio/AudioConfig.h"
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
    Ref<Rect> _wholeBox;    // from its ground; this one grows and is squashed
    Ref<Image> _body, _lid; // pictures of the same frame, one over the other
    Ref<Graphic> _light;    // inside
    Ref<Graphic> _gleam;    // out of the gap below the lid, behind it, until that is off
    Ref<Graphic> _beam;     // out of it, upwards
    Ref<Graphic> _flash;    // as it bursts
    Ref<Object> _shade;     // below it
    Ref<SparkleBurst> _dust, _sparks;
    std::vector<SoundSettings> _knocks; // from inside, the faint ones first

    static constexpr double DuckTime = 0.12; // seconds, before it gives something
    static constexpr double BurstTime = 0.5; // seconds, the end of its unlocking: the lid flies off

    void Show(const LootBoxData& box);
    Sequence Appear();
    void Wait(); // something wants out of it
    Sequence Unlock(Color light, bool buildsUp);
    Sequence Give(Color light);
    Sequence Bear() const; // what it gave lands on it
    Sequence Leave();

private:
    Sequence Squash(Vec2 by, double seconds) const; // and back, with a swing
    Sequence Rock(float degrees, double seconds) const;
    Sequence Knock(float strength, double seconds) const;
    Sequence ThrowLid() const;
    Sequence Burst() const;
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
BOOST_DESCRIBE_STRUCT(OpeningBox, (),
                      (_wholeBox, _body, _lid, _light, _gleam, _beam, _flash, _shade, _dust, _sparks, _knocks))
