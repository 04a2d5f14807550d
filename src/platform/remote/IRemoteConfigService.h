#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/frame/Task.h"

// The hosted service whose values change the game without a release.
class IRemoteConfigService {
public:
    virtual ~IRemoteConfigService() = default;

    virtual Task<bool> Fetch() = 0; // always from the server; false when it failed
    virtual Task<> Activate() = 0;  // what was fetched counts from here on; raises Activated, whether it worked or not
    virtual bool IsActivated() const = 0;
    Signal<> Activated;

    // Empty when the service has no value for the key. The other readings never fail: a text that is no such value
    // reads as 0 or false.
    virtual std::string GetText(std::string_view key) const = 0;
    virtual std::int64_t GetInteger(std::string_view key) const = 0;
    virtual double GetDouble(std::string_view key) const = 0;
    virtual bool GetBoolean(std::string_view key) const = 0;
};
