#include "economy/upgrades/LevelUpgradeRecord.h"

#include "core/texts/Texts.h"
#include "economy/buying/BuyButton.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

static const ContentKind<LevelUpgradeRecord> levelUpgradeRecordKind;

void LevelUpgradeRecord::Construct(const MLevelUpgrades& levelUpgrades, Texts& texts) {
    _mLevelUpgrades = &levelUpgrades;
    _texts = &texts;
}

void LevelUpgradeRecord::OnOpened(const ::BaseLevelUpgrade& upgrade, std::function<void()> onBought) {
    BaseLevelUpgrade = &upgrade;
    const LevelUpgradeDescriptionConfig& description = _mLevelUpgrades->DescriptionOf(upgrade);
    _topLabel->SetText(upgrade.TopDescription(description, *_texts));
    _icon->SetModel(_mLevelUpgrades->PictureOf(upgrade));
    _buyButton->OnOpened(upgrade.Cost());
    if (!_mLevelUpgrades->CanBeBought(upgrade)) _buyButton->Lock(_texts->Get("BuildItFirst"));
    _openedDisposable.Add(_buyButton->Bought.Subscribe(std::move(onBought)));
}

void LevelUpgradeRecord::OnClosed() {
    _openedDisposable.Clear();
    _buyButton->OnClosed();
}
