#include "monetisation/noads/SNoAdsFeast.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "monetisation/noads/NoAdsPurchaseScreen.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "ui/base/MUI.h"

static const ContentKind<SNoAdsFeast> sNoAdsFeastKind;

void SNoAdsFeast::Enable() {
    const auto& noAds = _needs->mNonConsumables.GetUnit<NoAdsNonConsumable>();
    if (noAds.Activated()) return;
    _lifetime.Add(noAds.UnitActivated.SubscribeOnce([this] {
        if (_needs->mNonConsumables.UnitsUpdated().Get()) StartRoutine("celebrate no ads", ShowSoon());
    }));
}

// The boxes that came with it go first.
Task<> SNoAdsFeast::ShowSoon() {
    co_await Frames{1};
    auto& box = _needs->mUI.GetWindow<LootBoxScreen>();
    if (!box.IsOpened.Get()) {
        _needs->mUI.ShowWindowByFade<NoAdsPurchaseScreen>();
        co_return;
    }
    _lifetime.Add(box.FinallyClosed.SubscribeOnce([this] { _needs->mUI.ShowWindowByFade<NoAdsPurchaseScreen>(); }));
}
