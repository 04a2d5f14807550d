#include "assistant/window/AssistantButton.h"

#include "assistant/visits/AssistantKeys.h"
#include "assistant/visits/AssistantTimer.h"
#include "assistant/window/AssistantUIMediator.h"
#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "park/screen/ScreenButton.h"
#include "saves/PrefsManager.h"

using enum AssistantState;

static const ContentKind<AssistantButton> assistantButtonKind;

void AssistantButton::Construct() {
    _lifetime.Add(FirstTrue(_needs->assistantTimer.IsRunning, [this] {
        if (_needs->prefsManager.GetInt(AssistantKeys::TutorialShown) == 1) ShowForGood();
    }));
    _lifetime.Add(_needs->assistantTimer.State.Subscribe([this](AssistantState state) { UpdateVisuals(state); }));
}

void AssistantButton::Wake() {
    _lifetime.Add(
        Owner().Find<Button>()->Clicked.Subscribe([this] { _needs->assistantUIMediator.AssistantClicked(); }));
}

void AssistantButton::ShowForGood() { Owner().SetActive(true); }

void AssistantButton::UpdateVisuals(AssistantState state) {
    const bool isWaiting = state == Available || state == AwaitingRestart;
    const bool isAway = state == NotAvailable || state == Animating;
    _button->_marker->SetActive(isWaiting);
    _glow->SetActive(isWaiting);
    _icon->_tint = isAway ? _lockedColor : Color(1);
    _name->SetActive(isWaiting);
    _timer->Owner().SetActive(!isWaiting);
    Update();
}

void AssistantButton::Update() {
    const AssistantState state = _needs->assistantTimer.State.Get();
    _button->_order = Order(state);
    const std::string left = FormatTimeEV4Max2(_needs->assistantTimer.UsedTimeLeft());
    _timer->SetText(left);
    if (state == Available || state == AwaitingRestart)
        _button->_now->SetTerm("AssistantWaits");
    else
        _button->_now->SetText(
            _needs->texts.Get(state == Used || state == WalkingBack ? "AssistantWorks" : "AssistantAway", left));
}

// At work he stands before the perks, as boosters do, whichever ends first.
double AssistantButton::Order(AssistantState state) const {
    static constexpr double Working = -1e6, Waiting = 0.5, Away = 3;
    if (state == Used) return Working + static_cast<double>(_needs->assistantTimer.UsedTimeLeft());
    return state == Available || state == AwaitingRestart ? Waiting : Away;
}
