#include "economy/upgrades/LevelUpgradeRecord.h"

#include "core/texts/Texts.h"
#include "economy/boosters/BoosterBase.h"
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
    const std::string gain = upgrade.TopDescription(description, _needs->texts);
    _topLabel->SetText(_needs->mLevelUpgrades.IsForLater(upgrade) ? _needs->texts.Get("OnceItOpens", gain) : gain);
    _icon->SetModel(_needs->mLevelUpgrades.PictureOf(upgrade));
    _buyButton->OnOpened(_needs->mLevelUpgrades.CostOf(upgrade),
                         [this, &upgrade] { return _needs->mLevelUpgrades.Buy(upgrade); });
    UpdateDiscountedState();
    _openedDisposable.Add(_needs->mLevelUpgrades.Coupon().StateChanged.Subscribe([this] { UpdateDiscountedState(); }));
    _openedDisposable.Add(_buyButton->Bought.Subscribe(std::move(onBought)));
}

void LevelUpgradeRecord::UpdateDiscountedState() const {
    _buyButton->UpdateCost(_needs->mLevelUpgrades.CostOf(*BaseLevelUpgrade));
    _beforeDiscountCost->SetText(BuyButton::PriceText(BaseLevelUpgrade->Cost()));
    _discount->SetActive(_needs->mLevelUpgrades.Coupon().Active());
}

void LevelUpgradeRecord::OnClosed() {
    _openedDisposable.Clear();
    _buyButton->OnClosed();
}
