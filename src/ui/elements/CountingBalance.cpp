#include "ui/elements/CountingBalance.h"

void CountingBalance::Follow(const Reactive<int>& balance) {
    _balance = &balance;
    _following.Add(balance.Subscribe([this](int value) { UpdateBalance(value); }));
}

void CountingBalance::StopFollowing() {
    _following.Clear();
    _balance = nullptr;
    LockLabelUpdate = false; // nobody would tell it when the reward has landed
}

void CountingBalance::UpdateBalance(int value) {
    if (!LockLabelUpdate) UpdateAmount(value);
}

void CountingBalance::UpdateBalance(int oldValue, const Signal<double>& onAdd, const Signal<>& finished) {
    _following.Add(onAdd.Subscribe([this, shown = oldValue](double share) mutable {
        shown += static_cast<int>(share);
        UpdateAmount(shown);
    }));
    _following.Add(finished.Subscribe([this] { UpdateBalance(_balance->Get()); }));
}
