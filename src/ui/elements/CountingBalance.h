#pragma once
#include "engine/reactive/Reactive.h"

// A counter that follows one of the player's balances. While a reward flies to it, it counts up with what lands.
class CountingBalance {
public:
    bool LockLabelUpdate = false; // while it counts up

    bool IsFollowing() const { return _balance != nullptr; } // not while it is hidden
    void UpdateBalance(int value);
    // From the balance before the reward, with each share of it that lands; the true one at the end.
    void UpdateBalance(int oldValue, const Signal<double>& onAdd, const Signal<>& finished);

protected:
    ~CountingBalance() = default;
    void Follow(const Reactive<int>& balance); // until it stops
    void StopFollowing();
    virtual void UpdateAmount(int amount) = 0;

private:
    const Reactive<int>* _balance = nullptr;
    Subscriptions _following;
};
