#include "economy/upgrades/LevelUpgradeRecord.h"

#include "core/texts/Texts.h"
#include "economy/buying/BuyButton.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

static const ContentKind<LevelUpgradeRecord> levelUpgradeRecordKind;

void LevelUpgradeRecord::OnOpened(const ::BaseLevelUpgrade& upgrade, std::function<void()> onBought) {
    BaseLevelUpgrade = &upgrade;
    const LevelUpgradeDescriptionConfig& description = _needs->mLevelUpgrades.DescriptionOf(upgrade);
    _topLabel->SetText(upgrade.TopDescription(description, _needs->texts));
    _icon->SetModel(_needs->mLevelUpgrades.PictureOf(upgrade));
    _buyButton->OnOpened(upgrade.Cost());
    if (!_needs->mLevelUpgrades.CanBeBought(upgrade)) _buyButton->Lock(_needs->texts.Get("BuildItFirst"));
    _openedDisposable.Add(_buyButton->Bought.Subscribe(std::move(onBought)));
}

void LevelUpgradeRecord::OnClosed() {
    _openedDisposable.Clear();
    _buyButton->OnClosed();
}
