#pragma once
#include "engine/reactive/Signal.h"

class PrefsManager;

// Something that is bought once and lasts. Whoever depends on it asks Activated, and listens to UnitActivated to go on
// from a later purchase. That is raised again at each start, and after a copy from the cloud.
class NonConsumableUnit {
public:
    Signal<> UnitActivated;

    explicit NonConsumableUnit(PrefsManager& prefs) : _prefs(prefs) {}
    virtual ~NonConsumableUnit() = default;

    virtual const char* ProductID() const = 0;
    virtual std::string_view PrefUnitActivated() const = 0; // the key that says so; whatever it holds
    virtual void Activate();
    bool Activated() const;

private:
    PrefsManager& _prefs;
};
