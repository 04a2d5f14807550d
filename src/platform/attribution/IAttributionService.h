#pragma once
#include <optional>
#include <string>

// Where a player heard of the game.
struct InstallAttribution {
    std::string network, campaign, creative; // "Organic": found it without an advertisement
};

class IAttributionService {
public:
    virtual ~IAttributionService() = default;
    virtual bool IsConfigured() const = 0;                        // else nobody asks it anything
    virtual void CheckForNewTrackingStatus() = 0;                 // the player may have allowed it meanwhile
    virtual std::optional<InstallAttribution> Record() const = 0; // as far as it is known by now
};
