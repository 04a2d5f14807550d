#pragma once
#include <boost/describe/class.hpp>

#include "platform/ads/IAdService.h"

class Templates;

// Whether there are ads, and whose: assets/config/Ads.json.
class AdsConfig {
public:
    bool AdsEnabled = true; // off, nobody sees any, and each reward for one is free
    AdAccount Account;

    void Construct(Templates& templates);
    static constexpr auto Inject = &AdsConfig::Construct;
};
BOOST_DESCRIBE_STRUCT(AdAccount, (), (key, rewarded, interstitial, appOpen, banner))
BOOST_DESCRIBE_STRUCT(AdsConfig, (), (AdsEnabled, Account))
