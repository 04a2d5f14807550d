#include "economy/upgrades/LevelUpgradeRecord.h"

#include "core/texts/Texts.h"
#include "economy/buying/BuyButton.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

static const ContentKind<LevelUpgradeRecord> levelUpgradeRecordKind;

void LevelUpgradeRecord::Construct(MLevelUpgrades& levelUpgrades, Texts& texts) {
    _mLevelUpgrades = &levelUpgrades;
    _texts = &texts;
}

void LevelUpgradeRecord::OnOpened(const ::BaseLevelUpgrade& upgrade, std::function<void()> onBought) {
    BaseLevelUpgrade = &upgrade;
    const LevelUpgradeDescriptionConfig& description = _mLevelUpgrades->DescriptionOf(upgrade);
    const std::string gain = upgrade.TopDescription(description, *_texts);
    _topLabel->SetText(_mLevelUpgrades->IsForLater(upgrade) ? _texts->Get("OnceItOpens", gain) : gain);
    _icon->SetModel(_mLevelUpgrades->PictureOf(upgrade));
    _buyButton->OnOpened(upgrade.Cost(), [this, &upgrade] { return _mLevelUpgrades->Buy(upgrade); });
    _openedDisposable.Add(_buyButton->Bought.Subscribe(std::move(onBought)));
}

void LevelUpgradeRecord::OnClosed() {
    _openedDisposable.Clear();
    _buyButton->OnClosed();
}
