#pragma once
#include "engine/frame/CancelToken.h"
#include "tutorials/QueuedTutorial.h"

class GameScreen;
class LevelRecordUnlocker;
class LevelUpgradeRecord;
class LevelUpgradeScreen;
class MGame;
class MIncome;
class MUI;
class MetaButton;
class MetaCardsPanel;
class MetaInventory;
class MetaTutorialStepsLogger;
class PrefsManager;
class RunningLevel;
class STutorial;
class Texts;

// Ideas work in the park, too: the first one gets its place, and opens an upgrade by its power.
class UsingMetaCardTutorial : public QueuedTutorial {
public:
    static constexpr const char* EndedKey = "Tutor_Using_Meta_Card_Ended";

    UsingMetaCardTutorial(STutorial& mainTutorial, QueuedEventsController& queue, MUI& ui, MGame& game,
                          PrefsManager& prefs, Texts& texts, const RunningLevel& running,
                          const MetaInventory& inventory, const MIncome& income, MetaTutorialStepsLogger& steps);

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void StartTutorial() override;
    void Leave() override;
    void TryBegin();
    Task<> Teach();
    Task<> TeachThere();
    Task<> PutIntoPlace();
    Task<> BuyWhatOpened(LevelUpgradeRecord& opened);
    LevelUpgradeRecord* ScrollToLocked() const; // none: none needs power
    void Lock(bool isLocked) const;
    void TellProfit() const;

    STutorial& _sTutorial;
    MUI& _ui;
    GameScreen& _gameScreen;
    MetaButton& _metaButton;
    LevelUpgradeScreen& _upgrades;
    LevelRecordUnlocker& _unlocker;
    MetaCardsPanel& _panel;
    MGame& _game;
    PrefsManager& _prefs;
    Texts& _texts;
    const MetaInventory& _inventory;
    const MIncome& _income;
    MetaTutorialStepsLogger& _steps;
    const bool _useMeta;
    CancelSource _lesson;
};
