/*
 * Declares a queued tutorial whose end is kept by the boost offer itself, not by a pref key of its
 * own.
 */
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
    using QueuedTutorial::QueuedTutorial;
    void Construct();
    static constexpr auto Inject = &IncomeBoosterTutorial::Construct;

    // Raised after the tutorial has ended, but before the offer is told so.
    Signal<> FreeBoosterGained;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    Task<> BeginSoon();
    // The common entry for both ways in Subscribe; it only queues the event, and StartTutorial
    // comes from the queue.
    void Begin();
    void StartTutorial() override;
    void OnShown();
    void OnTaken();

    friend Container;
    struct Needs {
        const MRemoteConfig& mRemoteConfig;
        const MUI& mUI;
        IncomeBoostOffer& incomeBoostOffer;
        const GameStats& gameStats;
    };
    Given<Needs> _needs;
    Ref<IncomeOfferButton> _button;
};
