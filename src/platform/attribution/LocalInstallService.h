#pragma once
#include "platform/attribution/IInstallService.h"

// Writes to the log what the service would get.
class LocalInstallService : public IInstallService {
public:
    void Start(const std::string& developerKey, const std::string& applicationId) override;
    void SetUserId(const std::string& userId) override;
    void SendEvent(const std::string& name) override;
};
