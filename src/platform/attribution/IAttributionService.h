#pragma once
#include <optional>
#include <string>

#include "engine/reactive/Signal.h"

struct AdInformation;

// Where a player heard of the game.
struct InstallAttribution {
    std::string network, campaign, creative; // "Organic": found it without an advertisement
};

// The service knows events by tokens. One that earned something tells how much, and by which purchase.
struct AttributionEvent {
    std::string token;
    double revenue = 0;
    std::string currency = {}, transactionId = {};
};

class IAttributionService {
public:
    virtual ~IAttributionService() = default;
    virtual bool IsConfigured() const = 0;                        // else nobody asks it anything
    virtual void CheckForNewTrackingStatus() = 0;                 // the player may have allowed it meanwhile
    virtual std::optional<InstallAttribution> Record() const = 0; // as far as it is known by now

    virtual void Start(const std::string& appToken, const std::string& userId) = 0;
    virtual void SetUserId(const std::string& userId) = 0; // somebody else plays now
    virtual void Track(const AttributionEvent& event) = 0;
    virtual void TrackRevenue(const AdInformation& ad) = 0;
    Signal<std::string> DeferredDeeplinkReceived; // the link that led to the store, before the game was installed
    Signal<> AttributionChanged;
};
