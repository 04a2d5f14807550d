#pragma once
#include <string>

// Tells which advertisement brought a player by what the player does later: it takes plain names.
class IInstallService {
public:
    virtual ~IInstallService() = default;
    virtual void Start(const std::string& developerKey, const std::string& applicationId) = 0;
    virtual void SetUserId(const std::string& userId) = 0;
    virtual void SendEvent(const std::string& name) = 0;
};
