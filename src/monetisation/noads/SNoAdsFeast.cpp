/*
 * Thanks the player for the purchase in two stages. NoAdsThanks turns the purchase into the flag
 * AreDue, and SNoAdsFeast waits for that flag and opens the window. The flag is cleared only as
 * the window opens, so if the scene goes away earlier, the next feast still finds it set.
 */
#include "monetisation/noads/SNoAdsFeast.h"

#include "engine/content/Services.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"
#include "monetisation/noads/NoAdsPurchaseScreen.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "rewards/boxes/opening/LootStage.h"
#include "ui/base/MUI.h"

static const ServiceKind<NoAdsThanks> noAdsThanksKind;
static const ContentKind<SNoAdsFeast> sNoAdsFeastKind;

void NoAdsThanks::Construct(const MNonConsumables& owned) {
    const auto& noAds = owned.GetUnit<NoAdsNonConsumable>();
    // Whoever owned it from the start is not thanked again.
    if (noAds.Activated()) return;
    _lifetime.Add(noAds.UnitActivated.SubscribeOnce([this, &owned] { AreDue.Set(owned.UnitsUpdated().Get()); }));
}

void SNoAdsFeast::Enable() {
    _lifetime.Add(FirstTrue(_needs->noAdsThanks.AreDue, [this] { StartRoutine("celebrate no ads", ShowSoon()); }));
}

// Prefers a scene that lies beside this one and has its shop open.
BaseUI& SNoAdsFeast::Where() const {
    for (const auto& scene : _needs->scenes.All())
        if (scene->beside == &In())
            if (BaseUI& ui = scene->container.Get<BaseUI>(); ui.GetWindow<ShopWindow>().IsOpened.Get()) return ui;
    return _needs->mUI;
}

// The boxes that came with it go first.
Task<> SNoAdsFeast::ShowSoon() {
    // The wait comes before Where, so the shop is looked for a frame later.
    co_await Frames{1};
    BaseUI& ui = Where();
    auto& thanks = ui.GetWindow<NoAdsPurchaseScreen>();
    ui.In().container.Get<LootStage>().Show(thanks, [this, &thanks] {
        _needs->noAdsThanks.AreDue.Set(false);
        thanks.OpenByFade();
    });
}
