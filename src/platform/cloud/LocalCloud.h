#pragma once
#include <filesystem>

#include "engine/frame/Task.h"
#include "engine/scene/Given.h"
#include "platform/cloud/ICloudPlatformImplementation.h"

class Clock;
class OutsideServices;
class SaveStore;
class Scenes;

// Keeps the copy in a folder. All profiles that use the same one, on this machine or on others that share it, exchange
// their saves; each is a device of its own. The copy saved last stays.
class LocalCloud : public ICloudPlatformImplementation {
public:
    static constexpr const char* SaveName = "SplashvaleSave";

    std::filesystem::path folder; // empty: there is no cloud

    bool IsThere() const override { return !folder.empty(); }
    bool GetAuthStatus() const override { return _authenticated; }
    std::string UserId() const override { return folder.string(); }
    std::string DeviceId() const override;
    void LogIn() override;
    void LogOut() override;
    void LoadCloudSave() override;
    void SaveGame(const CloudRecord& data, float totalPlayTime) override;

private:
    Task<> Authenticate();
    Task<> Load();
    Task<> Save(CloudRecord data, float totalPlayTime);
    void Start(const char* name, Task<> task) const;
    static std::optional<CloudRecord> Read(const std::filesystem::path& copy);
    void Replace(const std::filesystem::path& file, std::string_view text) const;
    void Describe(float totalPlayTime) const;
    void Fail(std::string_view line, const std::string& what, const std::string& status) const;

    friend Container;
    struct Needs {
        const OutsideServices& outsideServices;
        SaveStore& saveStore;
        Scenes& scenes;
        const Clock& clock;
    };
    Given<Needs> _needs;
    bool _authenticated = false;
};
