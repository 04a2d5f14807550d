#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

class MAds;

// An ad may greet who opens the game again, as soon as the park is there.
class AppOpenAd : public Component {
public:
    void Wake() override;

private:
    friend Container;
    struct Needs {
        MAds& mAds;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(AppOpenAd, (), ())
