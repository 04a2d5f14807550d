#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class Image;
class Label;
class MBoosters;
class Object;

// On the button behind which boosters wait: how long the one in use still works. Of several, the one that ends first.
class RunningBooster : public Component {
public:
    Ref<Object> _view;
    Ref<Image> _icon;
    Ref<Label> _timeLeft;

    void Update() override;

private:
    friend Container;
    struct Needs {
        MBoosters& mBoosters;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(RunningBooster, (), (_view, _icon, _timeLeft))
