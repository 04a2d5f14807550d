#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

class BossFightConfig;
class DashBalance;
class IdleRunningProgress;
class Image;
class Panel;
class Rect;
class Tweens;

// The whole run: a buoy between two stages, which gets its tick once it is passed, and whoever waits at the end.
class IdleRunningBar : public Component {
public:
    Ref<Panel> _filling;
    std::vector<Ref<Object>> _stageIcons; // each with Ahead and Passed
    Ref<Image> _bossIcon;

    void Enable() override;
    void Disable() override;

private:
    int OriginStage() const;       // of this run, among all
    float PartAt(int stage) const; // of the bar, where that stage begins
    float PartNow() const;
    void ShowAtOnce();
    void FillOn();
    void PassIcon(std::size_t icon, double after);
    void PulseBoss(double after);

    friend Container;
    struct Needs {
        const IdleRunningProgress& idleRunningProgress;
        const DashBalance& dashBalance;
        const BossFightConfig& bossFightConfig;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    float _shown = 0; // to where it fills
    Subscriptions _enabled;
};
BOOST_DESCRIBE_STRUCT(IdleRunningBar, (), (_filling, _stageIcons, _bossIcon))
