#pragma once
#include "engine/frame/CancelToken.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Task.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Given.h"

class Container;
class PrefsManager;
class Scene;

// How often dashes can be had for an ad, and their cooldown. A day after the first of them all are there again.
class RewardedDashAttemptController {
public:
    static constexpr int MaxAttemptAmount = 5;
    static constexpr std::chrono::hours ResetAllTimer{24};

    void Construct();
    static constexpr auto Inject = &RewardedDashAttemptController::Construct;

    const Reactive<int>& LeftAttempts() const { return _leftAttempts; }
    float TimeBeforeNextReset() const; // seconds
    void OnSeen();

private:
    void SetLeft(int attempts);
    Task<> ResetInTime();

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        const Clock& clock;
        Scene& scene;
    };
    Given<Needs> _needs;
    Reactive<int> _leftAttempts{MaxAttemptAmount};
    Instant _firstOpen{};
};
