/*
 * Runs the window that lists the soft shop's treats as rows. Opening builds one row for each index
 * the shop names, and the subscriptions then refresh all rows when time passes, the saved amount
 * changes or something is bought. A row whose stock runs out leaves the list and shrinks away by
 * itself. A tutorial can lock the window and ask for the first treat within reach.
 */
#include "events/icecream/shops/HESoftShopScreen.h"

#include <algorithm>

#include "economy/gems/GemsUI.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "events/icecream/HybridEventBalanceLabel.h"
#include "events/icecream/MHybridEvent.h"
#include "events/icecream/shops/HESoftShopPlacement.h"
#include "events/screen/TimeLeft.h"

static const ContentKind<HESoftShopScreen> heSoftShopScreenKind;

void HESoftShopScreen::OnOpened() {
    Window::OnOpened();
    // The list is emptied before the old rows are destroyed, so it holds no dead pointers while
    // the new ones are made.
    for (HESoftShopPlacement* old : std::exchange(_placements, {})) old->Owner().Destroy();
    for (const int index : _needs->mHybridEvent.SoftShop().Placements()) {
        _placements.push_back(&_needs->templates.Instantiate(_placementPrefab, *_placementsParent));
        _placements.back()->Owner().SetActive(true);
        _placements.back()->Show(index);
    }
    _scrollRect->SetNormalizedPosition(1);
}

void HESoftShopScreen::SubscribeEvents() {
    MHybridEvent& event = _needs->mHybridEvent;
    _openedDisposable.Add(FollowTimeLeft(*_timerLabel, event.Timer(), _needs->texts, "Shop ends in:"));
    // This also keeps the countdowns in the rows moving.
    _openedDisposable.Add(
        event.Timer().RemainingTime().Subscribe([this](double) { Refresh(); })); // more income may have ended
    _openedDisposable.Add(event.Progress().SavedAmount().SubscribeChanges([this](int) { Refresh(); }));
    _openedDisposable.Add(event.SoftShop().Bought.Subscribe([this](int index) { OnBought(index); }));
}

void HESoftShopScreen::Refresh() const {
    for (HESoftShopPlacement* placement : _placements) placement->Refresh();
}

void HESoftShopScreen::OnBought(int index) {
    // All rows are refreshed before a sold-out one is deactivated. The other way round, Refresh
    // could switch its button and notificator on again.
    Refresh();
    // The search goes by the treat's own index, since places in the list shift once a row has been
    // erased.
    const auto bought = std::ranges::find(_placements, index, &HESoftShopPlacement::Index);
    if (bought == _placements.end() || _needs->mHybridEvent.SoftShop().AvailableAmount(index) > 0) return;
    (*bought)->Deactivate();
    // Once out of the list, the shrinking row is no longer touched by Refresh.
    _placements.erase(bought);
}

void HESoftShopScreen::FadeIn() {
    static constexpr double Between = 0.0228, Pop = 0.32; // seconds
    Window::FadeIn();
    // Each row starts 0.0228 seconds after the one before: the eleventh starts at 0.228 and is
    // done at 0.548.
    for (std::size_t i = 0; i < _placements.size(); ++i)
        Moving()
            .Scale(_placements[i]->Owner(), Vec3(1), Pop)
            .From(Vec3(0.5f))
            .After(Between * static_cast<double>(i))
            .With(Ease::OutBack);
}

void HESoftShopScreen::SwitchExitLocked(bool exitLocked) {
    _exitLocked = exitLocked;
    _scrollRect->SetEnabled(!exitLocked);
    if (!exitLocked)
        for (const HESoftShopPlacement* placement : _placements) placement->ShowArrow(false);
}

HESoftShopPlacement* HESoftShopScreen::ScrollToTreat() const {
    const HESoftShop& shop = _needs->mHybridEvent.SoftShop();
    const auto treat = std::ranges::find_if(_placements, [&](const auto* it) { return shop.CanBuy(it->Index()); });
    if (treat == _placements.end()) return nullptr;
    // The layout is rebuilt before scrolling, because rows just added may not have their final
    // places yet and MoveTo goes by the row's rect.
    _placementsParent->Find<LayoutGroup>()->Rebuild();
    _scrollRect->MoveTo(*(*treat)->Owner().Find<Rect>());
    return *treat;
}

void HESoftShopScreen::CloseByButton() {
    // The lock is checked here only, so it stops the button but not a direct call of CloseByFade.
    if (!_exitLocked) CloseByFade();
}

Rect* HESoftShopScreen::IceCreamTarget() { return &_balanceLabel->MoneyParentRect(); }
Rect* HESoftShopScreen::GemsTarget() { return &_gemsUI->MoneyParentRect(); }
CountingBalance* HESoftShopScreen::HybridEventBalanceLabel() { return _balanceLabel.Get(); }
