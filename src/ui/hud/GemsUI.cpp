#include "ui/hud/GemsUI.h"

#include "saves/GameStats.h"

void GemsUI::Enable() {
    _lifetimeDisposable.Add(_stats->HardBalance().Subscribe([this](int balance) { UpdateBalance(balance); }));
}

void GemsUI::UpdateBalance(int value) const {
    if (!LockLabelUpdate) UpdateLabel(std::to_string(value));
}

void GemsUI::UpdateBalance(int oldValue, const Signal<double>& onAdd, const Signal<>& finished) const {
    onAdd.Subscribe([this, shown = oldValue](double share) mutable {
        shown += static_cast<int>(share);
        UpdateLabel(std::to_string(shown));
    });
    finished.Subscribe([this] { UpdateBalance(_stats->HardBalance().Get()); });
}
