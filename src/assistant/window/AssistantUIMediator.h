#pragma once
#include "engine/scene/Given.h"

class AssistantTimer;
class Container;
class MUI;

// Opens what there is to say about the assistant, whoever was tapped: he, his button, or what he says.
class AssistantUIMediator {
public:
    void AssistantClicked() const;
    void SetAllowPopupOpen(bool isAllowed) { _allowOpen = isAllowed; }

private:
    friend Container;
    struct Needs {
        const AssistantTimer& assistantTimer;
        MUI& mUI;
    };
    Given<Needs> _needs;
    bool _allowOpen = true; // else the lesson does it
};
