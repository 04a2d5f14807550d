#pragma once
#include <chrono>
#include <cstdint>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "engine/frame/Task.h"

// The hosted service that shows how the game is played, with its crash reporter. It knows three types of values.
class IHostedAnalytics {
public:
    using Value = std::variant<std::string, double, std::int64_t>;
    using Parameters = std::vector<std::pair<std::string, Value>>;

    virtual ~IHostedAnalytics() = default;
    virtual const char* Name() const = 0;

    virtual Task<std::string> CheckDependencies() = 0; // "Available", or what keeps it from working on this device
    virtual Task<std::string> GetInstanceId() = 0;     // of this installation; may be empty

    virtual void EnableCollection() = 0;
    virtual void SetSessionTimeout(std::chrono::seconds away) = 0;
    virtual void SetUserId(const std::string& id) = 0;
    virtual void SetCrashReporterUserId(const std::string& id) = 0;
    virtual void SetUserProperty(const std::string& name, const std::string& value) = 0;
    virtual void LogEvent(const std::string& name, const Parameters& parameters) = 0;
};
