#pragma once
#include <functional>
#include <vector>

#include "engine/reactive/Reactive.h"

// Holds back what ends a period, such as a switch to the next one, while the player looks at a window that shows it.
class EventEndChecker {
public:
    using Action = std::function<void()>;

    EventEndChecker(const Reactive<bool>& smthOpened, Subscriptions& lifetime);

    bool CanEndNow() const { return !_smthOpened.Get(); }
    bool IsEmpty() const { return _actions.empty(); }

    // Now, or once the window is closed. Forced, it takes the place of all that wait.
    void CheckAndInvoke(Action onEnded, bool force);
    void AddToQueueForEnding(Action onEnded, bool force);
    void InvokeAll();
    void Clear() { _actions.clear(); }

    // Locked, it drops whatever it is given, and whatever waits as soon as that could run.
    void Lock() { _isLocked = true; }
    void Unlock() { _isLocked = false; }

private:
    std::vector<Action> _actions;
    bool _isLocked = false;
    const Reactive<bool>& _smthOpened;
};
