#include "monetisation/purchases/NonConsumableUnit.h"

#include "saves/PrefsManager.h"

void NonConsumableUnit::Activate() {
    _prefs.SetInt(PrefUnitActivated(), 1);
    UnitActivated.Raise();
}

bool NonConsumableUnit::Activated() const { return _prefs.HasKey(PrefUnitActivated()); }
