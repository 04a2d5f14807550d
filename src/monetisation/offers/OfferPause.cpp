#include "monetisation/offers/OfferPause.h"

#include <algorithm>

#include "engine/content/Services.h"
#include "engine/frame/Clock.h"
#include "engine/world/Application.h"
#include "platform/ads/IAdService.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/time/LocalDays.h"

static const ServiceKind<OfferPause> offerPauseKind;

namespace PrefKeys {
static const PrefKey<std::string> LastOfferDate{"OfferGreeting_Date"}, LastOffer{"OfferGreeting_Offer"};
} // namespace PrefKeys

void OfferPause::Construct(IAdService& ads, const Application& application) {
    for (IFullScreenAds* kind : {&ads.Rewarded(), &ads.Interstitial(), &ads.AppOpen()})
        _lifetime.Add(kind->Hidden.Subscribe([this](const AdInformation&) { BeginShort(); }));
    _lifetime.Add(application.Paused.Subscribe([this](bool isPaused) {
        if (!isPaused) Wait(Arrival);
    }));
    Wait(Arrival);
}

void OfferPause::Wait(double seconds) { _shortEnd = std::max(_shortEnd, _needs->clock.UnscaledTime() + seconds); }
void OfferPause::BeginShort() { Wait(AfterAd); }
void OfferPause::BeginAfterLesson() { Wait(AfterLesson); }

void OfferPause::Begin() {
    _end = _needs->clock.UnscaledTime() + Length;
    ++_windows;
}

void OfferPause::End() {
    _end = _shortEnd = 0;
    _needs->prefsManager.DeleteKey(PrefKeys::LastOfferDate);
}

bool OfferPause::HasAskedLately() const { return _needs->clock.UnscaledTime() < _end; }
bool OfferPause::IsOver() const { return !HasAskedLately() && _needs->clock.UnscaledTime() >= _shortEnd; }

bool OfferPause::IsItsDay(std::string_view offer) const {
    const auto last = LoadJsonDay(_needs->prefsManager, _needs->clock, PrefKeys::LastOfferDate);
    if (!last || IsFromWrongClock(_needs->clock, *last)) return true;
    const bool wasThisOne = _needs->prefsManager.GetString(PrefKeys::LastOffer) == offer;
    return *last + (wasThisOne ? ToTheSame : ToAnother) <= Today(_needs->clock);
}

void OfferPause::CountDay(std::string_view offer) {
    const PrefsManager::Batch together(_needs->prefsManager);
    SaveJsonTime(_needs->prefsManager, _needs->clock, PrefKeys::LastOfferDate);
    _needs->prefsManager.SetString(PrefKeys::LastOffer, std::string(offer));
}
