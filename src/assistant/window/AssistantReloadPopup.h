#pragma once
#include "engine/widgets/UpdatedOnSight.h"
#include "ui/base/Window.h"

class AssistantTimer;
class Label;

// The assistant's cooldown, while he is not here yet: how long it takes. It goes by itself as soon as he is there.
class AssistantReloadPopup : public Window, public UpdatedOnSight {
public:
    using Super = Window;
    Ref<Label> _words, _timerText;

    WindowType _windowType() const override { return {"AssistantReloadPopup"}; }
    void OnSight() override;

private:
    void OnOpened() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}

    friend Container;
    struct Needs {
        const AssistantTimer& assistantTimer;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(AssistantReloadPopup, (), (_words, _timerText))
