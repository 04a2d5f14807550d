#include "analytics/delivery/EventDelivery.h"

#include <spdlog/spdlog.h>

#include "analytics/MAnalytics.h"
#include "analytics/ads/MAdsData.h"
#include "analytics/attribution/AttributionWrapper.h"
#include "analytics/attribution/InstallReports.h"
#include "analytics/client/VantrellAnalyticsProvider.h"
#include "analytics/delivery/UserProperties.h"
#include "analytics/settings/AnalyticsConfig.h"
#include "core/stats/GameStats.h"
#include "core/texts/Texts.h"
#include "engine/content/Services.h"
#include "engine/frame/Random.h"
#include "engine/scene/Scenes.h"
#include "engine/world/Application.h"
#include "platform/ads/IAdService.h"
#include "platform/device/IDevice.h"
#include "platform/hosted/IHostedAnalytics.h"
#include "saves/InvariantNumbers.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/ProfileFolder.h"

static const ServiceKind<EventDelivery> eventDeliveryKind;

static constexpr const char* PseudoIdKey = "UserPseudoID";

EventDelivery::EventDelivery() = default;
EventDelivery::~EventDelivery() = default;

void EventDelivery::Start(const char* name, Task<> task) const {
    _needs->scenes.tasks.Start(name, _needs->scenes.life.Token(), std::move(task));
}

void EventDelivery::Initialize() {
    _needs->gameStats.SetSessionNumber(_needs->gameStats.SessionNumber() + 1);
    Start("deliver events", ProcessCachedEvents()); // what waited for this goes now
    _needs->iHostedAnalytics.EnableCollection();
    const std::string guid = GetGuid();
    _needs->installReports.InitializeAttribution(guid);
    _needs->iAdService.SetUserId(guid);
    _needs->iHostedAnalytics.SetCrashReporterUserId(guid);
    Start("start analytics", StartServices(guid));
    _needs->attributionWrapper.Initialize(guid);
    _lifetime.Add(_needs->application.Quitting.Subscribe([this] { _provider.reset(); }));
}

// Under this name reports know the player. Made once, and shown in the settings.
std::string EventDelivery::GetGuid() const {
    std::string guid = _needs->prefsManager.GetString(PrefKeys::Guid);
    if (!guid.empty()) return guid;
    static constexpr std::string_view Form = "xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx";
    for (const char place : Form) guid += place == 'x' ? "0123456789abcdef"[_needs->random.Index("Guid", 16)] : place;
    _needs->prefsManager.SetString(PrefKeys::Guid, guid);
    return guid;
}

Task<> EventDelivery::ProcessCachedEvents() {
    for (;; co_await Frames{1})
        for (CachedEvent& event : _needs->mAnalytics.TakeCachedEvents()) Deliver(std::move(event));
}

// The hosted service gets whole numbers as texts, but for one.
static IHostedAnalytics::Value HostedValueOf(const EventParameter& parameter) {
    if (const auto* number = std::get_if<double>(&parameter.value)) return *number;
    if (const auto* number = std::get_if<std::int64_t>(&parameter.value);
        number && parameter.name == "ad_number_custom")
        return *number;
    return std::visit(
        []<class T>(const T& value) -> std::string {
            if constexpr (std::is_same_v<T, std::string>)
                return value;
            else if constexpr (std::is_same_v<T, bool>)
                return value ? "True" : "False";
            else if constexpr (std::is_floating_point_v<T>)
                return ToInvariantText(value);
            else
                return std::to_string(value);
        },
        parameter.value);
}

void EventDelivery::Deliver(CachedEvent event) {
    event.parameters.push_back({"ab_test", _needs->mAdsData.AbTestNumber()});
    SendUserProps();
    _needs->userProperties.CountTime();
    IHostedAnalytics::Parameters hosted;
    for (const EventParameter& parameter : event.parameters)
        hosted.emplace_back(parameter.name, HostedValueOf(parameter));
    TellHosted([&](IHostedAnalytics& service) { service.LogEvent(event.name, hosted); });
    if (_provider) _provider->SendEvent(event.name, std::move(event.parameters));
}

// Whatever it makes of it, the events go on.
void EventDelivery::TellHosted(const std::function<void(IHostedAnalytics&)>& tell) const {
    try {
        tell(_needs->iHostedAnalytics);
    } catch (const std::exception& failure) {
        spdlog::error("The hosted analytics failed: {}", failure.what());
    }
}

void EventDelivery::SetUserProperty(const std::string& name, const std::string& value) const {
    TellHosted([&](IHostedAnalytics& service) { service.SetUserProperty(name, value); });
    if (_provider) _provider->SetUserProperty(name, value);
}

void EventDelivery::SendUserProps() const {
    for (const auto& [name, value] : _needs->userProperties.Read()) SetUserProperty(name, value);
}

Task<> EventDelivery::StartServices(std::string guid) {
    IHostedAnalytics& hosted = _needs->iHostedAnalytics;
    const std::string status = co_await hosted.CheckDependencies();
    const bool isReady = status == "Available";
    if (isReady) {
        hosted.SetSessionTimeout(std::chrono::minutes{2});
        hosted.SetUserId(guid);
        SendUserProps();
    } else {
        spdlog::error("Could not resolve all {} dependencies: {}", hosted.Name(), status);
    }
    InitializeVantrellAnalytics(guid, isReady);
    _needs->mAnalytics.OnLoadingStarted();
}

EventProcessor::Origin EventDelivery::ThisDevice() const {
    const IDevice& device = _needs->iDevice;
    const auto zone = static_cast<int>(_needs->clock.ZoneAt(_needs->clock.Now()).count());
    return {.platform = device.Platform(),
            .device = {device.Kind(), device.Model(), device.OperatingSystem(), {}, _needs->texts.LanguageName(), zone},
            .app = {_needs->analyticsConfig.PackageName, _needs->application.Version},
            .userFirstTouch = {}};
}

void EventDelivery::InitializeVantrellAnalytics(const std::string& guid, bool isHostedReady) {
    const AnalyticsConfig& config = _needs->analyticsConfig;
    if (config.Address.empty())
        return spdlog::debug("Events aren't sent to the studio: config/Analytics.json has no address");

    EventProcessorSettings settings;
    settings.Address = config.Address;
    settings.ApiKey = config.ApiKey();
    settings.CacheDirectory = _needs->profileFolder.path / "VtAnalytics";
    const std::string pseudoId = _needs->prefsManager.GetString(PseudoIdKey);
    const bool isKnown = !pseudoId.empty();
    _provider = std::make_unique<VantrellAnalyticsProvider>(
        std::move(settings), ThisDevice(), VantrellAnalyticsProvider::User{guid, isKnown ? pseudoId : guid},
        _needs->application, _needs->clock, _needs->prefsManager);
    Start("advertising id", GetAdvertisingId());
    if (!isKnown && isHostedReady) Start("instance id", GetPseudoIdFromService(guid));
}

Task<> EventDelivery::GetPseudoIdFromService(std::string guid) {
    const std::string id = co_await _needs->iHostedAnalytics.GetInstanceId();
    if (id.find_first_not_of(' ') == id.npos) {
        spdlog::error("[MAnalytics] userPseudoId from {} is empty", _needs->iHostedAnalytics.Name());
        co_return;
    }
    _needs->prefsManager.SetString(PseudoIdKey, id);
    if (_provider) _provider->SetUserId({guid, id});
}

Task<> EventDelivery::GetAdvertisingId() {
    const AdvertisingId answer = co_await _needs->iDevice.RequestAdvertisingId();
    if (_provider) _provider->SetAdvertisingId(answer.id, answer.isLimited);
}
