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
    Ref<Image> _collectedPrestigeBadge; // that each completed park has
    Ref<Label> _currentPrestigeLabel, _nextRankText, _collectedPrestigeAmount, _timer;
    Ref<Object> _nextRankPreview; // gone once there is no higher rank
    Ref<Panel> _progressBarFill;
    Ref<Object> _barGO, _maxLabelGO; // the latter from then on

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
                      (_currentPrestigeBadge, _nextPrestigeBadge, _collectedPrestigeBadge, _currentPrestigeLabel,
                       _nextRankText, _collectedPrestigeAmount, _timer, _nextRankPreview, _progressBarFill, _barGO,
                       _maxLabelGO))
