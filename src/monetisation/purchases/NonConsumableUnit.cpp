#include "monetisation/purchases/NonConsumableUnit.h"

#include "saves/PrefsManager.h"

void NonConsumableUnit::Activate() {
    _prefs.PopulatePrefValues(PrefUnitActivated(), "int", "1"); // also while a copy from the cloud begins
    UnitActivated.Raise();
}

bool NonConsumableUnit::Activated() const { return _prefs.HasKey(PrefUnitActivated()); }
