#pragma once
#include "tutorials/QueuedTutorial.h"

class GameStats;
class IncomeBoostOffer;
class IncomeOfferButton;
class MRemoteConfig;
class MUI;

// The first income boost is a present.
class IncomeBoosterTutorial : public QueuedTutorial {
public:
    IncomeBoosterTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue, const MRemoteConfig& remotes,
                          const MUI& ui, IncomeBoostOffer& incomeBoostOffer, const GameStats& gameStats);

    Signal<> FreeBoosterGained;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void StartTutorial() override;
    void OnShown();
    void OnTaken();
    void Leave() override;

    const MRemoteConfig& _mRemoteConfig;
    IncomeOfferButton& _button;
    IncomeBoostOffer& _incomeBoostOffer;
    const GameStats& _gameStats;
    Subscriptions _taken;
    bool _wasLeft = false;
};
