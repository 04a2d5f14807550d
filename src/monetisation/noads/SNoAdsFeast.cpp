#include "monetisation/noads/SNoAdsFeast.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"
#include "monetisation/noads/NoAdsPurchaseScreen.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "rewards/boxes/opening/LootStage.h"
#include "ui/base/MUI.h"

static const ContentKind<SNoAdsFeast> sNoAdsFeastKind;

void SNoAdsFeast::Enable() {
    const auto& noAds = _needs->mNonConsumables.GetUnit<NoAdsNonConsumable>();
    if (noAds.Activated()) return;
    _lifetime.Add(noAds.UnitActivated.SubscribeOnce([this] {
        if (_needs->mNonConsumables.UnitsUpdated().Get()) StartRoutine("celebrate no ads", ShowSoon());
    }));
}

BaseUI& SNoAdsFeast::Where() const {
    for (const auto& scene : _needs->scenes.All())
        if (scene->beside == &In())
            if (BaseUI& ui = scene->container.Get<BaseUI>(); ui.GetWindow<ShopWindow>().IsOpened.Get()) return ui;
    return _needs->mUI;
}

// The boxes that came with it go first.
Task<> SNoAdsFeast::ShowSoon() {
    co_await Frames{1};
    BaseUI& ui = Where();
    auto& thanks = ui.GetWindow<NoAdsPurchaseScreen>();
    ui.In().container.Get<LootStage>().Show(thanks, [&thanks] { thanks.OpenByFade(); });
}
