/*
 * Turns what happens to ads into queued events. The steps of viewing an ad fill a Report, whose
 * parts Queue writes in a fixed order; impressions go through Impression instead, as they tell of
 * revenue and not of placement. With surroundings connected, some methods also raise counters or
 * report to attribution. Without them the events are still queued, with 0 or an empty text for
 * what would come from there.
 */
#include "analytics/events/AdEvents.h"

#include <optional>

#include "analytics/ads/MAdsData.h"
#include "analytics/attribution/AttributionWrapper.h"
#include "analytics/attribution/InstallReports.h"
#include "engine/frame/Clock.h"
#include "platform/ads/IAdService.h"

static constexpr const char* Rewarded = "rewarded";
static constexpr const char* Interstitial = "interstitial";
static constexpr const char* AppOpen = "App_Open_Ads";

// What ad events tell, in this order; each has a part of it.
struct AdEvents::Report {
    struct Network {
        EventText name, placement;
    };
    struct Ticket {
        bool isUsed, isFree;
    };
    EventText placement;
    std::optional<Network> network = {};
    // Unset and false differ: unset leaves reward_received out, false sends it as "False".
    std::optional<bool> isEarned = {};
    const char* adType = nullptr;
    std::optional<int> number = {};
    std::optional<Ticket> ticket = {};
    // Has to stand after `placement`, which it copies by default. A finished app open ad is the
    // case that sets another name: ad_name is then "App_Open_Ads", while placement_id keeps the
    // ad's placement.
    EventText name = placement;
};

AdEvents::AdEvents(EventQueue& queue) : EventGroup(queue) {}

// Parts that aren't set are left out, not sent empty. OnRewardedRequested, for example, gives
// ad_name, interaction_timestamp, placement_id, reward_received and ad_type, and nothing of
// network, number or ticket.
void AdEvents::Queue(const char* event, const Report& report) {
    EventParameters all{{"ad_name", std::string(report.name)}};
    const auto add = [&all](const char* name, EventValue value) { all.push_back({name, std::move(value)}); };
    if (report.network) {
        add("network_name", ValueOfEvent(report.network->name));
        add("network_placement", ValueOfEvent(report.network->placement));
    }
    // The time of the last interaction, not of this event: an ad asked for at 75 seconds and
    // finished at 105 reports 75 both times. It is 0 until the first interaction with
    // surroundings.
    add("interaction_timestamp", _interactionTimestamp);
    add("placement_id", ValueOfEvent(report.placement));
    if (report.isEarned) add("reward_received", ValueOfEvent(*report.isEarned));
    if (report.adType) add("ad_type", report.adType);
    if (report.number) add("ad_number", *report.number);
    if (report.ticket) {
        add("is_ticket_used", ValueOfEvent(report.ticket->isUsed));
        add("ticket_type", report.ticket->isFree ? "free" : "paid");
    }
    _queue.QueueEvent(event, std::move(all));
}

// Start, close and finish ask for the number here without calling IncreaseAdNumber, so they tell
// the one that the interaction left for this type.
int AdEvents::Number(EventText type) const {
    return _queue.surroundings ? _queue.surroundings->mAdsData.GetAdNumber(type.text) : 0;
}

void AdEvents::OnAdViewInteraction(EventText placement, EventText type, bool ticketUsed, bool freeTicket) {
    if (_queue.surroundings) {
        _interactionTimestamp = static_cast<float>(_queue.surroundings->clock.UnscaledTime());
        // Must come before the call of Queue, so that the event tells the number after the
        // increase.
        _queue.surroundings->mAdsData.IncreaseAdNumber(type.text, true);
    }
    Queue("ad_view_interaction",
          {.placement = placement, .number = Number(type), .ticket = {{ticketUsed, freeTicket}}});
}

