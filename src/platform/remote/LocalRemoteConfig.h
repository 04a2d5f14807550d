#pragma once
#include <filesystem>
#include <map>

#include "platform/remote/IRemoteConfigService.h"

class OutsideServices;

// Stands in for the service: its values are in "remote.json" in the profile's folder, {"use_meta": true, ...}. Slow and
// failing as OutsideServices has it for "remote".
class LocalRemoteConfig : public IRemoteConfigService {
public:
    LocalRemoteConfig(const std::filesystem::path& profile, const OutsideServices& services)
        : _file(profile / "remote.json"), _services(services) {}

    Task<bool> Fetch() override;
    Task<> Activate() override;
    bool IsActivated() const override { return _isActivated; }
    std::string GetText(std::string_view key) const override;
    bool GetBoolean(std::string_view key) const override;

    void SetOnServer(const std::string& key, const std::string& value); // for whoever fetches from now on

private:
    using Values = std::map<std::string, std::string, std::less<>>;
    Values ReadServer() const;

    std::filesystem::path _file;
    const OutsideServices& _services;
    Values _fetched, _active;
    bool _isActivated = false;
};
