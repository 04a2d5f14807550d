#include "monetisation/piggybank/view/PiggyBankUIMediator.h"

#include "analytics/events/PurchaseEvents.h"
#include "config/remote/MRemoteConfig.h"
#include "core/systems/ParkSession.h"
#include "economy/upgrades/LevelUpgradeScreen.h"
#include "engine/content/ContentKind.h"
#include "monetisation/piggybank/MPiggyBank.h"
#include "monetisation/piggybank/view/MiniPiggyBankView.h"
#include "monetisation/piggybank/view/PiggyBankInfoScreen.h"
#include "monetisation/piggybank/view/PiggyBankScreen.h"
#include "monetisation/piggybank/view/PiggyBankShopPanel.h"
#include "monetisation/piggybank/view/PiggyCurrencyAnimator.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "ui/base/MUI.h"

namespace RemoteKeys {
static const RemoteKey<int> PiggyBankForcedOfferFrequency{"piggy_bank_forced_offer_frequency"};
static const RemoteKey<bool> PiggyBankForcedOfferUsage{"piggy_bank_forced_offer_usage"};
} // namespace RemoteKeys

static const ContentKind<PiggyBankUIMediator> piggyBankUIMediatorKind;

LevelUpgradeScreen& PiggyBankUIMediator::Upgrades() const { return _needs->mUI.GetWindow<LevelUpgradeScreen>(); }

void PiggyBankUIMediator::Wake() {
    _forceOpen = _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::PiggyBankForcedOfferUsage);
    _offerFrequency = _needs->mRemoteConfig.GetIntValue(RemoteKeys::PiggyBankForcedOfferFrequency);
    _miniPiggyBankView = Upgrades().Owner().FindBelow<MiniPiggyBankView>();
    _shopPanel = _needs->mUI.GetWindow<ShopWindow>().Owner().FindBelow<PiggyBankShopPanel>();
    FollowWindows();
    const Reactive<bool>& isFull = _needs->mPiggyBank.Progress().IsFull;
    if (!_needs->parkSession.hasBegunOnce && isFull.Get()) _currentLevelUps = _offerFrequency - 1;
    _lifetimeDisposables.Add(
        _needs->mPiggyBank.Progress().IsAvailable().Subscribe([this](bool on) { on ? EnableUI() : DisableUI(); }));
}

void PiggyBankUIMediator::FollowWindows() {
    const MUI& ui = _needs->mUI;
    _isAnyOpen = std::make_unique<Derived<bool>>(
        [](bool shop, bool upgrades, bool info, bool piggy) { return shop || upgrades || info || piggy; },
        ui.GetWindow<ShopWindow>().IsOpened, Upgrades().IsOpened, ui.GetWindow<PiggyBankInfoScreen>().IsOpened,
        ui.GetWindow<PiggyBankScreen>().IsOpened);
    _lifetimeDisposables.Add(
        _isAnyOpen->Value().Subscribe([this](bool isOpen) { _needs->mPiggyBank.IsLookedAt.Set(isOpen); }));
}

void PiggyBankUIMediator::OnDestroy() {
    _onActiveDisposables.Clear();
    _lifetimeDisposables.Clear();
}

void PiggyBankUIMediator::EnableUI() {
    const PiggyBankProgress& progress = _needs->mPiggyBank.Progress();
    _shopPanel->Owner().SetActive(true);
    Upgrades().TransformTo(LevelUpgradeScreenMode::Short);
    _miniPiggyBankView->Owner().SetActive(true);
    _onActiveDisposables.Add(_miniPiggyBankView->BackClicked.Subscribe([this] { OnBackClicked(); }));
    _onActiveDisposables.Add(_miniPiggyBankView->_currencyAnimator->AddWhenFull.Subscribe([this] { OnAddWhenFull(); }));
    if (!progress.IsFull.Get()) _onActiveDisposables.Add(FirstTrue(progress.IsFull, [this] { OpenPiggyScreen(); }));
}

void PiggyBankUIMediator::DisableUI() {
    _onActiveDisposables.Clear();
    _shopPanel->Owner().SetActive(false);
    _miniPiggyBankView->Owner().SetActive(false);
    Upgrades().TransformTo(LevelUpgradeScreenMode::Standard);
    CloseScreens();
}

void PiggyBankUIMediator::CloseScreens() {
    _needs->mUI.CloseWindowByFade<PiggyBankScreen>(); // the upgrades follow
    _needs->mUI.CloseWindowByFade<PiggyBankInfoScreen>();
}

void PiggyBankUIMediator::OnBackClicked() {
    OpenPiggyScreen();
    _needs->purchaseEvents.OnIAPInteraction("upgrades", "Click", _needs->mPiggyBank.ProductID());
}

// In place of the upgrades, which come back after it.
void PiggyBankUIMediator::OpenPiggyScreen() {
    auto& screen = _needs->mUI.GetWindow<PiggyBankScreen>();
    if (!Upgrades().IsOpened.Get() || screen.IsOpened.Get()) return;
    screen.OpenByFade();
    Upgrades().CloseByFade();
    screen.Closing.SubscribeOnce([this] { _needs->mUI.ShowWindowByFade<LevelUpgradeScreen>(); }).ForGood();
}

// A full one is offered again for every so many upgrades; or else just once, if it was full when the game started.
void PiggyBankUIMediator::OnAddWhenFull() {
    if (!Upgrades().IsOpened.Get() || (!_forceOpen && _currentLevelUps != _offerFrequency - 1)) return;
    if (++_currentLevelUps != _offerFrequency) return;
    if (_forceOpen) _currentLevelUps = 0;
    OpenPiggyScreen();
}
