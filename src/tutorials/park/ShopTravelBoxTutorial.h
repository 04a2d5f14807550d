/*
 * Declares the tutorial of the first travel box, a chain of steps in which each private method
 * sets up the wait that leads to the next.
 */
#pragma once
#include "engine/frame/Task.h"
#include "tutorials/QueuedTutorial.h"

class GameScreen;
class LootBoxScreen;
class MGame;
class MRemoteConfig;
class MUI;
class ShopButton;
class ShopWindow;
class StarAmountProvider;
class Texts;
class TravelBox;
class TravelBoxButton;

// Leads a player with some stars to the shop, and there to the first travel box.
class ShopTravelBoxTutorial : public QueuedTutorial {
public:
    using QueuedTutorial::QueuedTutorial;
    void Construct();
    static constexpr auto Inject = &ShopTravelBoxTutorial::Construct;

    // Raised as soon as the reward is received, before the tutorial has ended.
    Signal<> TravelBoxTaken;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void WaitForStars();
    // Looks at the travel box again after a short pause, before it queues the event.
    Task<> BeginSoon();
    void StartTutorial() override;
    void OnFadeShown();
    Task<> GuideInShop();
    void OnRewardReceived();

    friend Container;
    struct Needs {
        MUI& mUI;
        const MGame& mGame;
        const StarAmountProvider& starAmountProvider;
        TravelBox& travelBox;
        const MRemoteConfig& mRemoteConfig;
        Texts& texts;
    };
    Given<Needs> _needs;
    // Construct fills these references once, and the later steps use them without looking anything
    // up again.
    Ref<GameScreen> _gameScreen;
    Ref<ShopButton> _shopButton;
    Ref<ShopWindow> _shopScreen;
    Ref<LootBoxScreen> _lootBoxScreen;
    Ref<TravelBoxButton> _travelBoxButton;
};
