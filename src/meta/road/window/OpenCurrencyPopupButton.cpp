/*
 * Fills a bar with the share of the storage that is used, shows the income multiplier, and hops
 * while the storage is full. Everything is driven by subscriptions that live from Enable to
 * Disable.
 */
#include "meta/road/window/OpenCurrencyPopupButton.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "meta/running/IdleCurrencyBalance.h"
#include "meta/running/IdleCurrencyController.h"

static const ContentKind<OpenCurrencyPopupButton> openCurrencyPopupButtonKind;

void OpenCurrencyPopupButton::Enable() {
    const IdleCurrencyController& storage = _needs->idleCurrencyController;
    const IdleCurrencyBalance& balance = _needs->idleCurrencyBalance;
    _enabled.Add(storage.IdleCurrency().SubscribeChanges([this](double) { UpdateBar(); }));
    _enabled.Add(balance.MaxStorageCapacity().Subscribe([this](double) { UpdateBar(); }));
    _enabled.Add(storage.IsFull().Subscribe([this](bool isFull) { SetBouncing(isFull); }));
    _enabled.Add(balance.IAPCoefficient().Subscribe([this](int times) {
        _multiplier->SetText("x" + std::to_string(times));
        // At times 1 the badge is hidden with its label; at 2 it reads x2.
        _multiplier->Owner().Parent()->SetActive(times != 1); // with the badge that it stands on
    }));
}

void OpenCurrencyPopupButton::Disable() {
    // Subscriptions go first, so that no change of fullness can start the hop again after it is
    // stopped.
    _enabled.Clear();
    SetBouncing(false);
}

void OpenCurrencyPopupButton::UpdateBar() const {
    const double part =
        _needs->idleCurrencyController.IdleCurrency().Get() / _needs->idleCurrencyBalance.MaxStorageCapacity().Get();
    // 30 of 120 gives 0.25; 150 of 120 would give 1.25 and is held at 1.
    _bar->_fill = static_cast<float>(std::clamp(part, 0., 1.));
}

void OpenCurrencyPopupButton::SetBouncing(bool on) {
    _notificationBar->SetActive(on);
    _bouncing.Kill();
    // A punch killed halfway leaves the target at an odd scale, and the next one would start from
    // there.
    _fullBarBounceTarget->SetLocalScale(Vec3(1));
    if (!on) return;
    Tweens& tweens = _needs->tweens;
    _bouncing =
        tweens.InOrder()
            .Append(tweens.PunchScale(*_fullBarBounceTarget, _bounceStrength, static_cast<double>(_bounceDuration), 2)
                        .ForShow())
            .Pause(static_cast<double>(_bounceInterval))
            .Forever();
}
