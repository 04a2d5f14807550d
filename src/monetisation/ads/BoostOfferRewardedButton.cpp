/*
 * Adds a multiplier, a duration and a timer to the rewarded button, and a resting state in which
 * it is locked and grey. ShowTimer and Rest change the state and then have the button drawn anew,
 * and the two overrides bring that state into the drawing.
 */
#include "monetisation/ads/BoostOfferRewardedButton.h"

#include <spdlog/fmt/fmt.h>

#include "economy/buffs/GlobalBuffStats.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "monetisation/ads/FlyingWorldTicket.h"

static const ContentKind<BoostOfferRewardedButton> boostOfferRewardedButtonKind;

// Multiplied by the buff: at 1.25 the label reads x2.5.
static constexpr float Boost = 2; // without any buff

void BoostOfferRewardedButton::Wake() {
    _button->_lockedTone.reset(); // it keeps its colour while it is being paid
    _lifetime.Add(_needs->globalBuffStats.AdCoefficientBuff.Subscribe(
        [this](float buff) { _multiplierText->SetText(fmt::format("x{}", buff * Boost)); }));
}

void BoostOfferRewardedButton::SetMinutes(std::string text) { _minutesText->SetText(std::move(text)); }

void BoostOfferRewardedButton::ShowTimer(bool on) {
    // Set before ShowAnew, since ShowText looks at the timer to decide on the text.
    _timer->SetActive(on);
    ShowAnew();
}

void BoostOfferRewardedButton::Rest(bool on) {
    // Stands before the check, so each Rest(true) locks again, while unlocking needs a real
    // change.
    if (on) LockButtons();
    if (std::exchange(_isResting, on) == on) return;
    if (!on) UnlockButton();
    ShowAnew();
}

void BoostOfferRewardedButton::SwitchOutlookTo(RewardedButtonState state) const {
    Super::SwitchOutlookTo(state);
    // After the base class, so that no tone set there covers the grey.
    if (_isResting) _buttonImage->_tone = Tone::Grey;
}

// There is room for one of them: the text or the timer.
void BoostOfferRewardedButton::ShowText(Label& label, const std::string& term) const {
    label.Owner().SetActive(!term.empty() && !_timer->IsActiveItself());
    label.SetTerm(term);
}
