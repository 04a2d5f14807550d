#include "monetisation/offers/tickets/TicketsOffer.h"

#include <algorithm>

#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Scene.h"
#include "monetisation/ads/MAds.h"
#include "monetisation/offers/OfferEvent.h"
#include "monetisation/offers/tickets/TicketsOfferPopup.h"
#include "monetisation/purchases/Purchases.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/time/LocalDays.h"
#include "saves/time/SavedTimes.h"
#include "ui/base/MUI.h"

static const ContentKind<TicketsOffer> ticketsOfferKind;

namespace PrefKeys {
static const PrefKey<int> TicketsOfferAds{"TO_AdsAmount"};       // that count
static const PrefKey<int> TicketsOfferLevel{"TO_LevelIndex"};    // of the next offer
static const PrefKey<std::string> TicketsOfferDay{"TO_LastDay"}; // of the last offer
} // namespace PrefKeys

static constexpr const char* TicketsWindow = "TicketsOfferPopup";

void TicketsOffer::Construct(const MAds& ads, const Purchases& purchases, const MRemoteConfig& remotes) {
    _isEnabled = remotes.GetBooleanValue(RemoteKeys::UseTickets);
    if (!_isEnabled) return;
    _lifetime.Add(ads.RewardReceived.Subscribe([this] { OnAdShown(); }));
    _lifetime.Add(purchases.Delivered.Subscribe([this](const StoreProduct& product) {
        if (TicketsOfferPopup::Sells(product.id)) OnOfferTaken();
    }));
}

bool TicketsOffer::ShouldShowOffer(int ads) const {
    const int since = ads - _firstOfferRewards;
    return since == 0 || (_repeatingOfferRewards > 0 && since % _repeatingOfferRewards == 0);
}

void TicketsOffer::OnAdShown() {
    if (!_needs->mUI.GetWindow<ShopWindow>().ChestsEnabled.Get()) return;
    PrefsManager& prefs = _needs->prefsManager;
    const int ads = prefs.GetInt(PrefKeys::TicketsOfferAds) + 1;
    const bool isOfferDue = ShouldShowOffer(ads);
    if (isOfferDue && WasOfferedToday()) return; // the count stays one ahead of it

    const PrefsManager::Batch together(prefs);
    prefs.SetInt(PrefKeys::TicketsOfferAds, ads);
    if (isOfferDue) CreateOffer(TakeLevel());
    if (ShouldShowOffer(ads + 1)) _needs->mUI._windowLoaderModule.PreloadWindow(TicketsWindow);
}

bool TicketsOffer::WasOfferedToday() const {
    return LoadDay(_needs->prefsManager, _needs->clock, PrefKeys::TicketsOfferDay) == Today(_needs->clock);
}

void TicketsOffer::OfferPack(int number) {
    if (_isEnabled) CreateOffer(std::clamp(number, _adsLevels.front() + 1, _adsLevels.back() + 1) - 1);
}

int TicketsOffer::TakeLevel() {
    const int last = static_cast<int>(_adsLevels.size()) - 1;
    const int index = std::clamp(_needs->prefsManager.GetInt(PrefKeys::TicketsOfferLevel), 0, last);
    if (index < last) _needs->prefsManager.SetInt(PrefKeys::TicketsOfferLevel, index + 1);
    return _adsLevels[static_cast<std::size_t>(index)];
}

void TicketsOffer::CreateOffer(int level) {
    if (!_offer.expired()) return;
    const Clock& clock = _needs->clock;
    SaveTime(_needs->prefsManager, clock, PrefKeys::TicketsOfferDay, GetThatDay(clock, clock.Now()));
    const auto open = [this, level](std::function<void()> onFinished) { OpenPopup(level, std::move(onFinished)); };
    const auto offer = std::make_shared<OfferEvent>(*this, QueuedEventType{"TicketOfferPopup", -1}, open);
    _offer = offer;
    In().tasks.Start("wait with tickets", In().life.Token(), OfferOnceFree(In(), offer, _offerShowDelay));
}

void TicketsOffer::OpenPopup(int level, std::function<void()> onFinished) {
    TicketsOfferPopup& popup = Popup();
    popup.SetLevel(level);
    _opened.Clear();
    _opened.Add(popup.Finished.SubscribeOnce([this, onFinished] {
        _needs->mUI._windowLoaderModule.UnloadWindow(TicketsWindow, 2); // not before: what was bought is seen by then
        onFinished();
    }));
    popup.OpenByFade();
}

TicketsOfferPopup& TicketsOffer::Popup() {
    return dynamic_cast<TicketsOfferPopup&>(_needs->mUI._windowLoaderModule.GetWindow(TicketsWindow));
}

void TicketsOffer::OnOfferTaken() {
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->prefsManager.SetInt(PrefKeys::TicketsOfferAds, _firstOfferRewards);
    _needs->prefsManager.SetInt(PrefKeys::TicketsOfferLevel, 0);
}
