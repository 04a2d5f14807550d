#pragma once
#include <string>

#include "engine/scene/Container.h"
#include "rewards/boxes/LootBoxType.h"

class LootBoxConfig;
class PrefsManager;
struct DefiniteLootBoxData;

// Counts the boxes of a kind whose things somebody chose.
class DefiniteLootBoxHelper {
public:
    static std::string Key(LootBoxType type, DefiniteLootBoxCategory category);

    // For the box that opens now, and asked once for each. None: chance decides.
    const DefiniteLootBoxData* GetDefiniteBox(LootBoxType type, LootBoxSource source, bool isIap) const;

private:
    friend Container;
    struct Needs {
        const LootBoxConfig& lootBoxConfig;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
};
