/*
 * Shows a speech bubble from the assistant when the timer starts to await a restart, and a click
 * on it calls AssistantClicked. A new state, a tap on him or the opened popup takes the bubble
 * away.
 */
#include "tutorials/assistant/SAssistantTutorial.h"

#include "assistant/visits/AssistantTimer.h"
#include "assistant/window/AssistantPopup.h"
#include "assistant/window/AssistantUIMediator.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "park/characters/CharacterInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "park/speech/DialogueBubbleController.h"
#include "ui/base/MUI.h"

static const ContentKind<SAssistantTutorial> sAssistantTutorialKind;

void SAssistantTutorial::OnInfoRegistered(AssistantInfo& assistant) {
    // Bound to both this system and the assistant, as the callback uses both and must stop when
    // either goes.
    WhileBothLast(assistant, _needs->assistantTimer.State.Subscribe(
                                 [this, &assistant](AssistantState state) { OnStateChanged(assistant, state); }));
    WhileBothLast(assistant, assistant.AssistantPushed.Subscribe([this] { HideBubble(); }));
    WhileBothLast(assistant,
                  _needs->mUI.GetWindow<AssistantPopup>().BaseOpened.Subscribe([this](Window*) { HideBubble(); }));
}

void SAssistantTutorial::OnStateChanged(const AssistantInfo& assistant, AssistantState state) {
    // Comes first, so that a change of state leaves no old question up and no second bubble beside
    // it.
    HideBubble();
    if (state != AssistantState::AwaitingRestart || _needs->mUI.GetWindow<AssistantPopup>().IsOpened.Get()) return;
    _extendDialogue = _needs->dialogueBubbleController.GetDialogue(
        *assistant.EmployeeInfo->CharacterInfo->DialogueInfo,
        {.text = _needs->texts.Get("Extend +5 min?"),
         .type = DialogueBubbleType::Assistant,
         .priority = 2,
         .showOutline = true,
         .onClick = [this] { _needs->assistantUIMediator.AssistantClicked(); },
         .wrap = true});
}

void SAssistantTutorial::HideBubble() {
    // The field is emptied before the return, so a second call doesn't give the same bubble back
    // twice.
    _needs->dialogueBubbleController.ReturnDialogue(std::exchange(_extendDialogue, nullptr));
}
