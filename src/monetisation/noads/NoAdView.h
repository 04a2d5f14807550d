#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

class MRemoteConfig;
class Object;

// Something about ads looks one way or the other: as a game without ads, or as one without breaks for them.
class NoAdView : public Component {
public:
    Ref<Object> _noAdsView, _noAdBreakView;

    void Wake() override;

private:
    friend Container;
    struct Needs {
        const MRemoteConfig& mRemoteConfig;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(NoAdView, (), (_noAdsView, _noAdBreakView))
