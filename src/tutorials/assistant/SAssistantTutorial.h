#pragma once
#include "core/systems/BaseSystem.h"
#include "park/employees/AssistantInfo.h"

class AssistantTimer;
class AssistantUIMediator;
class DialogueBubble;
class DialogueBubbleController;
class MCamera;
class MUI;
class Texts;
enum class AssistantState;

// The assistant offers his help now and then while he waits, and asks whether he may stay before he goes.
class SAssistantTutorial : public BaseSystem<AssistantInfo> {
private:
    void OnInfoRegistered(AssistantInfo& assistant) override;
    void OnStateChanged(AssistantInfo& assistant, AssistantState state);
    Task<> OfferHelp(AssistantInfo& assistant);
    void Say(const AssistantInfo& assistant, const char* term);
    void HideBubble();

    friend Container;
    struct Needs {
        const AssistantTimer& assistantTimer;
        const AssistantUIMediator& assistantUIMediator;
        DialogueBubbleController& dialogueBubbleController;
        const MCamera& mCamera;
        const MUI& mUI;
        Texts& texts;
    };
    Given<Needs> _needs;
    Ref<DialogueBubble> _dialogue;
    CancelSource _offering;
};
BOOST_DESCRIBE_STRUCT(SAssistantTutorial, (), ())
