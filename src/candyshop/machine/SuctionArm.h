#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "core/audio/AudioConfig.h"
#include "engine/motion/ShownMotion.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class Clock;
class MAudio;
class MVibration;
class Object;
class Tweens;

// The claw's arm swallows: what was sucked in wanders up through its beads, which are its children, the topmost first.
class SuctionArm final : public Component, public ShownMotion {
public:
    Object* _head = nullptr;
    SoundSettings _tick; // of each sweet

    void Enable() override;
    void Disable() override { _lifetime.Clear(); }
    void Show(double time) override;

private:
    void Swallow();

    friend Container;
    struct Needs {
        const Clock& clock;
        Tweens& tweens;
        MAudio& mAudio;
        MVibration& mVibration;
    };
    Given<Needs> _needs;
    std::vector<double> _swallowed; // when, in game time
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(SuctionArm, (), (_head, _tick))
