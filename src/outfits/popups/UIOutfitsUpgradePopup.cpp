#include "outfits/popups/UIOutfitsUpgradePopup.h"

#include <algorithm>

#include "core/audio/MVibration.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "outfits/cards/UIOutfitsItemCard.h"
#include "outfits/cards/UIOutfitsPagesController.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/popups/OutfitLevelPreview.h"
#include "outfits/popups/UIOutfitsExtraLevelsPopup.h"
#include "ui/elements/ToggleUIElement.h"

static const ContentKind<UIOutfitsUpgradePopup> uIOutfitsUpgradePopupKind;

void UIOutfitsUpgradePopup::Init(UIOutfitsPagesController& pagesController,
                                 UIOutfitsExtraLevelsPopup& extraLevelsPopup) {
    _pagesController = &pagesController;
    _extraLevelsPopup = &extraLevelsPopup;
    _levelBonus.emplace(_needs->mRemoteConfig, _needs->prefsManager);
    _lifetime.Add(_upgradeButton->Clicked.Subscribe([this] { Upgrade(); }));
    _lifetime.Add(_switchButton->ValueChanged.Subscribe([this](bool isOn) { Shield(_isShielded = isOn); }));
    _lifetime.Add(_switchButton->Owner().Find<Button>()->Clicked.Subscribe(
        [this] { _needs->mVibration.VibrateHaptic(HapticPreset::LightImpact); }));
    _lifetime.Add(extraLevelsPopup.Upgraded.Subscribe([this] {
        SetItem(ShownItem());
        _levelPreview->Reset(*ShownItem());
        UpdateView();
    }));
}

// Its cards

UIOutfitsUpgradePopup::Cards UIOutfitsUpgradePopup::CardsForSalvage(const OutfitItem& item) const {
    Cards cards = _pagesController->UnlockedCards().at(item.BodyPart());
    std::erase_if(cards, [&](const UIOutfitsItemCard* card) { return card->Applied() || card->Item().get() == &item; });
    return cards;
}

void UIOutfitsUpgradePopup::SetItem(const Item& item) {
    CardPopupBase::SetItem(item);
    _cardsForSalvage = CardsForSalvage(*item);
}

void UIOutfitsUpgradePopup::OnOpened() {
    _selectedCards.clear();
    _levelPreview->Reset(*ShownItem());
    for (UIOutfitsItemCard* card : _cardsForSalvage) {
        card->Owner().SetParent(_salvagedItemsParent->Owner(), false);
        card->Owner().SetLocalScale(Vec3(1));
        card->SetUpgradeView([this, card](const Item&) { SelectCard(*card); });
    }
    _salvagedItemsParent->Rebuild();
    _nothingToSalvage->SetActive(_cardsForSalvage.empty());
    _getExtraButton->Initialize([this] { UpgradeExtra(); });
    Opened.Raise();
    _switchButton->SetValue(_isShielded);
}

void UIOutfitsUpgradePopup::OnClosed() {
    CardPopupBase::OnClosed();
    for (UIOutfitsItemCard* card : std::exchange(_cardsForSalvage, {})) {
        card->SwitchSalvagedView(false);
        card->SetLockedView(false);
        _pagesController->AddItemCard(*card);
        card->SetDefaultView();
    }
    _selectedCards.clear();
    Closed.Raise();
}

UIOutfitsItemCard* UIOutfitsUpgradePopup::GetCardForTutorial() const {
    const auto common = std::ranges::find(_cardsForSalvage, OutfitRarity::Common, &UIOutfitsItemCard::Rarity);
    return common == _cardsForSalvage.end() ? nullptr : *common;
}

Rect& UIOutfitsUpgradePopup::UpgradeButtonRect() const { return *_upgradeButton->Owner().Find<Rect>(); }

// Choosing

bool UIOutfitsUpgradePopup::IsPaying() const {
    return _getExtraButton->Owner().IsActive() && _getExtraButton->IsLocked();
}

void UIOutfitsUpgradePopup::SelectCard(UIOutfitsItemCard& card) {
    if (IsPaying()) return;
    const bool isTicked = std::erase(_selectedCards, &card) == 0;
    card.SwitchSalvagedView(isTicked);
    if (isTicked) _selectedCards.push_back(&card);
    UpdateView();
    if (isTicked)
        AddedToSalvage.Raise();
    else if (_selectedCards.empty())
        NothingTicked.Raise();
}

