#pragma once
#include <map>
#include <optional>

#include "engine/motion/Tween.h"
#include "progression/map/LevelView.h"
#include "ui/base/Window.h"

class BaseUI;
class Button;
class ButtonUpscalerWithBounce;
class GameConfig;
class GameStats;
class LevelsMapConfig;
class LevelsMapRoute;
class LevelsMapRound;
class MapCyclePlaytimeCalculator;
class Panel;
class PrefsManager;
class ScrollView;
class Texts;

// How the running park stands, when the map opens.
struct LevelsMapData {
    bool levelCompleted = false, questsCompleted = false;
    float levelProgress = 0; // of its buildings, from 0 to 1
    int maxLevel = 0;        // that each of them has to reach
    int parkBoxes = 0;       // that wait for who goes on
    bool showLeaderboardMarker = false;
};

// The map of the parks: the way that the player goes from one to the next, round after round.
class LevelsMapScreen : public Window {
public:
    using Super = Window;
    Ref<LevelsMapRoute> _route;
    Ref<LevelsMapRound> _round;
    Ref<Object> _otherParks;          // where those still to come are seen
    Ref<Object> _captainDialogueRoot; // somebody at sea who speaks; he comes once the map was explained
    Ref<ScrollView> _scroll;
    Ref<Button> _leaderboardButton, _levelUpButton;
    Ref<ButtonUpscalerWithBounce> _buttonUpscaler; // of the way on: it rests while the bar fills
    Ref<Object> _leaderboardMarker;
    Ref<Object> _arrow;                            // to the way on, in the very first park
    float _arrowHeight = 0;                        // units above the button
    Ref<Button> _fullScreenButton;                 // keeps fingers away while something is explained
    Ref<Object> _cross;                            // to close it; gone meanwhile
    std::map<LevelViewState, Ref<Object>> _atFoot; // what the running park still asks, or the way on
    Ref<Label> _targetLevel;                       // of all its buildings
    Ref<Panel> _levelProgress;
    Ref<Label> _levelShare;       // in words
    Ref<Image> _progressBarBadge; // the medal that the running park brings
    Ref<Object> _boxes;           // with their amount
    Ref<Label> _boxAmount;
    float _boxesWidth = 0; // units by which the way on gives way to them

    Signal<> LevelUpClicked, LeaderboardClicked;

    WindowType _windowType() const override { return {"Map"}; }
    void Wake() override;
    void Update() override;
    void Initialize(const LevelsMapData& data); // before each opening
    void OnLevelUpped() const;                  // the next park's medal is still to come

    LevelsMapRoute& Route() const { return *_route; }
    Object& OtherParks() const { return *_otherParks; }
    Object& CaptainDialogueRoot() const { return *_captainDialogueRoot; }
    ScrollView& Scroll() const { return *_scroll; }
    Button& LevelUpButton() const { return *_levelUpButton; }
    void SetFullScreenButton(bool isActive) const;

private:
    void OnOpened() override;
    void OnClosed() override;

    int CurrentCycle() const;
    int Position() const;
    bool IsLast() const;
    bool AnimatedYet() const;
    bool IsMaxReached() const;
    bool IsFirstCompletion() const; // the player has never seen a park completed
    bool ShowBadge();               // true: it is about to change
    void ShowRound() const;
    void AnimateBadge();
    void ShowNextCycle() const;
    void ShowFoot(const LevelsMapData& data, LevelViewState state);
    Task<> ShowFirstCompletion();

    friend Container;
    struct Needs {
        const GameConfig& gameConfig;
        const GameStats& gameStats;
        const LevelsMapConfig& levelsMapConfig;
        const MapCyclePlaytimeCalculator& mapCyclePlaytimeCalculator;
        BaseUI& baseUI;
        PrefsManager& prefsManager;
        Texts& texts;
    };
    Given<Needs> _needs;
    std::optional<float> _buttonWidth; // without boxes
    bool _finished = false;            // nothing is left to do in the running park
    bool _badgeChanges = false;        // as soon as the map is open
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(LevelsMapScreen, (),
                      (_route, _round, _otherParks, _captainDialogueRoot, _scroll, _leaderboardButton, _levelUpButton,
                       _buttonUpscaler, _leaderboardMarker, _arrow, _arrowHeight, _fullScreenButton, _cross, _atFoot,
                       _targetLevel, _levelProgress, _levelShare, _progressBarBadge, _boxes, _boxAmount, _boxesWidth))
