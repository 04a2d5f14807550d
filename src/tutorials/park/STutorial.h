#pragma once
#include "tutorials/TutorialSystem.h"

class GameScreen;
class GameStats;
class GlobalBuffMediator;
class IncomeBoostOffer;
class MCamera;
class MLevelUpgrades;
class MRemoteConfig;
class MUI;
class PrefsManager;
class QueuedEventsController;
class UIClickableZone;
struct GlobalBuffStats;
struct LevelStats;

// The tutorials of a park.
class STutorial : public TutorialSystem {
public:
    using Super = TutorialSystem;
    void Construct(const MCamera& camera, QueuedEventsController& queue, const MLevelUpgrades& levelUpgrades,
                   const GlobalBuffMediator& perks, const GlobalBuffStats& buffStats, IncomeBoostOffer& incomeBoostOffer, const MRemoteConfig& remotes,
                   PrefsManager& prefs, const GameStats& gameStats, const LevelStats& levelStats);
    static constexpr auto Inject = &STutorial::Construct;

    bool CanOpenFader() const override;
    void LockInteractive() override; // nothing in the park can be tapped
    void UnlockInteractive() override;

private:
    friend Container;
    struct Needs {
        MUI& mUI;
        UIClickableZone& uIClickableZone;
    };
    Given<Needs> _needs;
    GameScreen* _gameScreen = nullptr;
};
