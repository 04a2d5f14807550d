#pragma once
#include <vector>

#include "rewards/boxes/LootBoxType.h"

class MRemoteConfig;
class PrefsManager;

// Rerolls a loot box: every so many boxes an ad gives the player another box in place of the one just opened, a few
// times in a row.
class LootBoxReplaceOffer {
public:
    static constexpr bool IsPerScene = true;

    static constexpr int ReplacesInARow = 3;

    LootBoxReplaceOffer(const MRemoteConfig& remotes, PrefsManager& prefs);

    bool CanReplace(LootBoxType type); // asked once for each box, after its last thing
    int ReplacesLeft() const { return _replacesLeft; }
    void Leave() { _replacesLeft = 0; } // the player keeps what was in it

private:
    PrefsManager& _prefs;
    bool _useReplace;
    int _replaceFrequency;
    std::vector<LootBoxType> _replaceTypes;
    int _replacesLeft = 0; // 0: none is offered
};
