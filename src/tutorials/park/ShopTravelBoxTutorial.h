#pragma once
#include "engine/frame/Task.h"
#include "tutorials/WindowTutorial.h"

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
class ShopTravelBoxTutorial : public WindowTutorial {
public:
    ShopTravelBoxTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue, MUI& ui, const MGame& game,
                          const StarAmountProvider& stars, TravelBox& travelBox, const MRemoteConfig& remote,
                          Texts& texts);

    Signal<> TravelBoxTaken;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void WaitForStars();
    Task<> BeginSoon();
    void StartTutorial() override;
    bool CanTeachNow() const override;
    void TeachThere() override;
    void WaitForReward();
    void OnFadeShown();
    Task<> GuideInShop();
    void OnRewardReceived();

    MUI& _mui;
    GameScreen& _gameScreen;
    ShopButton& _shopButton;
    ShopWindow& _shopScreen;
    LootBoxScreen& _lootBoxScreen;
    TravelBoxButton& _travelBoxButton;
    const MGame& _mGame;
    const StarAmountProvider& _stars;
    TravelBox& _travelBox;
    const MRemoteConfig& _remote;
    Texts& _texts;
};
