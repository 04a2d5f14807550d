#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class Button;

// A button that closes the window it lies in.
class WindowCloser : public Component {
public:
    Ref<Button> _like; // only while this one could close it, too

    void Wake() override;

private:
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(WindowCloser, (), (_like))
