#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

// A button that closes the window it lies in.
class WindowCloser : public Component {
public:
    void Wake() override;

private:
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(WindowCloser, (), ())
