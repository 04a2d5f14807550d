#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class Clock;
class Label;
class ScreenButton;
class StarterPackController;

// On the main screen as long as there is a starter pack.
class StarterPackButton : public Component {
public:
    Ref<ScreenButton> _button;
    Ref<Label> _timer;

    void Construct(StarterPackController& starterPack, const Clock& clock);
    static constexpr auto Inject = &StarterPackButton::Construct;

private:
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(StarterPackButton, (), (_button, _timer))
