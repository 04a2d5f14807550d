/*
 * Shows the money earned while away and reports how many times over the player takes it. Closing
 * takes it once, the extra button twice; both run through Take, which raises Taken, locks the
 * buttons and closes after the animation. The popup pays nothing itself: whoever listens to Taken
 * does. SetData fills in the texts and may come after opening.
 */
#include "park/offline/OfflineIncomePopup.h"

#include "core/texts/DoubleConverter.h"
#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "economy/money/MoneyUIInfoPanel.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "monetisation/ads/UIRewardedButton.h"

static const ContentKind<OfflineIncomePopup> offlineIncomePopupKind;

void OfflineIncomePopup::OnOpened() {
    Window::OnOpened();
    _popupOpener.OpenAnimation(Moving(), Owner());
    for (const Ref<Button>& button : {_closeButton, _backButton})
        _openedDisposable.Add(button->Clicked.Subscribe([this] { CloseWindow(); }));
    // The two closing buttons may still be disabled from the last time, as Take leaves them so.
    SetUsable(true);
    _getExtraButton->Initialize([this] { GetReward(); }, {});
    _getExtraButton->PingAdViewInteraction(false);
}

void OfflineIncomePopup::SetData(const OfflineIncomePopupData& data) {
    _money = data.Money;
    const std::string dollars = "$" + DoubleConverter::ToPrettyString(_money);
    _moneyText->SetText(dollars);
    _unitsHint->SetActive(_money >= MoneyUIInfoPanel::UnitsShownFrom);
    _collectText->SetText(_needs->texts.Get("OfflineCollect", dollars));
    // A part from 0 to 1: 1800 s of at most 7200 s fill a quarter. MaxTime must not be 0.
    _progressBar->_fill = data.Time / data.MaxTime;
    _timeText->SetText(FormatTimeBig(data.Time) + "/" + FormatTimeBig(data.MaxTime));
}

void OfflineIncomePopup::SetUsable(bool on) {
    _closeButton->SetInteractable(on);
    _backButton->SetInteractable(on);
    if (!on) _getExtraButton->LockButtons();
}

void OfflineIncomePopup::CloseWindow() {
    // While the extra button is locked, closing is ignored, so the single amount can't be taken on
    // top.
    if (!_getExtraButton->IsLocked()) Take(1);
}

void OfflineIncomePopup::Take(int times) {
    Taken.Raise(times, &_moneyIcon->Owner());
    _openedDisposable.Clear();
    SetUsable(false); // nobody gets it twice
    _popupOpener.CloseAnimation(Moving()).Then([this] { Close(); }).On(*this);
}
