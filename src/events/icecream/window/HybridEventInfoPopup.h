/*
 * Declares a plain popup with a close button, its window type and its place in the queue.
 */
#pragma once
#include "ui/base/Window.h"

class Button;

// The rules of the ice-cream days.
class HybridEventInfoPopup : public Window {
public:
    using Super = Window;
    Ref<Button> _closeButton;

    WindowType _windowType() const override { return {"HybridEventInfoScreen"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return {{"HybridEventInfoPopup", 10}}; }

private:
    void SubscribeEvents() override;
    // Both are empty, so opening and closing it send no events from here.
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}
};
BOOST_DESCRIBE_STRUCT(HybridEventInfoPopup, (), (_closeButton))
