/*
 * Shows the rules as steps that pulse in turn and raises Answered, true for OK and false for a
 * close button. OpenToRead shows the same popup without the question: OK is hidden, and the close
 * buttons close the window themselves and raise nothing. OnClosed resets both the close buttons
 * and the reading mode, so a special setting lasts for one opening.
 */
#include "candyshop/machine/tokens/CandyMachineTutorialPopup.h"

#include "candyshop/machine/tokens/CandyMachineNoTokensPopup.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "ui/queue/QueuedEventsController.h"

static const ContentKind<CandyMachineTutorialPopup> candyMachineTutorialPopupKind;
static const ContentKind<CandyMachineNoTokensPopup> candyMachineNoTokensPopupKind;

void CandyMachineTutorialPopup::Wake() {
    _okButton->Clicked.Subscribe([this] { Answered.Raise(true); }).ForGood();
    // The mode is read at the click, so one subscription serves both ways of opening.
    for (const auto& button : _closeButtons)
        button->Clicked.Subscribe([this] { _isReadOnly ? CloseByFade() : Answered.Raise(false); }).ForGood();
}

void CandyMachineTutorialPopup::SetCloseButtons(bool active) const {
    for (const auto& button : _closeButtons) button->SetInteractable(active);
    _crossButton->SetActive(active);
}

void CandyMachineTutorialPopup::OpenToRead() {
    // Set before opening, so that the OK button is already gone when the window appears.
    SetReadOnly(true);
    _needs->queuedEventsController.Mediator.AddToExceptions<CandyMachineTutorialPopup>(1);
    OpenByFade();
}

void CandyMachineTutorialPopup::SetReadOnly(bool isOn) {
    _isReadOnly = isOn;
    _okButton->Owner().SetActive(!isOn);
    _whereTokensComeFrom->SetActive(isOn);
}

// The rules pulse, each hands over to the next.
void CandyMachineTutorialPopup::FadeIn() {
    Window::FadeIn();
    static constexpr double Rise = 0.3, Fall = 0.2, Rest = 0.1, First = 0.4; // seconds
    const Sequence pulse = Moving().InOrder().Pause(First);
    for (const auto& step : _steps) { // it may have been closed while one was large
        Moving().Kill(*step);
        step->SetLocalScale(Vec3(1));
    }
    for (std::size_t i = 0; i < _steps.size(); ++i) {
        pulse.Append(Moving().Scale(*_steps[i], Vec3(1.15f), Rise).With(Ease::OutQuint));
        // Join starts the shrinking together with the growth just appended. The first step grows
        // from 0.4 to 0.7 seconds, then shrinks until 0.9 while the second grows until 1.0.
        if (i > 0) pulse.Join(Moving().Scale(*_steps[i - 1], Vec3(1), Fall).With({Ease::OutBack, 3}));
    }
    // The last step has no successor to shrink it, so that happens here after a rest. Three steps
    // take 1.6 seconds in all. back() needs at least one step.
    pulse.Pause(Rest).Append(Moving().Scale(*_steps.back(), Vec3(1), Fall).With({Ease::OutBack, 3})).On(*this);
}

void CandyMachineTutorialPopup::OnClosed() {
    Window::OnClosed();
    SetCloseButtons(true);
    SetReadOnly(false);
}
