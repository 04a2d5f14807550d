#pragma once
#include "ui/base/Window.h"

// Says that the copy in the cloud couldn't be read, and that this device's park goes on.
class CloudDamagedPopup : public Window {
public:
    using Super = Window;

    WindowType _windowType() const override { return {"CloudDamagedPopup"}; }

private:
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}
};
BOOST_DESCRIBE_STRUCT(CloudDamagedPopup, (), ())
