#pragma once
#include "platform/social/ISocialSdk.h"

// Is always ready, and writes to the log what the platform would get.
class LocalSocialSdk : public ISocialSdk {
public:
    bool IsInitialized() const override { return _isInitialized; }
    void Initialize() override;
    void ActivateApp() override;
    void SetAutoLogAppEvents(bool) override {}

private:
    bool _isInitialized = false;
};
