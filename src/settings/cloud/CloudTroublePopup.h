#pragma once
#include "ui/base/Window.h"

class Label;

// Says what is wrong with the cloud or with the copy there. This device's park goes on.
class CloudTroublePopup : public Window {
public:
    using Super = Window;
    Ref<Label> _words;

    void Say(const std::string& term);

    WindowType _windowType() const override { return {"CloudTroublePopup"}; }

private:
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}
};
BOOST_DESCRIBE_STRUCT(CloudTroublePopup, (), (_words))
