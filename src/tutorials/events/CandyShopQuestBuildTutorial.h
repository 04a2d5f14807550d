#pragma once
#include <optional>

#include "engine/motion/Tween.h"
#include "park/buildings/marks/LockedBuildings.h"
#include "tutorials/QueuedTutorial.h"

class CandyMachineGameCycle;
class CandyShopEventPopup;
class CandyShopEvents;
class CandyShopUIMediator;
class MGame;
class MUI;
class PrefsManager;
class Texts;
class Tweens;
struct LevelStats;

// After the first visit of the claw machine: shows what brings more tokens, and then where the first sweet is made.
class CandyShopQuestBuildTutorial : public QueuedTutorial {
public:
    using QueuedTutorial::QueuedTutorial;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void StartTutorial() override;
    void ShowQuestWindowArrow();
    void OnQuestWindowOpened();
    void OnQuestFaderClicked();
    void OnQuestWindowClosed();
    void PointAtFirstStation();
    CandyShopEventPopup& Popup() const;

    friend Container;
    struct Needs {
        const MUI& mUI;
        const CandyShopUIMediator& candyShopUIMediator;
        CandyMachineGameCycle& candyMachineGameCycle;
        CandyShopEvents& candyShopEvents;
        PrefsManager& prefsManager;
        Texts& texts;
        const MGame& mGame;
        const LevelStats& levelStats;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Tween _scrolling;
    std::optional<LockedBuildings> _locked; // until the player has seen the quests
};
