#pragma once
#include "engine/reactive/Signal.h"
#include "engine/scene/Given.h"

class AssistantTimer;
class Container;
class MUI;

// Opens what there is to say about the assistant, whoever was tapped: he, his button, or what he says.
class AssistantUIMediator {
public:
    Signal<> ClickedTooEarly; // before the lesson allowed it

    void AssistantClicked() const;
    void SetAllowPopupOpen(bool isAllowed) { _allowOpen = isAllowed; }
    bool MayOpen() const { return _allowOpen; }

private:
    friend Container;
    struct Needs {
        const AssistantTimer& assistantTimer;
        MUI& mUI;
    };
    Given<Needs> _needs;
    bool _allowOpen = true;
};
