#pragma once
#include <memory>

#include "engine/frame/CancelToken.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Task.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Given.h"

class CloudBootstrapPart;
class Container;
class GameStats;
class MetaConfig;
class MetaInventory;
class PrefsManager;
class Scenes;

// The researches that need neither books nor gems, and their cooldown. The very first is free, each later one takes an
// ad. A day after the last one there are new ones.
class ResearchAttemptController {
public:
    static constexpr int MaxAmount = 4, AmountOfLaterDays = 3;
    static constexpr std::chrono::milliseconds NextAttemptTimer{200}; // between two
    static constexpr std::chrono::hours ResetAllTimer{24};

    void Construct(CloudBootstrapPart& cloudBootstrapPart);
    static constexpr auto Inject = &ResearchAttemptController::Construct;

    const Reactive<int>& LeftAttempts() const { return _leftAttempts; }
    const Reactive<bool>& FreeAttemptAvailable() const { return _freeAttemptAvailable; }
    const Reactive<bool>& CanResearch() const { return _canResearch->Value(); } // free or for books, and worth it
    bool IsRewarded() const { return _leftAttempts.Get() < MaxAmount; }         // the next one takes an ad
    float TimeBeforeNextAttempt() const;                                        // seconds

    void OnFreeBoxOpened();

private:
    void CreateValues();
    void SetLeft(int attempts);
    void WaitFor(Instant end);
    Task<> Refill();

    friend Container;
    struct Needs {
        const MetaConfig& metaConfig;
        const MetaInventory& metaInventory;
        const GameStats& gameStats;
        PrefsManager& prefsManager;
        const Clock& clock;
        Scenes& scenes;
    };
    Given<Needs> _needs;
    Reactive<int> _leftAttempts;
    Reactive<bool> _freeAttemptAvailable;
    std::unique_ptr<Derived<bool>> _canResearch;
    Instant _timerEndDate{};
    CancelSource _waiting;
    Subscriptions _lifetime;
};
