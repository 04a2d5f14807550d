#pragma once
#include "config/stations/StationType.h"
#include "ui/elements/ITipOwner.h"
#include "ui/elements/MarkableButton.h"

class FootButton;
class GameStats;
class GlobalBuffMediator;
class LevelConfig;
class LockableButton;
class MUI;
class Rect;
class Texts;
struct LevelStats;

// Leads to the perks, once the player has come far enough. The marker says that one can be paid.
class GlobalBuffButton : public MarkableButton, public ITipOwner {
public:
    static constexpr int MaxAchievedStationLevel = 30; // in a big park: of any building

    int _startLevel = 1; // the park in which it unlocks; 1 is the first
    int _stationLevel = 15;
    StationType _stationType = StationType::Tubes;
    Ref<FootButton> _view;
    Ref<::LockableButton> _lockableButton;

    Signal<> Unlocked;

    bool IsUnlocked() const;
    int StartLevelIndex() const { return _startLevel - 1; }
    ::LockableButton& LockableButton() const { return *_lockableButton; }

    const Rect& SpawnPoint() const override;
    std::string Label() const override; // what unlocks it

private:
    void Subscribe() override;
    void Unsubscribe() override { _openedDisposable.Clear(); }
    void WaitToUnlock();
    void Unlock();
    void OnClick();
    void CheckForMarker();

    friend Container;
    struct Needs {
        GlobalBuffMediator& globalBuffMediator;
        const GameStats& gameStats;
        const LevelStats& levelStats;
        const LevelConfig& levelConfig;
        MUI& mUI;
        Texts& texts;
    };
    Given<Needs> _needs;
    Subscriptions _openedDisposable;
};
BOOST_DESCRIBE_STRUCT(GlobalBuffButton, (MarkableButton),
                      (_startLevel, _stationLevel, _stationType, _view, _lockableButton))
