/*
 * Declares a queued lesson in three stages: waiting for a card, the way to the upgrade screen, and
 * the steps on it. TryBegin leads to StartTutorial, and Teach passes on to TeachThere, which
 * awaits the smaller tasks in turn. Construct has to run first, since it fills the window
 * references the others use.
 */
#pragma once
#include "engine/motion/Tween.h"
#include "saves/PrefKey.h"
#include "tutorials/QueuedTutorial.h"

class GameScreen;
class LevelRecordUnlocker;
class LevelUpgradeRecord;
class LevelUpgradeScreen;
class MGame;
class MUI;
class MetaButton;
class MetaCardsPanel;
class MetaInventory;
class MetaTutorialStepsLogger;
class PrefsManager;
class RunningLevel;
class Texts;
class Tweens;

// Ideas work in the park, too: the first one gets its place, and opens an upgrade by its power.
class UsingMetaCardTutorial : public QueuedTutorial {
public:
    // Public because UnfinishedRunTutorial reads it too. It is set when the lesson starts, not
    // when it is finished.
    static inline const PrefKey<int> EndedKey{"Tutor_Using_Meta_Card_Ended"};

    using QueuedTutorial::QueuedTutorial;
    void Construct();
    static constexpr auto Inject = &UsingMetaCardTutorial::Construct;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void StartTutorial() override;
    // Does nothing while the player has no cards, so it may be called repeatedly.
    void TryBegin();
    Task<> Teach();
    Task<> TeachThere();
    Task<> PutIntoPlace();
    Task<> BuyWhatOpened(LevelUpgradeRecord& opened);
    LevelUpgradeRecord* ScrollToLocked() const; // none: none needs power
    Tween ScrollBack() const;
    void Lock(bool isLocked) const;

    friend Container;
    struct Needs {
        MUI& mUI;
        MGame& mGame;
        PrefsManager& prefsManager;
        Texts& texts;
        const RunningLevel& runningLevel;
        const MetaInventory& metaInventory;
        MetaTutorialStepsLogger& metaTutorialStepsLogger;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Ref<GameScreen> _gameScreen;
    Ref<MetaButton> _metaButton;
    Ref<LevelUpgradeScreen> _upgrades;
    Ref<LevelRecordUnlocker> _unlocker;
    Ref<MetaCardsPanel> _panel;
};
