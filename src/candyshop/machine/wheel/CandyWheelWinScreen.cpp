/*
 * Shows the outcome of the wheel and waits for the player to go on. SwitchState stores the outcome
 * and sets up objects and text; OnOpened then picks its sound by the stored value, so SwitchState
 * has to come before the window opens. Without a call the sound is that of a loss.
 */
#include "candyshop/machine/wheel/CandyWheelWinScreen.h"

#include "core/audio/MAudio.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetMotion.h"

static const ContentKind<CandyWheelWinScreen> candyWheelWinScreenKind;

void CandyWheelWinScreen::Wake() {
    // Both buttons raise the same signal, so a listener can't tell from it which one was pressed.
    for (const auto& button : {_playButton, _checkButton})
        button->Clicked.Subscribe([this] { Answered.Raise(); }).ForGood();
}

void CandyWheelWinScreen::OnOpened() {
    Window::OnOpened();
    Owner().Find<CanvasGroup>()->_alpha = 1;
    _needs->mAudio.PlaySound(_isWinScreen ? AudioEvent::ChallengeEventCompleted : AudioEvent::PageSwitch);
}

void CandyWheelWinScreen::FadeIn() {
    FadeTo(Moving(), *Owner().Find<CanvasGroup>(), 1, 0.3).From(0).With(Ease::Linear).While(WhileActive());
}

void CandyWheelWinScreen::SwitchState(bool win) {
    _isWinScreen = win;
    for (const auto& object : _winStateObjects) object->SetActive(win);
    for (const auto& object : _failStateObjects) object->SetActive(!win);
    _bubbleText->SetTerm(_needs->random.Pick("WheelWords", win ? _winStrings : _loseStrings));
}
