#pragma once
#include "engine/reactive/Reactive.h"

// A counter that follows one of the player's balances. While rewards fly to it, it counts up with what lands.
class CountingBalance {
public:
    bool Follows(const Reactive<int>& balance) const { return _balance == &balance; } // not while it is hidden
    void UpdateBalance(int value);
    // From the balance before the reward, with each share of it that lands; the true one once all flights have ended.
    void UpdateBalance(int oldValue, const Signal<double>& onAdd, const Signal<>& finished);

protected:
    ~CountingBalance() = default;
    void Follow(const Reactive<int>& balance); // until it stops
    void StopFollowing();
    virtual void UpdateAmount(int amount) = 0;

private:
    bool LockLabelUpdate() const { return _flights > 0; } // it counts up

    const Reactive<int>* _balance = nullptr;
    int _flights = 0, _landed = 0; // under way, and the one sum that all of them make it show
    Subscriptions _following;
};
