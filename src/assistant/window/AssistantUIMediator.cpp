/*
 * Decides by the timer's state which window a tap on the assistant opens: the reload popup while
 * he is away or Animating, otherwise the assistant popup.
 */
#include "assistant/window/AssistantUIMediator.h"

#include "assistant/visits/AssistantTimer.h"
#include "assistant/window/AssistantPopup.h"
#include "assistant/window/AssistantReloadPopup.h"
#include "engine/content/Services.h"
#include "park/buildings/UIBuildingWindow.h"
#include "ui/base/MUI.h"

static const ServiceKind<AssistantUIMediator> assistantUIMediatorKind;

void AssistantUIMediator::AssistantClicked() const {
    const AssistantState state = _needs->assistantTimer.State.Get();
    // Checked first, so that a refused tap leaves the building windows open.
    if (!_allowOpen || state == AssistantState::ForceSpawn) return;
    _needs->mUI.PooledUI().CloseWindows<UIBuildingWindow>();
    if (state == AssistantState::NotAvailable || state == AssistantState::Animating)
        _needs->mUI.ShowWindowByFade<AssistantReloadPopup>();
    else if (!_needs->mUI.GetWindow<AssistantPopup>().IsOpened.Get())
        _needs->mUI.ShowWindowByFade<AssistantPopup>();
}
