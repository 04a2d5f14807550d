#include "monetisation/offers/OfferPause.h"

#include "engine/content/Services.h"
#include "engine/frame/Clock.h"
#include "platform/ads/IAdService.h"

static const ServiceKind<OfferPause> offerPauseKind;

void OfferPause::Construct(IAdService& ads) {
    for (IFullScreenAds* kind : {&ads.Rewarded(), &ads.Interstitial(), &ads.AppOpen()})
        _lifetime.Add(kind->Hidden.Subscribe([this](const AdInformation&) { BeginShort(); }));
}

void OfferPause::BeginShort() { _adsEnd = _needs->clock.UnscaledTime() + AfterAd; }

void OfferPause::Begin() {
    _end = _needs->clock.UnscaledTime() + Length;
    ++_windows;
}

bool OfferPause::HasAskedLately() const { return _needs->clock.UnscaledTime() < _end; }
bool OfferPause::IsOver() const { return !HasAskedLately() && _needs->clock.UnscaledTime() >= _adsEnd; }
