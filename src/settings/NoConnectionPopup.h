#pragma once
#include <boost/describe.hpp>

#include "engine/frame/Task.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Object.h"

class Button;
class MRemoteConfig;
class OutsideServices;

// Covers the screen while the device is offline, where the game is set to need the net.
class NoConnectionPopup : public Component {
public:
    static constexpr double CheckEach = 5; // seconds

    Ref<Object> _overlay;
    Ref<Button> _retryBtn;

    void Wake() override;

private:
    Task<> Watch();
    void CheckConnection();

    friend Container;
    struct Needs {
        const MRemoteConfig& mRemoteConfig;
        const OutsideServices& outsideServices;
    };
    Given<Needs> _needs;
    Subscriptions _disposable;
};
BOOST_DESCRIBE_STRUCT(NoConnectionPopup, (), (_overlay, _retryBtn))
