/*
 * Declares a system that follows the timer's state for each registered assistant and keeps one
 * question bubble at a time for all of them.
 */
#pragma once
#include "core/systems/BaseSystem.h"
#include "park/employees/AssistantInfo.h"

class AssistantTimer;
class AssistantUIMediator;
class DialogueBubble;
class DialogueBubbleController;
class MUI;
class Texts;
enum class AssistantState;

// The assistant asks whether he may stay before he goes.
class SAssistantTutorial : public BaseSystem<AssistantInfo> {
private:
    void OnInfoRegistered(AssistantInfo& assistant) override;
    void OnStateChanged(const AssistantInfo& assistant, AssistantState state);
    void HideBubble();

    friend Container;
    struct Needs {
        const AssistantTimer& assistantTimer;
        const AssistantUIMediator& assistantUIMediator;
        DialogueBubbleController& dialogueBubbleController;
        const MUI& mUI;
        Texts& texts;
    };
    Given<Needs> _needs;
    // On loan from dialogueBubbleController, and null while no question is up; HideBubble gives it
    // back.
    Ref<DialogueBubble> _extendDialogue;
};
BOOST_DESCRIBE_STRUCT(SAssistantTutorial, (), ())