// The best of each set, of that which is worn there the worn one.
UIOutfitsUpgradePopup::Cards UIOutfitsUpgradePopup::WorthKeeping(const Cards& cards, const OutfitItem& item) const {
    Cards best; // the page has the rarest and highest ones first
    for (UIOutfitsItemCard* card : cards)
        if (card->Rarity() != OutfitRarity::Common &&
            std::ranges::find(best, card->Set(), &UIOutfitsItemCard::Set) == best.end())
            best.push_back(card);
    if (const Item* worn = _needs->mInventory.AppliedItems().Find(item.BodyPart()))
        std::erase_if(best, [&](const UIOutfitsItemCard* card) { return card->Set() == (*worn)->Set(); });
    return best;
}

void UIOutfitsUpgradePopup::Shield(bool isOn) {
    for (UIOutfitsItemCard* card : WorthKeeping(_cardsForSalvage, *ShownItem())) {
        card->SwitchSalvagedView(false);
        card->SetLockedView(isOn);
        std::erase(_selectedCards, card);
    }
    UpdateView();
}

void UIOutfitsUpgradePopup::UpdateView() {
    std::vector<Item> items;
    for (const UIOutfitsItemCard* card : _selectedCards) items.push_back(card->Item());
    const MInventory::Outcome outcome = _needs->mInventory.CalculateUpgradeOutcome(*ShownItem(), items);
    const int gained = _levelPreview->Show(*ShownItem(), outcome).levels;

    const bool isOffered = _levelBonus->Type() == ExtraLevelType::Button && gained > 0;
    _getExtraButton->Owner().SetActive(isOffered);
    if (isOffered && !_pingedPerShow) _getExtraButton->PingAdViewInteraction(false);
    _pingedPerShow = isOffered;
    _extraLevelOnRewarded->SetText("+" + _needs->texts.Get("{0} Lvl", 2 * gained));
    _extraLevelOnButton->SetText("+" + _needs->texts.Get("{0} Lvl", gained));
    _extraLevelOnButton->Owner().SetActive(isOffered);
    _targetExtraLevel = ShownItem()->Data.Level.Get() + 2 * gained;

    _salvagedDescription->SetText(items.empty() ? "" : _needs->texts.Get("{0} items will be salvaged", items.size()));
    UpdateButton(items, outcome);
    _shielding->SetActive(std::ranges::any_of(
        _cardsForSalvage, [](const UIOutfitsItemCard* card) { return card->Rarity() != OutfitRarity::Common; }));
}

// Green is for a new level alone: what only comes closer to it must not look like one.
void UIOutfitsUpgradePopup::UpdateButton(const std::vector<Item>& salvaged, const MInventory::Outcome& outcome) {
    Texts& texts = _needs->texts;
    const bool bringsLevel = outcome.level > ShownItem()->Data.Level.Get();
    _upgradeButton->SetInteractable(!salvaged.empty());
    _upgradeButton->Owner().Find<Panel>()->_tone = salvaged.empty() || bringsLevel ? Tone::Green : Tone::White;
    _upgradeText->SetText(salvaged.empty() ? texts.Get("UpgradeOutfit")
                          : bringsLevel    ? texts.Get("UpgradeToLevel", outcome.level)
                                           : texts.Get("UseUpFor", _levelPreview->Progress()));
}

// Upgrading

std::vector<CardPopupBase::Item> UIOutfitsUpgradePopup::TakeSelectedItems() {
    std::vector<Item> items;
    for (UIOutfitsItemCard* card : std::exchange(_selectedCards, {})) {
        items.push_back(card->Item());
        std::erase(_cardsForSalvage, card);
    }
    return items;
}

void UIOutfitsUpgradePopup::Upgrade() {
    if (IsPaying()) return;
    const std::vector<Item> salvaged = TakeSelectedItems();
    _needs->mInventory.UpgradeItem(ShownItem(), salvaged);
    OnUpgraded();
    if (!_levelBonus->CountUpgrade()) return;
    _extraLevelsPopup->SetItem(ShownItem());
    _extraLevelsPopup->SetBonusItems(salvaged);
    _extraLevelsPopup->Open();
}

void UIOutfitsUpgradePopup::UpgradeExtra() {
    _needs->mInventory.UpgradeItem(ShownItem(), TakeSelectedItems(), _targetExtraLevel);
    OnUpgraded();
}

void UIOutfitsUpgradePopup::OnUpgraded() {
    Upgraded.Raise();
    _getExtraButton->Initialize([this] { UpgradeExtra(); }); // and the popup can be closed again
    _getExtraButton->Owner().SetActive(false);
    _extraLevelOnButton->Owner().SetActive(false);
    _upgradeButton->SetInteractable(false);
    _salvagedDescription->SetText("");
    _levelPreview->Fill(
        *ShownItem(), [this] { UpdateLevelTexts(); },
        [this] {
            _levelPreview->Reset(*ShownItem());
            _nothingToSalvage->SetActive(_cardsForSalvage.empty());
            UpdateView();
        });
}
