#pragma once
#include <boost/describe/class.hpp>

// The remote text "offer_config": how long the income boost lasts, in seconds.
struct OfferConfigJson {
    float MaxTime = 3000;
    float DefaultOfferTime = 300;
    float OfflineOfferTime = 300;
};
BOOST_DESCRIBE_STRUCT(OfferConfigJson, (), (MaxTime, DefaultOfferTime, OfflineOfferTime))
