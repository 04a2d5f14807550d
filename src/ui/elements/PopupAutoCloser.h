#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class MCamera;
class Window;

// Closes its window when the player taps the park.
class PopupAutoCloser : public Component {
public:
    void Construct(MCamera& mCamera);
    static constexpr auto Inject = &PopupAutoCloser::Construct;
    void Wake() override;

private:
    MCamera* _mCamera = nullptr;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(PopupAutoCloser, (), ())
