#pragma once
#include "tutorials/WindowTutorial.h"

class GameScreen;
class GameStats;
class GlobalBuffButton;
class GlobalBuffList;
class GlobalBuffMediator;
class GlobalBuffPopup;
class MUI;
class PrefsManager;
struct GlobalBuffStats;

// What gems are for: the first perk, bought step by step as soon as it can be paid.
class GlobalBuffTutorial : public WindowTutorial {
public:
    GlobalBuffTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue, MUI& ui,
                       const GlobalBuffMediator& perks, const GlobalBuffStats& buffStats, PrefsManager& prefs,
                       const GameStats& gameStats);

    Signal<> OpenButtonClicked, GlobalBuffBought;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void WaitForGems();
    void StartTutorial() override;
    bool CanTeachNow() const override;
    void TeachThere() override;
    void End() const; // it never comes back
    void OnBuffButtonFaderShown();
    void OnBuffPopupOpened();
    Task<> ShowTheFirst();
    Task<> ShowToVisitor();
    void PointAtTheFirst();
    void OnBuffBought();

    GameScreen& _gameScreen;
    GlobalBuffButton& _button;
    GlobalBuffPopup& _globalBuffPopup;
    const GlobalBuffList& _first;
    const GlobalBuffStats& _buffStats;
    PrefsManager& _prefs;
    const GameStats& _gameStats;
};
