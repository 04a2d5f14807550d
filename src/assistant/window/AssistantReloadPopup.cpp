/*
 * Shows the time left until the assistant returns, refreshed in OnSight, and closes itself when
 * the timer's state changes to one where he is there.
 */
#include "assistant/window/AssistantReloadPopup.h"

#include "assistant/visits/AssistantTimer.h"
#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"

static const ContentKind<AssistantReloadPopup> assistantReloadPopupKind;

void AssistantReloadPopup::OnOpened() {
    Window::OnOpened();
    _openedDisposable.Add(First(
        _needs->assistantTimer.State,
        [](AssistantState now) { return now != AssistantState::NotAvailable && now != AssistantState::Animating; },
        [this](AssistantState) { CloseByFade(); }));
}

void AssistantReloadPopup::OnSight() {
    _words->SetTerm(_needs->assistantTimer.IsLanding() ? "AssistantAnyMoment" : "AssistantAwayWords");
    _timerText->SetText(FormatTimeEV4Max2(_needs->assistantTimer.UsedTimeLeft()));
}
