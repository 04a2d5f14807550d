#pragma once
#include "engine/frame/Task.h"
#include "platform/ads/IAdService.h"

class OutsideServices;
class Scenes;
class Templates;

// Stands in for the service: its ads are a plain screen for a few seconds. Slow, failing and empty as OutsideServices
// has it for "ads".
class LocalAdService : public IAdService {
public:
    LocalAdService(Scenes& scenes, Templates& templates, const OutsideServices& services)
        : _scenes(scenes), _templates(templates), _services(services) {}

    const char* Name() const override { return "local"; }
    void SetUserId(const std::string&) override {}
    void Initialize() override;
    void LoadRewarded() override;
    static constexpr auto Inject = &LocalAdService::LoadRewarded; // nobody has to wait for the first
    bool IsRewardedReady() const override { return _isRewardedReady; }
    void ShowRewarded(std::string placement) override;

private:
    Task<> BeginService();
    Task<> Load();
    Task<> Show(AdInformation ad);
    void Start(const char* name, Task<> task);

    Scenes& _scenes;
    Templates& _templates;
    const OutsideServices& _services;
    bool _isRewardedReady = false;
};
