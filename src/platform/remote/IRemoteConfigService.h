#pragma once
#include <string>
#include <string_view>

#include "engine/frame/Task.h"

// Remote config: the hosted service whose values change the game without a release.
class IRemoteConfigService {
public:
    virtual ~IRemoteConfigService() = default;

    virtual Task<bool> Fetch() = 0; // always from the server; false when it failed
    virtual Task<> Activate() = 0;  // what was fetched counts from here on; raises Activated, whether it worked or not
    virtual bool IsActivated() const = 0;
    Signal<> Activated;

    virtual std::string GetText(std::string_view key) const = 0; // empty when the service has no value for the key
    virtual bool GetBoolean(std::string_view key) const = 0;     // false for a text that doesn't say yes
};
