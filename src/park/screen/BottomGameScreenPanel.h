#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"

class CanvasGroup;
class GameStats;
class MGame;
class Tweens;

// The foot of the main screen. In the very first park it comes once there is something to use it for.
class BottomGameScreenPanel : public Component {
public:
    Ref<CanvasGroup> _fader;
    int _stationsNeeded = 2; // buildings that must have opened
    bool _hidePanel = true;

    Reactive<bool> IsShown; // from then on for good

    void Construct(const MGame& game, const GameStats& stats);
    static constexpr auto Inject = &BottomGameScreenPanel::Construct;

private:
    void FadeIn();

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(BottomGameScreenPanel, (), (_fader, _stationsNeeded, _hidePanel))
