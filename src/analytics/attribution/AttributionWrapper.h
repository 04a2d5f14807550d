#pragma once
#include <string>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"

class DeeplinkWrapper;
class IAttributionService;
struct AdInformation;
struct AnalyticsConfig;
struct AppLinks;

// What the second attribution service hears, by tokens, and the links that it and the device bring.
class AttributionWrapper {
public:
    void Initialize(const std::string& userId);
    void TryIdentify(const std::string& userId) const; // somebody else plays now
    void TrackEvent(const std::string& key) const;     // nothing when it has no token
    void TrackPurchase(double amount, const std::string& currency, const std::string& transactionId) const;
    void TrackRevenue(const AdInformation& ad) const;

private:
    void OnDeferredDeeplinkReceived(const std::string& url) const;

    friend Container;
    struct Needs {
        IAttributionService& iAttributionService;
        AppLinks& appLinks;
        DeeplinkWrapper& deeplinkWrapper;
        const AnalyticsConfig& analyticsConfig;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
