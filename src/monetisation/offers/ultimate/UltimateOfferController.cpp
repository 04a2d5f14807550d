#include "monetisation/offers/ultimate/UltimateOfferController.h"

#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "events/stars/StarAmountProvider.h"
#include "monetisation/offers/OfferEvent.h"
#include "monetisation/offers/ultimate/UltimateOfferWindow.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "park/levels/MGame.h"
#include "saves/PrefKey.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "view/input/UIClickableZone.h"

static const ServiceKind<UltimateOfferMemory> ultimateOfferMemoryKind;
static const ServiceKind<UltimateOfferController> ultimateOfferControllerKind;

namespace PrefKeys {
static const PrefKey<int> UltimateOfferIconShown{"UltimateOfferController_IconShown"};
}

std::string_view UltimateOfferController::PrefIconShownKey() const { return PrefKeys::UltimateOfferIconShown; }
bool UltimateOfferController::IsEnded() const { return GetOfferType() == UltimateOfferType::None; }

UltimateOfferType UltimateOfferController::GetOfferType() const {
    const MNonConsumables& owned = _needs->mNonConsumables;
    if (owned.GetUnit<UltimateOfferNonConsumable>().Activated()) return UltimateOfferType::None;
    if (!owned.GetUnit<NoAdsNonConsumable>().Activated()) return UltimateOfferType::UltimateBigOffer;
    return owned.GetUnit<PermanentIncomeNonConsumable>().Activated() ? UltimateOfferType::UltimateSmallOffer
                                                                     : UltimateOfferType::UltimateMediumOffer;
}

int UltimateOfferController::GetOfferPercentage() const {
    return GetOfferType() == UltimateOfferType::UltimateMediumOffer ? 56 : 50;
}

void UltimateOfferController::Initialize() {
    if (IsEnded()) return;
    FollowPurchases();
    RevealButton();
    _offerDisposable.Add(FirstTrue(_needs->mGame.StarsAmountInitialized, [this] { FollowStars(); }));
}

void UltimateOfferController::FollowPurchases() {
    const MNonConsumables& owned = _needs->mNonConsumables;
    _lifetime.Add(owned.GetUnit<UltimateOfferNonConsumable>().UnitActivated.Subscribe([this] {
        _canShow = false;
        _offerDisposable.Clear();
        ShowOfferButton(false);
    }));
    const auto showWhatIsLeft = [this](const NonConsumableUnit& part) {
        if (part.Activated()) return;
        _lifetime.Add(part.UnitActivated.SubscribeOnce([this] { ShowOfferButton(!IsEnded()); }));
    };
    showWhatIsLeft(owned.GetUnit<NoAdsNonConsumable>());
    showWhatIsLeft(owned.GetUnit<PermanentIncomeNonConsumable>());
}

void UltimateOfferController::RevealButton() {
    if (_needs->gameStats.LevelNumber() != 0) return ShowOfferButton(true);
    _offerDisposable.Add(First(
        _needs->levelStats.StarsLevel, [](int level) { return level > 1; }, [this](int) { ShowOfferButton(true); }));
}

void UltimateOfferController::ShowOfferButton(bool active) {
    if (active) ShowAnnounceIconAsEvent(2);
    OnShowOfferButton.Raise(active, GetOfferPercentage());
}

// By itself it opens at a star that the player has just won. Stars of an earlier visit only count in the very first
// one, and the first star of a later park has its own feast.
void UltimateOfferController::FollowStars() {
    const bool isFirstPark = _needs->gameStats.LevelNumber() == 0;
    const bool isFirstVisit = isFirstPark && _needs->gameStats.SessionNumber() <= 1;
    const int needed =
        isFirstPark ? _needs->starAmountProvider.GetStartAmountFor(StarDependedEventType::UltimateOffer) : 2;
    const Reactive<bool>& areBoxesSold = _needs->mUI.GetWindow<ShopWindow>().ChestsEnabled;
    const auto isDue = [this, isFirstVisit, needed, &areBoxesSold](int stars) {
        return stars >= needed && (isFirstVisit ? _needs->levelStats.StarsLevel.Get() > 1 : areBoxesSold.Get());
    };
    const Reactive<int>& stars = _needs->mGame.LevelStarsAmount;
    _canShow = !isFirstPark && areBoxesSold.Get();
    if (isFirstPark) _offerDisposable.Add(First(stars, isDue, [this](int) { _canShow = true; }));
    const auto offer = [this](int) { Queue(); };
    _offerDisposable.Add(isFirstVisit ? First(stars, isDue, offer) : stars.SubscribeNext(isDue, offer));
}

void UltimateOfferController::Queue() {
    if (_needs->ultimateOfferMemory.shownThisSession) return;
    const auto open = [this](std::function<void()> onFinished) {
        if (_hasGreeted) return onFinished(); // while this one waited
        _needs->ultimateOfferMemory.shownThisSession = true;
        In().tasks.Start("offer all that lasts", In().life.Token(), OpenSoon(std::move(onFinished)));
    };
    const QueuedEventType type{"UltimateOfferWindow", -1};
    In().tasks.Start("wait with an offer", In().life.Token(),
                     OfferOnceFree(In(), std::make_shared<OfferEvent>(*this, type, open)));
}

void UltimateOfferController::Show() {
    GameStartOffer::Show();
    _hasGreeted = true;
    _offerDisposable.Clear();
    In().tasks.Start("greet with all that lasts", In().life.Token(), OpenSoon([this] { Hidden.Raise(); }));
}

Task<> UltimateOfferController::OpenSoon(std::function<void()> onFinished) {
    auto& window = _needs->mUI.GetWindow<UltimateOfferWindow>();
    ShowAnnounceIconByWindow(window);
    _parkLock = _needs->uIClickableZone.Lock();
    co_await Seconds{OpenWindowDelay};
    while (_needs->queuedEventsController.IsHeld()) co_await Frames{1};
    const auto end = [this, onFinished = std::move(onFinished)] {
        _parkLock.reset();
        onFinished();
    };
    if (IsEnded()) co_return end(); // bought meanwhile
    _opened.Clear();
    _opened.Add(window.Finished.SubscribeOnce(end));
    _needs->mUI.ShowWindowByFade<UltimateOfferWindow>();
}
