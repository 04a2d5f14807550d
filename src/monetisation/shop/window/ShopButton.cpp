#include "monetisation/shop/window/ShopButton.h"

#include "config/LevelConfig.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "economy/buffs/GlobalBuffMediator.h"
#include "economy/perks/GlobalBuffPopup.h"
#include "engine/content/Services.h"
#include "engine/motion/Tweens.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "ui/base/MUI.h"
#include "ui/queue/LockableButton.h"

static const ServiceKind<ShopButton> shopButtonKind;

namespace PrefKeys {
static const PrefKey<int> ShopVisited{"SB_Visited"};
}

void ShopButton::Construct(const GlobalBuffMediator& perks) {
    _lifetime.Add(perks.GemsMissing.Subscribe([this](int) {
        if (!Shown.Get()) return;
        auto& shop = _needs->mUI.GetWindow<ShopWindow>();
        _lifetime.Add(shop.BaseOpened.SubscribeOnce([&shop](Window*) { shop.FocusOn("GemPacks"); }));
        OpenShop();
    }));
    Owner().SetActive(false);
    if (_needs->gameStats.LevelNumber() < _startLevel) return;
    if (!IsTutorialEnded()) return WaitToShow();
    Owner().SetActive(true);
    Shown.Set(true);
}

void ShopButton::WaitToShow() {
    const bool isBig = _needs->levelConfig.IsBigLevel();
    const Reactive<int>& level = isBig ? _needs->levelStats.MaxAchievedBuildingLevel
                                       : _needs->levelStats.Station(_stationType).UpgradedLevelNumber;
    const int needed = isBig ? _maxAchievedStationLevel : _stationLevel;
    _lifetime.Add(First(
        level, [needed](int now) { return now >= needed; }, [this](int) { Appear(); }));
}

void ShopButton::Appear() {
    Owner().SetActive(true);
    _needs->tweens.Scale(Owner(), Vec3(1), 0.5).From(Vec3(0.4f)).With(Ease::OutBack).Then([this] { Shown.Set(true); });
}

void ShopButton::Subscribe() {
    _enabled.Add(_lockableButton->OnClick().Subscribe([this] { OpenShop(); }));
    StartRoutine("mark the shop's offers", MarkOffers());
}

// They come and go in the shop itself, or when some minutes are over.
Task<> ShopButton::MarkOffers() {
    for (co_await Frames{1};; co_await UnscaledSeconds{1}) {
        const auto& shop = _needs->mUI.GetWindow<ShopWindow>();
        const bool isMarked = shop.HasActiveOffer();
        SetMarker(isMarked);
        _adsMarker->SetActive(isMarked && !shop.HasFreeOffer());
    }
}

void ShopButton::OpenShop() {
    auto& shop = _needs->mUI.GetWindow<ShopWindow>();
    _lifetime.Add(shop.BaseOpened.SubscribeOnce([this](Window*) { EndTutorial(); }));
    _needs->mUI.CloseWindow<GlobalBuffPopup>(); // from where the player may have come
    _needs->mUI.ShowWindowByFade<ShopWindow>();
}

bool ShopButton::IsVisitedShop() const { return _needs->prefsManager.HasKey(PrefKeys::ShopVisited); }

bool ShopButton::IsTutorialEnded() const {
    const int level = _needs->gameStats.LevelNumber();
    return level > _startLevel || (level == _startLevel && IsVisitedShop());
}

void ShopButton::EndTutorial() const {
    if (!IsVisitedShop()) _needs->prefsManager.SetInt(PrefKeys::ShopVisited, 1);
}
