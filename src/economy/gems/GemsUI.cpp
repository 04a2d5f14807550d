/*
 * Shows the gem balance and bumps it on updates, with a label that is visible while the gem
 * multiplier runs.
 */
#include "economy/gems/GemsUI.h"

#include "core/stats/GameStats.h"
#include "economy/boosters/MBoosters.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"

static const ContentKind<GemsUI> gemsUIKind;

void GemsUI::Enable() {
    Follow(_needs->gameStats.HardBalance());
    const BoosterBase& booster = _needs->mBoosters.GetBooster(BoosterType::GemMultiplier);
    const auto update = [this, &booster] { _x2label->SetActive(booster.Active()); };
    // Sets the label for the current state; the subscription below handles later changes.
    update();
    _lifetimeDisposable.Add(booster.StateChanged.Subscribe(update));
}

void GemsUI::UpdateAmount(int amount) {
    UpdateLabel(std::to_string(amount));
    BumpLabel();
}

void GemsUI::Disable() {
    BalanceIncomeElement::Disable();
    StopFollowing();
}
