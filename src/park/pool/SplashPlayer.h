#pragma once
#include "core/pool/PFXParams.h"
#include "engine/scene/Component.h"

class MPool;

// On a guest who is only there to be seen: splashes each time that the animation beside it comes to a "Splash".
class SplashPlayer : public Component {
public:
    PFXParams _splash;

    void Enable() override;
    void Disable() override { _moments.Clear(); }

private:
    friend Container;
    struct Needs {
        MPool& mPool;
    };
    Given<Needs> _needs;
    Subscriptions _moments;
};
BOOST_DESCRIBE_STRUCT(SplashPlayer, (), (_splash))
