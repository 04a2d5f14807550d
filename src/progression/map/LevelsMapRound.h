#pragma once
#include <boost/describe.hpp>
#include <string>

#include "engine/scene/Object.h"

class GameConfig;
class Image;
class Label;
class LevelsMapConfig;
class Panel;
class Texts;
class Tween;
class Tweens;

// How far round all parks the player has come, and the rank that waits at the end.
class LevelsMapRound : public Component {
public:
    Ref<Image> _currentPrestigeBadge, _nextPrestigeBadge;
    Ref<Label> _currentPrestigeLabel, _collectedPrestigeAmount, _timer;
    Ref<Panel> _progressBarFill;
    Ref<Object> _barGO, _maxLabelGO; // the latter once there is no higher rank

    void ShowRank(int cycle, bool isMaxReached);
    void ShowCollected(int collected);
    Tween AnimateCollected(int collected, double seconds, double delay); // from what is shown
    void PunchBadge() const;
    void StopBadge() const;
    void SetTime(float seconds) const;

private:
    float PartOf(int collected) const;
    void Write(int collected) const;

    friend Container;
    struct Needs {
        const GameConfig& gameConfig;
        const LevelsMapConfig& levelsMapConfig;
        Tweens& tweens;
        Texts& texts;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(LevelsMapRound, (),
                      (_currentPrestigeBadge, _nextPrestigeBadge, _currentPrestigeLabel, _collectedPrestigeAmount,
                       _timer, _progressBarFill, _barGO, _maxLabelGO))
