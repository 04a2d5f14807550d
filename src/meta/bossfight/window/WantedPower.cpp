/*
 * Keeps a sign in step with the inventory while the component is enabled. Enable subscribes to the
 * cards and to new ones, each report runs Show, which works everything out afresh, and Disable
 * drops the subscriptions.
 */
#include "meta/bossfight/window/WantedPower.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "meta/bossfight/BossFight.h"
#include "meta/bossfight/BossFightBalance.h"
#include "meta/bossfight/window/BossFightScreen.h"
#include "meta/cards/MetaInventory.h"

static const ContentKind<WantedPower> wantedPowerKind;

void WantedPower::Enable() {
    const auto follow = [this](const MetaInventory::Card& card) {
        _enabled.Add(card->StatsUpdated.Subscribe([this] { Show(); }));
    };
    for (const MetaInventory::Card& card : _needs->metaInventory.Cards()) follow(card);
    // A new card needs its own subscription too, or its later upgrades would go unnoticed.
    _enabled.Add(_needs->metaInventory.NewCardOpened.Subscribe([this, follow](const MetaInventory::Card& card) {
        follow(card);
        Show();
    }));
    Show();
}

void WantedPower::Show() const {
    std::vector<const MetaCard*> ideas;
    for (const MetaInventory::Card& card : _needs->metaInventory.Cards()) ideas.push_back(card.get());
    const double best = BossFightBalance::GetBestStrength(ideas), wanted = _needs->bossFight.BossStrength();
    _text->SetText(BossFightScreen::StrengthOf(best, wanted));
    // Equal is enough: at 40 of 40 the sign goes.
    _sign->SetActive(best < wanted);
}
