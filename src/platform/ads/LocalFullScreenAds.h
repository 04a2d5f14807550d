#pragma once
#include "engine/frame/Task.h"
#include "platform/ads/IAdService.h"

class OutsideServices;
class Scenes;
class Templates;

// Shows a plain page for a few seconds in place of an ad.
class LocalFullScreenAds : public IFullScreenAds {
public:
    struct Device {
        Scenes& scenes;
        Templates& templates;
        const OutsideServices& services;
        const Signal<AdInformation>& revenuePaid;
    };
    LocalFullScreenAds(const Device& device, std::string format, std::string page)
        : _device(device), _format(std::move(format)), _template(std::move(page)) {}

    void Load() override;
    bool IsReady() const override { return _isReady; }
    void Show(std::string placement) override;

private:
    Task<> LoadNow();
    Task<> ShowNow(AdInformation ad);
    bool CanShow() const;

    const Device _device;
    const std::string _format, _template; // the former as reports name it
    bool _isReady = false;
    std::size_t _shown = 0; // up to now
};
