#pragma once
#include <optional>

#include "assistant/visits/AssistantState.h"
#include "engine/frame/Clock.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Given.h"

class AssistantConfig;
class Container;
class PrefsManager;

// The round of the assistant's visits, with the cooldown between two. It goes by the wall clock and by a saved moment,
// so that he is at work, or away, for as long as he would have been had the player stayed.
class AssistantTimer {
public:
    Reactive<AssistantState> State{AssistantState::NotAvailable};
    Reactive<bool> IsRunning; // he comes to this park

    void Restore();                      // as a park begins
    void Step(bool isExtensionLookedAt); // he doesn't go while the player thinks about it
    float UsedTimeLeft() const;          // seconds of what can be waited for now; else 0
    bool IsLanding() const;              // he comes at any moment

    // Each changes only the states that it is for.
    void StartActiveTimer();
    void StartWaitingTimer(); // he is back at his place
    void ForceToNotAvailable();
    void EndAssistantEarly();
    void StartAssistantEarly();

private:
    enum class Period { None = 0, Work = 1, Reload = 2 };
    void RestoreReload(float left);
    void BeginAgo(float seconds);
    double Elapsed() const;
    void TickTimer();
    void Enter(AssistantState state);
    void EndWork();
    void SaveEndOfWork(Instant end) const;
    void SetNotAvailable();
    void MoveBegin(Instant::duration by);
    void Save(Period period, Instant begin) const;

    friend Container;
    struct Needs {
        const AssistantConfig& assistantConfig;
        const Clock& clock;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    Instant _lastStateTime{}; // when the state of now began
    Instant _lastStep{};
    std::optional<Instant> _adBegan; // that covers the screen
};
