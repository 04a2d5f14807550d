#include "outfits/popups/UIOutfitsExtraLevelsPopup.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/WidgetMotion.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "outfits/popups/OutfitLevelPreview.h"

static const ContentKind<UIOutfitsExtraLevelsPopup> uIOutfitsExtraLevelsPopupKind;

void UIOutfitsExtraLevelsPopup::OnOpened() {
    _noThanksFader->_isInteractable = false;
    FadeTo(_needs->tweens, *_noThanksFader, 1, 0.4)
        .From(0)
        .After(2)
        .Then([this] { _noThanksFader->_isInteractable = true; })
        .While(WhileActive());
    _levelPreview->Reset(*ShownItem());
    _levelPreview->Show(*ShownItem(), _needs->mInventory.CalculateUpgradeOutcome(*ShownItem(), _salvagedItems));
    _upgradeButton->Initialize([this] { Upgrade(); });
    _upgradeButton->PingAdViewInteraction(false);
}

void UIOutfitsExtraLevelsPopup::Upgrade() {
    _needs->mInventory.UpgradeItemBonus(ShownItem(), _salvagedItems);
    _upgradeButton->LockButtons();
    _levelPreview->Fill(
        *ShownItem(), [this] { UpdateLevelTexts(); }, [this] { Close(); });
    Upgraded.Raise();
}
