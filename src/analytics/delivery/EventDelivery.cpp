/*
 * Empties the catalogue's cache of events in an endless task and reports each event to the hosted
 * service and the studio client. User properties go out ahead of each event, so that it is sent
 * with fresh values. Exceptions from the hosted service are logged and stop there; those from the
 * studio client aren't caught here.
 */
#include "analytics/delivery/EventDelivery.h"

#include <spdlog/spdlog.h>

#include "analytics/MAnalytics.h"
#include "analytics/ads/MAdsData.h"
#include "analytics/client/StudioClient.h"
#include "analytics/delivery/UserProperties.h"
#include "engine/content/Services.h"
#include "engine/scene/Scenes.h"
#include "platform/hosted/IHostedAnalytics.h"
#include "saves/InvariantNumbers.h"

static const ServiceKind<EventDelivery> eventDeliveryKind;

void EventDelivery::Begin() {
    _needs->scenes.tasks.Start("deliver events", _needs->scenes.life.Token(), ProcessCachedEvents());
}

Task<> EventDelivery::ProcessCachedEvents() {
    // The wait is the loop's step, so the first pass delivers what has gathered before any frame
    // is waited for.
    for (;; co_await Frames{1})
        for (CachedEvent& event : _needs->mAnalytics.TakeCachedEvents()) Deliver(std::move(event));
}

// The hosted service gets whole numbers as texts, but for one.
static IHostedAnalytics::Value HostedValueOf(const EventParameter& parameter) {
    if (const auto* number = std::get_if<double>(&parameter.value)) return *number;
    // The type counts as well as the name: an "ad_number_custom" held as a 32-bit number would
    // still become text.
    if (const auto* number = std::get_if<std::int64_t>(&parameter.value);
        number && parameter.name == "ad_number_custom")
        return *number;
    return std::visit(
        []<class T>(const T& value) -> std::string {
            // The bool case must come before the last one, where true would turn into "1".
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

void EventDelivery::Deliver(CachedEvent event) const {
    event.parameters.push_back({"ab_test", _needs->mAdsData.AbTestNumber()});
    // Comes before CountTime, so the play time and frame rate sent are those of an earlier count.
    SendUserProps();
    _needs->userProperties.CountTime();
    IHostedAnalytics::Parameters hosted;
    for (const EventParameter& parameter : event.parameters)
        hosted.emplace_back(parameter.name, HostedValueOf(parameter));
    TellHosted([&](IHostedAnalytics& service) { service.LogEvent(event.name, hosted); });
    // Moves the parameters away, so the hosted copy has to be complete by now.
    _needs->studioClient.SendEvent(event.name, std::move(event.parameters));
}

// Whatever it makes of it, the events go on.
void EventDelivery::TellHosted(const std::function<void(IHostedAnalytics&)>& tell) const {
    try {
        tell(_needs->iHostedAnalytics);
    } catch (const std::exception& failure) {
        spdlog::error("The hosted analytics failed: {}", failure.what());
    }
}

void EventDelivery::SendUserProps() const {
    for (const auto& [name, value] : _needs->userProperties.Read()) {
        // Each property is tried on its own: if one fails, the studio client still gets it and the
        // next ones follow.
        TellHosted([&](IHostedAnalytics& service) { service.SetUserProperty(name, value); });
        _needs->studioClient.SetUserProperty(name, value);
    }
}
