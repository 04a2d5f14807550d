#pragma once
#include "platform/hosted/IHostedAnalytics.h"

class OutsideServices;

// Writes events to the log. Slow and failing as OutsideServices has it for "analytics".
class LocalHostedAnalytics : public IHostedAnalytics {
public:
    explicit LocalHostedAnalytics(const OutsideServices& services) : _services(services) {}

    const char* Name() const override { return "local"; }
    Task<std::string> CheckDependencies() override;
    Task<std::string> GetInstanceId() override; // a new one each time
    void EnableCollection() override {}
    void SetSessionTimeout(std::chrono::seconds) override {}
    void SetUserId(const std::string& id) override;
    void SetCrashReporterUserId(const std::string&) override {}
    void SetUserProperty(const std::string&, const std::string&) override {}
    void LogEvent(const std::string& name, const Parameters& parameters) override;

private:
    const OutsideServices& _services;
};
