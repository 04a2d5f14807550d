#include "candyshop/machine/tokens/CandyMachineTutorialPopup.h"

#include <fmt/format.h>

#include "candyshop/machine/CandyMachineBalanceProvider.h"
#include "candyshop/machine/tokens/CandyMachineNoTokensPopup.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "ui/queue/QueuedEventsController.h"

static const ContentKind<CandyMachineTutorialPopup> candyMachineTutorialPopupKind;
static const ContentKind<CandyMachineNoTokensPopup> candyMachineNoTokensPopupKind;

namespace PrefKeys {
static const PrefKey<int> CandyMachineRulesRead{"CandyMachineRulesRead"}; // before a game
} // namespace PrefKeys

void CandyMachineTutorialPopup::Wake() {
    _okButton->Clicked
        .Subscribe([this] {
            _needs->prefsManager.SetInt(PrefKeys::CandyMachineRulesRead, 1);
            Answered.Raise(true);
        })
        .ForGood();
    for (const auto& button : _closeButtons)
        button->Clicked.Subscribe([this] { _isReadOnly ? CloseByFade() : Answered.Raise(false); }).ForGood();
}

void CandyMachineTutorialPopup::SetCloseButtons(bool active) const {
    for (const auto& button : _closeButtons) button->SetInteractable(active);
    _crossButton->SetActive(active);
}

void CandyMachineTutorialPopup::OpenToRead() {
    SetReadOnly(true);
    _needs->queuedEventsController.Mediator.AddToExceptions<CandyMachineTutorialPopup>(1);
    OpenByFade();
}

void CandyMachineTutorialPopup::SetReadOnly(bool isOn) {
    _isReadOnly = isOn;
    _okButton->Owner().SetActive(!isOn);
    _whereTokensComeFrom->SetActive(isOn);
}

void CandyMachineTutorialPopup::ShowRules(bool isOn) {
    if (_rules->IsActiveItself() == isOn) return;
    _rules->SetActive(isOn);
    _stake->SetActive(!isOn);
    _body->SetSize(_body->Size() + Vec2(0, isOn ? _rulesHeight : -_rulesHeight));
}

void CandyMachineTutorialPopup::FadeIn() {
    Window::FadeIn();
    ShowRules(_isReadOnly || !_needs->prefsManager.HasKey(PrefKeys::CandyMachineRulesRead));
    _tokens->SetText(fmt::format("x{}", _needs->candyMachineBalanceProvider.TotalTokenAmount()));
    if (_rules->IsActiveItself()) PulseInTurn();
}

// Each hands over to the next.
void CandyMachineTutorialPopup::PulseInTurn() {
    static constexpr double Rise = 0.3, Fall = 0.2, Rest = 0.1, First = 0.4; // seconds
    const Sequence pulse = Moving().InOrder().Pause(First);
    for (std::size_t i = 0; i < _steps.size(); ++i) {
        Moving().Complete(*_steps[i]);
        pulse.Append(Moving().Scale(*_steps[i], Vec3(1.15f), Rise).With(Ease::OutQuint));
        if (i > 0) pulse.Join(Moving().Scale(*_steps[i - 1], Vec3(1), Fall).With({Ease::OutBack, 3}));
    }
    pulse.Pause(Rest).Append(Moving().Scale(*_steps.back(), Vec3(1), Fall).With({Ease::OutBack, 3})).On(*this);
}

void CandyMachineTutorialPopup::OnClosed() {
    Window::OnClosed();
    SetCloseButtons(true);
    SetReadOnly(false);
}
