#pragma once
#include <boost/describe/class.hpp>
#include <map>
#include <string>

class Templates;

// The accounts to which the game reports, from assets/config/Analytics.json.
struct AnalyticsConfig {
    std::string Address;                    // of the studio's own server, "https://..."; none: nothing is sent there
    std::string DevelopmentKey, ReleaseKey; // for that server
    std::string PackageName;                // of the game in the store

    bool UseAttribution = false; // the service that takes plain names
    std::string AttributionKey, AttributionApplicationId;

    std::string AppToken;                           // at the service that takes tokens
    std::map<std::string, std::string> EventTokens; // by what happened; others aren't sent

    void Construct(Templates& templates);
    static constexpr auto Inject = &AnalyticsConfig::Construct;

    const std::string& ApiKey() const;
};
BOOST_DESCRIBE_STRUCT(AnalyticsConfig, (),
                      (Address, DevelopmentKey, ReleaseKey, PackageName, UseAttribution, AttributionKey,
                       AttributionApplicationId, AppToken, EventTokens))
