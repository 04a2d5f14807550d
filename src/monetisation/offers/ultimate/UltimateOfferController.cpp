#include "monetisation/offers/ultimate/UltimateOfferController.h"

#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "events/stars/StarAmountProvider.h"
#include "monetisation/offers/OfferEvent.h"
#include "monetisation/offers/UnaskedOffers.h"
#include "monetisation/offers/starterpack/StarterPackController.h"
#include "monetisation/offers/ultimate/UltimateOfferWindow.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "park/levels/MGame.h"
#include "saves/PrefKey.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

static const ServiceKind<UltimateOfferMemory> ultimateOfferMemoryKind;
static const ServiceKind<UltimateOfferController> ultimateOfferControllerKind;

namespace PrefKeys {
static const PrefKey<int> UltimateOfferIconShown{"UltimateOfferController_IconShown"};
}

static constexpr QueuedEventType QueuedUltimate{"UltimateOfferWindow", -1};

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
    _canShow = true;
    FollowPurchases();
    _offerDisposable.Add(FirstTrue(_needs->mUI.GetWindow<ShopWindow>().ChestsEnabled, [this] { RevealButton(); }));
    _offerDisposable.Add(FirstTrue(_needs->mGame.StarsAmountInitialized, [this] { FollowStars(); }));
}

void UltimateOfferController::FollowPurchases() {
    const MNonConsumables& owned = _needs->mNonConsumables;
    _lifetime.Add(owned.GetUnit<UltimateOfferNonConsumable>().UnitActivated.Subscribe([this] {
        _canShow = false;
        _offerDisposable.Clear();
        ShowOfferButton(false);
    }));
    const auto refresh = [this] {
        if (_isButtonShown) ShowOfferButton(true);
    };
    _lifetime.Add(owned.GetUnit<NoAdsNonConsumable>().UnitActivated.Subscribe(refresh));
    _lifetime.Add(owned.GetUnit<PermanentIncomeNonConsumable>().UnitActivated.Subscribe(refresh));
}

void UltimateOfferController::RevealButton() {
    if (_needs->gameStats.LevelNumber() != 0) return ShowOfferButton(true);
    _offerDisposable.Add(First(
        _needs->levelStats.StarsLevel, [](int level) { return level > 1; }, [this](int) { ShowOfferButton(true); }));
}

void UltimateOfferController::ShowOfferButton(bool active) {
    _isButtonShown = active;
    if (active) ShowAnnounceIconAsEvent(2);
    OnShowOfferButton.Raise(active, GetOfferPercentage());
}

bool UltimateOfferController::IsDue(int stars) const {
    if (!_needs->mUI.GetWindow<ShopWindow>().ChestsEnabled.Get() || !_needs->starterPackController.HasBegun())
        return false;
    if (_needs->gameStats.LevelNumber() != 0) return true;
    return stars > 0 && stars >= _needs->starAmountProvider.GetStartAmountFor(StarDependedEventType::UltimateOffer);
}

bool UltimateOfferController::CanShow() const {
    return GameStartOffer::CanShow() && _needs->mGame.StarsAmountInitialized.Get() &&
           IsDue(_needs->mGame.LevelStarsAmount.Get());
}

// By itself it opens at a star that the player has just won. Stars of an earlier visit only count in the very first
// one.
void UltimateOfferController::FollowStars() {
    const auto follow = [this](int stars) {
        if (!IsDue(stars) || !IsItsDay() || !_needs->unaskedOffers.IsWelcome(QueuedUltimate)) return;
        if (!std::exchange(_needs->ultimateOfferMemory.shownThisSession, true)) OpenAtGoodMoment();
    };
    const Reactive<int>& stars = _needs->mGame.LevelStarsAmount;
    const bool isFirstVisit = _needs->gameStats.LevelNumber() == 0 && _needs->gameStats.SessionNumber() <= 1;
    _offerDisposable.Add(isFirstVisit ? stars.Subscribe(follow) : stars.SubscribeChanges(follow));
}

void UltimateOfferController::Show() {
    _offerDisposable.Clear();
    GameStartOffer::Show();
}

void UltimateOfferController::Open() {
    const auto open = [this](std::function<void()> onFinished) {
        auto& window = _needs->mUI.GetWindow<UltimateOfferWindow>();
        ShowAnnounceIconByWindow(window);
        _opened.Clear();
        _opened.Add(window.Finished.SubscribeOnce([onFinished = std::move(onFinished)] { onFinished(); }));
        _needs->mUI.ShowWindowByFade<UltimateOfferWindow>();
    };
    _needs->queuedEventsController.AddEvent(std::make_shared<OfferEvent>(*this, QueuedUltimate, _needs->mUI, open));
}
