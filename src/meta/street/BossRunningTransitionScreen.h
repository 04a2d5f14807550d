#pragma once
#include <vector>

#include "ui/base/Window.h"

class BaseUI;
class MAudio;
class MVibration;
class Rect;

// Two halves of a wave that meet over the screen while the player goes from the road to the office, or back.
class BossRunningTransitionScreen : public Window {
public:
    using Super = Window;
    std::vector<Ref<Rect>> _doors;    // the left one and the right one, each resting in the middle of the screen
    float _openCloseDoorsTime = 0.5f; // seconds

    Signal<> FilledTheScreen;

    Tween CloseTheDoors();
    Tween OpenTheDoors();

    WindowType _windowType() const override { return {"BossRunningTransition"}; }

private:
    Sequence Move(bool areClosing);
    float OpenAt(std::size_t door) const; // units from the middle
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}

    friend Container;
    struct Needs {
        const BaseUI& baseUI;
        MAudio& mAudio;
        MVibration& mVibration;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(BossRunningTransitionScreen, (), (_doors, _openCloseDoorsTime))
