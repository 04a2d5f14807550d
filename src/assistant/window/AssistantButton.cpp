#include "assistant/window/AssistantButton.h"

#include "assistant/candidates/AssistantItemsController.h"
#include "assistant/visits/AssistantKeys.h"
#include "assistant/visits/AssistantTimer.h"
#include "assistant/window/AssistantUIMediator.h"
#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "saves/PrefsManager.h"
#include "ui/screen/ScreenButton.h"

using enum AssistantState;

static const ContentKind<AssistantButton> assistantButtonKind;

void AssistantButton::Construct() {
    _lifetime.Add(FirstTrue(_needs->assistantTimer.IsRunning, [this] {
        if (_needs->prefsManager.GetInt(AssistantKeys::TutorialShown) == 1) ShowForGood();
    }));
    _lifetime.Add(_needs->assistantItemsController.AssistantItemsChanged.Subscribe([this] { ShowFace(); }));
    _lifetime.Add(_needs->assistantTimer.State.Subscribe([this](AssistantState state) { UpdateVisuals(state); }));
}

void AssistantButton::Wake() {
    _lifetime.Add(
        Owner().Find<Button>()->Clicked.Subscribe([this] { _needs->assistantUIMediator.AssistantClicked(); }));
}

// Who comes back to the main screen sees that he is here, also while he works.
void AssistantButton::Enable() { _glow->Owner().SetActive(_portrait->IsActiveItself()); }

void AssistantButton::ShowForGood() { Owner().SetActive(true); }

void AssistantButton::UpdateVisuals(AssistantState state) const {
    static constexpr double First = 0, AfterEvents = 1e10;
    const bool isWaiting = state == Available || state == AwaitingRestart;
    const bool isAway = state == NotAvailable || state == Animating;
    _button->_order = isWaiting ? First : AfterEvents;
    _button->_marker->SetActive(isWaiting);
    _glow->Owner().SetActive(isWaiting);
    _glow->_tint = state == AwaitingRestart ? _extendColor : _availableColor;
    _icon->Owner().SetActive(isAway);
    _portrait->SetActive(!isAway);
    _button->_picture = isAway ? _icon : _face; // the tray shows who it is
    _button->statusTerm = isWaiting ? nullptr : isAway ? "AssistantAway" : "AssistantWorks";
    if (isWaiting) _button->_status->SetTerm(state == Available ? "AssistantWaits" : "AssistantMayStay");
}

void AssistantButton::ShowFace() const {
    _face->SetModel(_needs->assistantItemsController.CurrentOutfit().Look.it->name);
}

void AssistantButton::Update() {
    if (!_button->statusTerm) return;
    _button->_status->SetText(FormatTimeEV4Max2(_needs->assistantTimer.UsedTimeLeft()));
    if (_icon->Owner().IsActiveItself())
        _button->statusTerm = _needs->assistantTimer.IsLanding() ? "AssistantComesSoon" : "AssistantAway";
}
