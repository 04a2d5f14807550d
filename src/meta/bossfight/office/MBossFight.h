#pragma once
#include <map>
#include <string>
#include <vector>

#include "meta/cards/MetaInventory.h"
#include "meta/street/StreetPlace.h"

class Animator;
class BaseUI;
class BossFight;
class BossFightConfig;
class BossFightScreen;
class BossWorldCards;
class IdleCurrencyBalance;
class IdleRunningProgress;
class MAudio;
class MInterstitials;
class Model;
class MouseClickableRaycaster;
class MVibration;
class PrefsManager;
class Reward;
class Tweens;
class UIClickableZone;
class VirtualCamera;
struct BigFish;
struct BigFishLines;

// The office of the Big Fish at the end of the street. The player lays ideas on his desk, and he laughs or yawns.
class MBossFight : public StreetPlace {
public:
    using Super = StreetPlace;
    Ref<Model> _boss;
    Ref<Model> _belongings; // of his, round the desk
    Ref<Model> _walls;
    Ref<Object> _goldenTub;      // of one whom the player meets again
    Ref<Animator> _bossAnimator; // with Idle, Look, Weigh, Win and Defeat
    Ref<BossWorldCards> _worldCards;
    Ref<MouseClickableRaycaster> _raycaster;
    std::map<std::string, std::vector<Ref<Object>>> _moneyBags; // drop once he is convinced, by what he gives
    Ref<VirtualCamera> _introCamera, _virtualCamera, _resultVirtualCamera; // the one that counts is raised
    float _introDur = 1.4f;                                                // seconds that he looks at the player first,
    float _activateUIDelay = 1;                                            // and from there until taps count
    float _cameraAnimationDur = 0.5f;                                      // seconds of silence before his answer,
    float _moneyDelay = 0.5f;                                              // from there until the first bag drops,
    float _moneyInterval = 0.03f;                                          // and from one to the next
    float _lastBossAnimationDur = 2;                                       // seconds of his answer

    Signal<> AnimatedAtStart; // the player can choose
    Signal<> UICardSelected;  // an idea lies on the desk

    // A lesson leads the player.
    bool isFightLocked = false, isTransitLocked = false, areCardsLocked = false;
    bool exitsToMenuAfterFight = false; // to the city, not on to the next run

    void OnAwake() override;
    void Dispose() override;

    BossFightScreen& Screen() const { return *_screen; }

private:
    using Card = MetaInventory::Card;
    const BigFish& WhoWaits() const; // at the end of this run
    const BigFishLines& Lines() const;
    void FollowScreen();
    void Meet();
    void Raise(VirtualCamera& camera) const;
    void OnCardClicked(const Card& card);
    void Fight();
    void ShowMoney(const Reward& reward) const;
    void ShowWin(double oldIncome, double newIncome);
    void ShowChapter(double oldIncome, double newIncome);
    const char* Advice() const; // a term, for who didn't convince him
    void ShowLoss();
    void MakeTransit(const Signal<>& command);
    const Signal<>& AfterFight() const { return exitsToMenuAfterFight ? Exited : Transited; }

    friend Container;
    struct Needs {
        BossFight& bossFight;
        const BossFightConfig& bossFightConfig;
        const IdleRunningProgress& idleRunningProgress;
        const IdleCurrencyBalance& idleCurrencyBalance;
        const MetaInventory& metaInventory;
        PrefsManager& prefsManager;
        BaseUI& baseUI;
        Tweens& tweens;
        MAudio& mAudio;
        MVibration& mVibration;
        MInterstitials& mInterstitials;
        const UIClickableZone& uIClickableZone;
    };
    Given<Needs> _needs;
    BossFightScreen* _screen = nullptr; // none: nobody is there
    bool _areCallbacksActive = false;
    Subscriptions _stay;
};
BOOST_DESCRIBE_STRUCT(MBossFight, (StreetPlace),
                      (_boss, _belongings, _walls, _goldenTub, _bossAnimator, _worldCards, _raycaster, _moneyBags,
                       _introCamera, _virtualCamera, _resultVirtualCamera, _introDur, _activateUIDelay,
                       _cameraAnimationDur, _moneyDelay, _moneyInterval, _lastBossAnimationDur))
