#include "analytics/client/StudioClient.h"

#include <spdlog/spdlog.h>

#include "analytics/client/VantrellAnalyticsProvider.h"
#include "analytics/settings/AnalyticsConfig.h"
#include "engine/content/Services.h"
#include "engine/scene/Scenes.h"
#include "engine/world/Application.h"
#include "platform/device/IDevice.h"
#include "platform/hosted/IHostedAnalytics.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/ProfileFolder.h"

static const ServiceKind<StudioClient> studioClientKind;

static const PrefKey<std::string> PseudoIdKey{"UserPseudoID"};

StudioClient::StudioClient() = default;
StudioClient::~StudioClient() = default;

void StudioClient::Open(const std::string& userId, bool isHostedReady) {
    const AnalyticsConfig& config = _needs->analyticsConfig;
    if (config.Address.empty())
        return spdlog::debug("Events aren't sent to the studio: config/Analytics.json has no address");

    EventProcessorSettings settings;
    settings.Address = config.Address;
    settings.ApiKey = config.ApiKey();
    settings.CacheDirectory = _needs->profileFolder.path / "VtAnalytics";
    _userId = userId;
    _provider = std::make_unique<VantrellAnalyticsProvider>(std::move(settings), ThisDevice(),
                                                            VantrellAnalyticsProvider::User{userId, PseudoId(userId)},
                                                            _needs->application, _needs->clock, _needs->saveStore);
    _lifetime.Add(_needs->application.Quitting.Subscribe([this] { _provider.reset(); }));

    Scenes& scenes = _needs->scenes;
    scenes.tasks.Start("advertising id", scenes.life.Token(), GetAdvertisingId());
    if (isHostedReady && _needs->prefsManager.GetString(PseudoIdKey).empty())
        scenes.tasks.Start("instance id", scenes.life.Token(), GetPseudoIdFromService());
}

void StudioClient::SetUserId(const std::string& userId) {
    _userId = userId;
    if (_provider) _provider->SetUserId({userId, PseudoId(userId)});
}

void StudioClient::SetUserProperty(std::string_view name, const std::string& value) const {
    if (_provider) _provider->SetUserProperty(name, value);
}

void StudioClient::SendEvent(std::string_view name, EventParameters parameters) const {
    if (_provider) _provider->SendEvent(name, std::move(parameters));
}

EventProcessor::Origin StudioClient::ThisDevice() const {
    const IDevice& device = _needs->iDevice;
    const auto zone = static_cast<int>(_needs->clock.ZoneAt(_needs->clock.Now()).count());
    return {.platform = device.Platform(),
            .device = {device.Kind(), device.Model(), device.OperatingSystem(), {}, device.Language(), zone},
            .app = {_needs->analyticsConfig.PackageName, _needs->application.Version},
            .userFirstTouch = {}};
}

std::string StudioClient::PseudoId(const std::string& userId) const {
    const std::string saved = _needs->prefsManager.GetString(PseudoIdKey);
    return saved.empty() ? userId : saved;
}

Task<> StudioClient::GetPseudoIdFromService() {
    const std::string id = co_await _needs->iHostedAnalytics.GetInstanceId();
    if (id.find_first_not_of(' ') == id.npos) {
        spdlog::error("[MAnalytics] userPseudoId from {} is empty", _needs->iHostedAnalytics.Name());
        co_return;
    }
    if (!_needs->prefsManager.GetString(PseudoIdKey).empty()) co_return; // a copy from the cloud brought one meanwhile
    _needs->prefsManager.SetString(PseudoIdKey, id);
    SetUserId(_userId);
}

Task<> StudioClient::GetAdvertisingId() {
    const AdvertisingId answer = co_await _needs->iDevice.RequestAdvertisingId();
    if (_provider) _provider->SetAdvertisingId(answer.id, answer.isLimited);
}
