#pragma once
#include "ui/base/Window.h"

class AdvancedDebugSystem;
class Label;
class MTimer;
class PrefsManager;

// The developer menu, with all cheats.
class DebugPopUp : public Window {
public:
    using Super = Window;
    Ref<Label> _allGameTimeLabel, _testCloudNumber;

    void Wake() override;
    void Update() override;
    WindowType _windowType() const override { return {"Empty"}; }

private:
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}

    friend Container;
    struct Needs {
        const AdvancedDebugSystem& advancedDebugSystem;
        const MTimer& mTimer;
        const PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(DebugPopUp, (), (_allGameTimeLabel, _testCloudNumber))
