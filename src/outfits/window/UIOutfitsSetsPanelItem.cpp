/*
 * Shows one set: its three cards, its progress, and a button that first claims the reward and
 * later puts the set on. Init is called once and ties the entry to a set, its reward and the
 * inventory. UpdateView is called at each lending, takes in the cards and counts the locked ones,
 * and the header, preview and buttons are all derived from that count. Claiming and wearing go to
 * the shared reward and inventory objects, whose changes come back through the subscriptions.
 */
#include "outfits/window/UIOutfitsSetsPanelItem.h"

#include <spdlog/fmt/fmt.h>

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "outfits/cards/OutfitRarityLook.h"
#include "outfits/cards/UIOutfitsItemCard.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "outfits/popups/UIOutfitsInfoPopup.h"
#include "outfits/sets/OutfitSetRewards.h"
#include "rewards/GemPromise.h"
#include "rewards/SimpleRewardIcon.h"
#include "ui/base/MUI.h"
#include "ui/elements/ButtonUpscaler.h"
#include "ui/elements/CustomUIAligner.h"
#include "ui/elements/UIBlinkAnimation.h"

static const ContentKind<UIOutfitsSetsPanelItem> uIOutfitsSetsPanelItemKind;

// One piece for each body part; a set is whole when none of the three is locked.
static constexpr int Pieces = 3;

void UIOutfitsSetsPanelItem::Init(OutfitSet set, const Rect& borderRect) {
    const OutfitsConfig& config = _needs->outfitsConfig;
    _set = set;
    // The head piece speaks for the whole set, so every set shown needs one in the config, and its
    // rarity also decides the reward.
    _rarity = config.GetItem(set, OutfitBodyPart::Head).Rarity;
    _borderRect = &borderRect;
    _setNameLabel->SetTerm(boost::describe::enum_to_string(set, ""));
    _setPreview->SetModel(config.GetSetPreview(set).name);
    _rarityLook->Show(_rarity);
    const Reward& reward = config.GetSetReward(_rarity);
    SimpleRewardIcon::Get(reward, _needs->mPool, _needs->templates, _rewardButtonIcon->Owner())
        .MainRect()
        .SetSize(_rewardButtonIcon->Size());
    _lifetime.Add(_needs->gemPromise.Follow(
        reward, [this](const std::string& amount) { _rewardButtonDescription->SetText(amount); }));

    _lifetime.Add(_useBtn->Clicked.Subscribe([this] { ApplySet(); }));
    _lifetime.Add(_infoButton->Clicked.Subscribe([this] { OpenInfoBox(); }));
    _lifetime.Add(_rewardButton->Clicked.Subscribe([this] { ClaimReward(); }));
    const auto check = [this](const auto&...) { IsRewardAvailable.Set(_needs->outfitSetRewards.CanClaim(_set)); };
    // Subscriptions tell only of later changes, so the flag is worked out once right away.
    check();
    // A new item count renews only the flag here; the buttons depend on the lent cards and follow
    // when the panel calls UpdateView.
    _lifetime.Add(_needs->mInventory.Items().CountChanged.Subscribe(check));
    _lifetime.Add(_needs->mInventory.GrantedSets.CountChanged.Subscribe([this, check](int) {
        check();
        UpdateButton();
    }));
    const auto update = [this](const auto&...) { UpdateButton(); };
    _lifetime.Add(_needs->mInventory.AppliedItems().Added.Subscribe(update));
    _lifetime.Add(_needs->mInventory.AppliedItems().Removed.Subscribe(update));
}

void UIOutfitsSetsPanelItem::UpdateView(const std::array<UIOutfitsItemCard*, Pieces>& cards) {
    // The entry is refilled at every lending, so the items and the count of the last time have to
    // go first.
    _shownItems.clear();
    _lockedCardsAmount = 0;
    // This loop has to come before the updates below, which read the count it makes.
    for (UIOutfitsItemCard* card : cards) InitCard(*card);
    UpdateHeader();
    UpdatePreview();
    UpdateButton();
    _infoButton->Owner().SetActive(_lockedCardsAmount == 0);
}

void UIOutfitsSetsPanelItem::InitCard(UIOutfitsItemCard& card) {
    // A card without an item is a locked one.
    if (card.Item())
        _shownItems.push_back(card.Item());
    else
        ++_lockedCardsAmount;
    card.Owner().SetParent(*_parents.at(card.BodyPart()), false);
    // The card comes from the layout of another page, so its anchors and position are reset under
    // its new parent.
    card.MainRectTf().SetAnchors({});
    card.MainRectTf().SetAnchoredPosition(Vec2(0));
}

void UIOutfitsSetsPanelItem::UpdateHeader() const {
    // With one card locked this reads 2/3. Only at 0/3 does the header turn faint.
    _setProgressLabel->SetText(fmt::format("{}/{}", Pieces - _lockedCardsAmount, Pieces));
    _headerCG->_alpha = _lockedCardsAmount < Pieces ? 1 : 0.3f;
}

void UIOutfitsSetsPanelItem::UpdatePreview() const {
    _lockedPreviewObject->SetActive(_lockedCardsAmount > 0);
    _setPreview->_tint = Color(1, 1, 1, _lockedCardsAmount > 0 ? 0.2f : 1);
}

bool UIOutfitsSetsPanelItem::IsWorn() const {
    // Spare copies don't disturb the count, since only applied items of this set are counted.
    const auto isWorn = [this](const auto& item) { return item->Data.Applied && item->Set() == _set; };
    return std::ranges::count_if(_needs->mInventory.Items(), isWorn) == Pieces;
}

// One of the two buttons shows at a time: the reward until the set is granted, the wearing from
// then on. Either can be pressed only when the set is whole, and a set already worn can't be put
// on again.
void UIOutfitsSetsPanelItem::UpdateButton() const {
    const bool isGranted = _needs->mInventory.GrantedSets.Contains(_set), isWhole = _lockedCardsAmount == 0;
    _useBtn->Owner().SetActive(isGranted);
    _useBtn->SetInteractable(isWhole && !IsWorn());
    _useBtnText->SetTerm(IsWorn() ? "SetIsWorn" : "WearSet");
    _rewardButton->Owner().SetActive(!isGranted);
    _rewardButton->SetInteractable(isWhole);
    _rewardButtonText->SetTerm(isWhole ? "Claim" : "Reward");
    _rewardButtonUpscaler->SetEnabled(isWhole);
    _upgradeButtonBlink->SetEnabled(isWhole);
}

void UIOutfitsSetsPanelItem::ClaimReward() const { _needs->outfitSetRewards.Claim(_set, &_gemsStartPoint->Owner()); }

void UIOutfitsSetsPanelItem::ApplySet() const {
    _needs->mInventory.ApplySet(_set);
    // Raised after the inventory has changed, because the panel then chooses the cards anew and
    // prefers worn ones.
    PutOn.Raise();
}

void UIOutfitsSetsPanelItem::OpenInfoBox() {
    // The panel stops its scrolling on this signal, so the list stands still before the popup is
    // aligned to the entry.
    InfoButtonClicking.Raise();
    auto& popup = _needs->mUI.GetWindow<UIOutfitsInfoPopup>();
    // The popup gets its items and its aligning callback before it is shown.
    popup.Initialize(_shownItems, [this, &popup] { _customUIAligner->Align(popup, _borderRect); });
    _needs->mUI.ShowWindowByFade<UIOutfitsInfoPopup>();
}
