#pragma once
#include <optional>
#include <string>

#include "engine/reactive/Signal.h"
#include "platform/cloud/CloudRecord.h"

// Cloud saves: keeps one copy of the game for each player who logs in. Its answers come later, and perhaps never.
class ICloudPlatformImplementation {
public:
    virtual ~ICloudPlatformImplementation() = default;

    Signal<std::optional<CloudRecord>> OnDataLoaded; // nothing: there is no copy yet
    Signal<std::string> OnCloudImplementationError;
    Signal<bool> AuthStatusChanged;

    virtual bool IsThere() const = 0; // else nobody can ever log in
    virtual bool GetAuthStatus() const = 0;
    virtual std::string UserId() const = 0;   // whose copy it is
    virtual std::string DeviceId() const = 0; // who writes it
    virtual void LogIn() = 0;
    virtual void LogOut() = 0;
    virtual void LoadCloudSave() = 0;
    virtual void SaveGame(const CloudRecord& data, float totalPlayTime) = 0; // seconds; then loads what was saved
};
