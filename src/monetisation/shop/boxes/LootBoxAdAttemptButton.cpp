#include "monetisation/shop/boxes/LootBoxAdAttemptButton.h"

#include "config/remote/MRemoteConfig.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "monetisation/shop/boxes/ShopBoxes.h"
#include "rewards/boxes/LootBoxConfig.h"
#include "rewards/boxes/window/LootBoxUIMediator.h"

static const ContentKind<LootBoxAdAttemptButton> lootBoxAdAttemptButtonKind;

void LootBoxAdAttemptButton::Construct() {
    Owner().SetActive(!_needs->mRemoteConfig.GetBooleanValue("use_travel_box"));
    Init();
}

void LootBoxAdAttemptButton::Subscribe() {
    _enabled.Add(_infoButton->Clicked.Subscribe(
        [this] { _needs->lootBoxUIMediator.ShowLootInfoBox(_needs->lootBoxConfig.Box(_lootBoxData)); }));
}

void LootBoxAdAttemptButton::GiveReward() {
    _needs->shopBoxes.GiveForAd(_needs->lootBoxConfig.Box(_lootBoxData), LootBoxSource::ad_reward);
}

void LootBoxAdAttemptButton::UpdateButtonVisual() {
    _lootBoxIcon->SetModel(_needs->lootBoxConfig.Box(_lootBoxData)._icon.name);
}
