/*
 * Compares a card with itself one star further, and turns its copies into that star on a tap. Both
 * views are bound to the same card and the second only pretends; the inventory is asked for the
 * change in Upgrade.
 */
#include "meta/deck/CardUpgradePopup.h"

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "meta/deck/MetaCardUI.h"

static const ContentKind<CardUpgradePopup> cardUpgradePopupKind;

const Rect& CardUpgradePopup::UpgradeBtnRect() const { return *_upgradeBtn->Owner().Find<Rect>(); }

void CardUpgradePopup::Wake() {
    InnerPopup::Wake();
    _buttons.Add(_upgradeBtn->Clicked.Subscribe([this] { Upgrade(); }));
}

void CardUpgradePopup::Open(const MetaInventory::Card& card) {
    _currentCard = card;
    _isUpgradeLocked = false;
    UpdateStats();
    InnerPopup::Open();
    // Comes after the reset of the lock, so a listener can lock the button for this opening.
    Opening.Raise();
}

void CardUpgradePopup::UpdateStats() const {
    const MetaCard& card = *_currentCard;
    // The card must have a star left, since next goes straight into the lookups below. The preview
    // hides its star button at StarsMax.
    const int next = card.Stars() + 1;
    _cardNow->Init(_currentCard);
    _cardNext->Init(_currentCard);
    // Has to follow Init, which draws the real stars.
    _cardNext->ShowStars(next);
    const auto income = [&](int stars) {
        return _needs->texts.Get("IdeaIncome", IncomeText(card.Config.Buff->GetValue(card.Level(), stars)));
    };
    _ability->SetText(income(card.Stars()));
    _abilityNext->SetText(income(next));
    _maxLevel->SetText(_needs->texts.Get("{0}Lv", card.MaxLevel()));
    _maxLevelNext->SetText(_needs->texts.Get("{0}Lv", MetaConfig::GetMaxLevel(next)));
    const auto powerEach = [this](int stars) {
        return _needs->texts.Get("PowerEachLevel", _needs->metaConfig.Star(stars).PowerDelta);
    };
    _powerEach->SetText(powerEach(card.Stars()));
    _powerEachNext->SetText(powerEach(next));
    _cardsAmount->SetText(fmt::format("{}/{}", card.Duplicates(), card.DuplicatesAmountToUpgrade()));
    _cardsAmount->_color = card.CanUpgradeStarLevel() ? _green : _red;
    _upgradeBtn->SetInteractable(!_isUpgradeLocked && card.CanUpgradeStarLevel());
}

void CardUpgradePopup::SwitchUpgradeLocked(bool isLocked) {
    _isUpgradeLocked = isLocked;
    UpdateStats();
}

void CardUpgradePopup::Upgrade() {
    // Raised before the change, so listeners still find the old stars and copies.
    Upgrading.Raise();
    _needs->metaInventory.UpgradeStarLevel(*_currentCard);
    Close();
}
