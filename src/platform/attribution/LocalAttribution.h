#pragma once
#include "platform/OutsideServices.h"
#include "platform/attribution/IAttributionService.h"

class GameConfig;

// Says what it was told to say, and writes to the log what the service would get.
class LocalAttribution : public IAttributionService {
public:
    std::string key; // of the account at the service; without one it isn't used
    InstallAttribution record{"Organic", "", ""};

    explicit LocalAttribution(const OutsideServices& services) : _services(services) {}
    void Construct(const GameConfig& gameConfig);
    static constexpr auto Inject = &LocalAttribution::Construct;

    bool IsConfigured() const override { return !key.empty(); }
    void CheckForNewTrackingStatus() override {}
    std::optional<InstallAttribution> Record() const override {
        const OutsideServices::Behaviour& now = _services.Of("attribution");
        if (now.isSilent || now.answer != ServiceAnswer::Good) return {};
        return record;
    }
    void Start(const std::string& appToken, const std::string& userId) override;
    void SetUserId(const std::string& userId) override;
    void Track(const AttributionEvent& event) override;
    void TrackRevenue(const AdInformation& ad) override;

private:
    const OutsideServices& _services;
};
