#pragma once
#include "analytics/events/EventOf.h"

struct AdInformation;

// Ads, by the names of their places. A ticket stands for an ad; some were given, others bought. The type says what the
// ad is watched for: ads are numbered by it.
class AdEvents : EventGroup {
public:
    explicit AdEvents(EventQueue& queue);

    void OnAdViewInteraction(EventText placement, EventText type, bool ticketUsed, bool freeTicket);

    void OnRewardedRequested(EventText placement);
    void ReportRewardDisplayed(EventText placement, EventText networkName, EventText networkPlacement);
    void OnRewardedStarted(EventText placement, EventText type, bool ticketUsed, bool freeTicket);
    void OnRewardedSkipped(EventText placement, EventText network, EventText networkPlacement, EventText type,
                           bool ticketUsed, bool freeTicket);
    void OnRewardedFinished(const AdInformation& ad, EventText type, bool ticketUsed, bool freeTicket);
    void OnRewardedFailed(EventText placement);
    const EventOf<> OnRewardSeen{_queue, "reward_watched"}; // follows each that was finished
    const EventOf<> OnInvestorRewardSeen{_queue, "investor_watched"};
    void OnSomeRewardAmountSeen(int rewardAmount); // a newcomer saw so many

    void OnInterstitialRequest(EventText placement);
    void ReportInterDisplayed(EventText placement, EventText networkName, EventText networkPlacement);
    void OnInterstitialStarted(EventText placement);
    void OnInterstitialFinished(const AdInformation& ad);
    void OnAppOpenFinished(const AdInformation& ad);
    void OnBannerClosed() { _queue.QueueEvent("ad_view_close", {{"ad_name", "banner"}}); }

    // The service paid for an ad.
    void OnAdImpression(const AdInformation& ad);
    void OnCustomAdImpression(const AdInformation& ad);

private:
    struct Report;
    void Queue(const char* event, const Report& report);
    void FinishUnasked(const AdInformation& ad, EventText name); // one that nobody gets anything for
    int Number(EventText type) const;
    EventParameters Impression(const AdInformation& ad) const;

    float _interactionTimestamp = 0; // seconds since the start when the player last asked for an ad
};
