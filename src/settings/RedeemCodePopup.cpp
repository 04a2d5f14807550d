#include "settings/RedeemCodePopup.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextField.h"
#include "rewards/Reward.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<RedeemCodePopup> redeemCodePopupKind;

static std::string KeyOf(const PromoData& code) { return PrefKeys::PromoCodeUsedPrefix + code.Promo; }

void RedeemCodePopup::OnOpened() {
    Window::OnOpened();
    _openedDisposable.Add(_submitButton->Clicked.Subscribe([this] { RedeemCode(); }));
    _openedDisposable.Add(_codeInputField->Confirmed.Subscribe([this] { RedeemCode(); }));
}

void RedeemCodePopup::OnClosed() {
    Window::OnClosed();
    _codeInputField->SetText("");
}

void RedeemCodePopup::RedeemCode() {
    const std::string typed = _codeInputField->Text();
    for (const PromoData& code : promoCodeData) {
        if (code.Promo != typed || _needs->prefsManager.HasKey(KeyOf(code))) continue;
        const PrefsManager::Batch together(_needs->prefsManager);
        _needs->prefsManager.SetInt(KeyOf(code), 1);
        GemsReward(code.Amount, GemRewardSource::promo_code)
            .Apply(_needs->rewardEvents, _submitButton->Owner(), {.sourceType = typed});
        _confetti->Play();
        CloseByFade();
    }
}

std::vector<std::string> RedeemCodePopup::GetPromocodeKeys() const {
    std::vector<std::string> keys;
    for (const PromoData& code : promoCodeData) keys.push_back(KeyOf(code));
    return keys;
}

void RedeemCodePopup::AddKeysTo(ApprovedKeys& keys) const {
    for (std::string& key : GetPromocodeKeys()) keys.IntKeys.push_back(std::move(key));
}
