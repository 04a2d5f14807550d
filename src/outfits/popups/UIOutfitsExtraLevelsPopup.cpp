#include "outfits/popups/UIOutfitsExtraLevelsPopup.h"

#include "core/texts/Texts.h"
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
    const int gained =
        _levelPreview->Show(*ShownItem(), _needs->mInventory.CalculateUpgradeOutcome(*ShownItem(), _salvagedItems))
            .levels;
    _extraLevelOnButton->Owner().SetActive(gained > 0);
    _extraLevelOnButton->SetText("+" + _needs->texts.Get("{0} Lvl", gained));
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
