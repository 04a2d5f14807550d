#pragma once
#include <vector>

#include "ui/base/Window.h"

class Button;
class GameConfig;
class GameStats;
class Label;
class MGame;
class MLevelQuest;
class Panel;
class Texts;

// A park in the row of LevelUpPopup.
class MapUIElement : public Component {
public:
    Ref<Label> _number;
    Ref<Panel> _back;
    Ref<Panel> _lineIcon;    // to the next park
    Ref<Object> _activeMark; // the player is here
    Color _unlockedColor{1}, _lockedColor{1}, _lineUnlockedColor{1}, _lineLockedColor{1};

    void SetView(int number, bool isActive, bool isUnlocked) const;
};
BOOST_DESCRIBE_STRUCT(MapUIElement, (),
                      (_number, _back, _lineIcon, _activeMark, _unlockedColor, _lockedColor, _lineUnlockedColor,
                       _lineLockedColor))

// The plain way to the next park, for players without the map.
class LevelUpPopup : public Window {
public:
    using Super = Window;
    Ref<Object> _collectAllRewardTMP; // a hint: quests still have to pay
    Ref<Label> _maxLevelText;         // a hint: the park isn't complete
    Ref<Button> _levelUpButton, _lockedButton;
    Ref<Object> _arrow;                                 // to the former, in the very first park
    std::vector<Ref<MapUIElement>> _mapProgressToggles; // in the order of the parks

    Signal<> LevelUpClicked;
    Signal<> QuestsWanted; // the player wants to see what is left to take

    WindowType _windowType() const override { return {"LevelUpWindow"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return {{"LevelUpScreen", 35}}; }
    void Wake() override;

private:
    void OnOpened() override;
    void OnLockedClicked();
    void SetMapView(int levelNumber) const;

    friend Container;
    struct Needs {
        const MGame& mGame;
        const MLevelQuest& mLevelQuest;
        const GameConfig& gameConfig;
        const GameStats& gameStats;
        Texts& texts;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(LevelUpPopup, (),
                      (_collectAllRewardTMP, _maxLevelText, _levelUpButton, _lockedButton, _arrow, _mapProgressToggles))