void AdEvents::OnRewardedRequested(EventText placement) {
    Queue("ad_view_request", {.placement = placement, .isEarned = false, .adType = Rewarded});
}
// Has the same event name as OnRewardedRequested. The parts tell them apart: a request has
// reward_received, a displayed ad has its network.
void AdEvents::ReportRewardDisplayed(EventText placement, EventText networkName, EventText networkPlacement) {
    Queue("ad_view_request",
          {.placement = placement, .network = {{networkName, networkPlacement}}, .adType = Rewarded});
}
void AdEvents::OnRewardedStarted(EventText placement, EventText type, bool ticketUsed, bool freeTicket) {
    Queue("ad_view_start",
          {.placement = placement, .adType = Rewarded, .number = Number(type), .ticket = {{ticketUsed, freeTicket}}});
}
// Leaves reward_received out, whereas a failed ad sends "False".
void AdEvents::OnRewardedSkipped(EventText placement, EventText network, EventText networkPlacement, EventText type,
                                 bool ticketUsed, bool freeTicket) {
    Queue("ad_view_close", {.placement = placement,
                            .network = {{network, networkPlacement}},
                            .adType = Rewarded,
                            .number = Number(type),
                            .ticket = {{ticketUsed, freeTicket}}});
}
void AdEvents::OnRewardedFinished(const AdInformation& ad, EventText type, bool ticketUsed, bool freeTicket) {
    Queue("ad_view_finish", {.placement = ad.placement,
                             .network = {{ad.networkName, ad.networkPlacement}},
                             .isEarned = true,
                             .adType = Rewarded,
                             .number = Number(type),
                             .ticket = {{ticketUsed, freeTicket}}});
    // The event is queued either way; only attribution needs the surroundings. Revenue is tracked
    // when an ad finishes, here and in FinishUnasked, while the impression events merely queue it
    // as a value.
    if (!_queue.surroundings) return;
    _queue.surroundings->installReports.SendAttributionEvent("af_ad_watched");
    _queue.surroundings->attributionWrapper.TrackRevenue(ad);
}
void AdEvents::OnRewardedFailed(EventText placement) {
    Queue("ad_view_failed", {.placement = placement, .isEarned = false, .adType = Rewarded});
}

void AdEvents::OnSomeRewardAmountSeen(int rewardAmount) {
    // The amount is part of the name, not a parameter: 5 gives "rewards_watched_5", the same for
    // the queue and for attribution.
    const std::string name = "rewards_watched_" + std::to_string(rewardAmount);
    _queue.QueueEvent(name);
    if (_queue.surroundings) _queue.surroundings->attributionWrapper.TrackEvent(name);
}

void AdEvents::OnInterstitialRequest(EventText placement) {
    Queue("ad_view_request", {.placement = placement, .adType = Interstitial});
}
void AdEvents::ReportInterDisplayed(EventText placement, EventText networkName, EventText networkPlacement) {
    Queue("ad_view_request",
          {.placement = placement, .network = {{networkName, networkPlacement}}, .adType = Interstitial});
}
// There is no type to number these ads by, so the number is a fixed 0. It is sent all the same,
// since an optional that holds 0 is set.
void AdEvents::OnInterstitialStarted(EventText placement) {
    Queue("ad_view_start", {.placement = placement, .adType = Interstitial, .number = 0});
}
void AdEvents::OnInterstitialFinished(const AdInformation& ad) { FinishUnasked(ad, ad.placement); }
void AdEvents::OnAppOpenFinished(const AdInformation& ad) { FinishUnasked(ad, AppOpen); }

// Both kinds of ad get "interstitial" as their type, so ad_name is what marks an app open ad.
void AdEvents::FinishUnasked(const AdInformation& ad, EventText name) {
    Queue("ad_view_finish", {.placement = ad.placement,
                             .network = {{ad.networkName, ad.networkPlacement}},
                             .isEarned = false,
                             .adType = Interstitial,
                             .number = 0,
                             .name = name});
    if (_queue.surroundings) _queue.surroundings->attributionWrapper.TrackRevenue(ad);
}

// Shared by both impression events, so a change here reaches both. The revenue is labelled as USD
// without any conversion.
EventParameters AdEvents::Impression(const AdInformation& ad) const {
    return {{"ad_platform", _queue.surroundings ? _queue.surroundings->iAdService.Name() : ""},
            {"ad_source", ad.networkName},
            {"ad_unit_name", ad.unit},
            {"ad_format", ad.format},
            {"value", ad.revenue},
            {"currency", "USD"}};
}

void AdEvents::OnAdImpression(const AdInformation& ad) { _queue.QueueEvent("ad_impression", Impression(ad)); }

void AdEvents::OnCustomAdImpression(const AdInformation& ad) {
    EventParameters parameters = Impression(ad);
    // Raises the counter, so it must run once for each impression. The 64-bit type matters too:
    // EventDelivery passes this parameter to the hosted service as a number only in that type.
    const std::int64_t number = _queue.surroundings ? _queue.surroundings->mAdsData.IncreaseImpressionNumber() : 0;
    parameters.push_back({"ad_number_custom", number});
    _queue.QueueEvent("custom_ad_impression", std::move(parameters));
}
