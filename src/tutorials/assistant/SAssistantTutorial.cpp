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
#include "view/camera/MCamera.h"
#include "view/camera/QuestCameraMover.h"

static const ContentKind<SAssistantTutorial> sAssistantTutorialKind;

void SAssistantTutorial::OnInfoRegistered(AssistantInfo& assistant) {
    WhileBothLast(assistant, _needs->assistantTimer.State.Subscribe(
                                 [this, &assistant](AssistantState state) { OnStateChanged(assistant, state); }));
    WhileBothLast(assistant, assistant.AssistantPushed.Subscribe([this] { HideBubble(); }));
    WhileBothLast(assistant,
                  _needs->mUI.GetWindow<AssistantPopup>().BaseOpened.Subscribe([this](Window*) { HideBubble(); }));
    WhileBothLast(assistant, _needs->mCamera.QuestCameraMover().Zoomed.Subscribe([this] { HideBubble(); }));
}

void SAssistantTutorial::OnStateChanged(AssistantInfo& assistant, AssistantState state) {
    _offering.Cancel();
    HideBubble();
    if (state == AssistantState::AwaitingRestart) Say(assistant, "Extend +5 min?");
    if (state != AssistantState::Available) return;
    _offering = CancelSource(GetCancellationToken());
    In().tasks.Start("the assistant offers his help", _offering.Token(), OfferHelp(assistant));
}

Task<> SAssistantTutorial::OfferHelp(AssistantInfo& assistant) {
    static constexpr double Speaks = 8, Waits = 25; // seconds
    while (true) {
        const bool isVisitingOthers = _needs->mCamera.QuestCameraMover().IsVisitingHelpers();
        if (_needs->assistantUIMediator.MayOpen() && !isVisitingOthers) Say(assistant, "AssistantOffersHelp");
        co_await Seconds{Speaks};
        HideBubble();
        co_await Seconds{Waits};
    }
}

void SAssistantTutorial::Say(const AssistantInfo& assistant, const char* term) {
    if (_needs->mUI.GetWindow<AssistantPopup>().IsOpened.Get()) return;
    _dialogue = _needs->dialogueBubbleController.GetDialogue(
        *assistant.EmployeeInfo->CharacterInfo->DialogueInfo,
        {.text = _needs->texts.Get(term),
         .type = DialogueBubbleType::Assistant,
         .priority = 2,
         .showOutline = true,
         .onClick = [this] { _needs->assistantUIMediator.AssistantClicked(); },
         .wrap = true});
}

void SAssistantTutorial::HideBubble() {
    _needs->dialogueBubbleController.ReturnDialogue(std::exchange(_dialogue, nullptr));
}
