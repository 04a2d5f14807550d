#include "ui/elements/CountingBalance.h"

void CountingBalance::Follow(const Reactive<int>& balance) {
    _balance = &balance;
    _following.Add(balance.Subscribe([this](int value) { UpdateBalance(value); }));
}

void CountingBalance::StopFollowing() {
    _following.Clear();
    _balance = nullptr;
    _flights = 0; // nobody would tell it when they have landed
}

void CountingBalance::UpdateBalance(int value) {
    if (!LockLabelUpdate()) UpdateAmount(value);
}

void CountingBalance::UpdateBalance(int oldValue, const Signal<double>& onAdd, const Signal<>& finished) {
    if (_flights++ == 0) {
        _landed = oldValue;
        if (_balance->Get() != oldValue) UpdateAmount(oldValue); // the player has the reward already
    }
    _following.Add(onAdd.Subscribe([this](double share) { UpdateAmount(_landed += static_cast<int>(share)); }));
    _following.Add(finished.Subscribe([this] {
        if (--_flights == 0) UpdateBalance(_balance->Get());
    }));
}
