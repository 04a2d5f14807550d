#pragma once
#include <string>

#include "engine/scene/Given.h"

class IInstallService;
struct AnalyticsConfig;

// What the first attribution service hears: plain names, and only where the studio uses it.
class InstallReports {
public:
    void InitializeAttribution(const std::string& guid) const;
    void SetUserId(const std::string& guid) const;
    void SendAttributionEvent(const std::string& name) const;

private:
    friend Container;
    struct Needs {
        IInstallService& iInstallService;
        const AnalyticsConfig& analyticsConfig;
    };
    Given<Needs> _needs;
};
