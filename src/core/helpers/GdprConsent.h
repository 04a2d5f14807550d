#pragma once
#include "saves/SaveStore.h"

// Whether the player agreed to ads that know them. It belongs to this device, and no copy in the cloud has it.
struct GdprConsent {
    static constexpr const char* Key = "GDPRConsent";

    static bool Get(const SaveStore& saves) {
        const int* given = saves.Find<int>(Key);
        return given && *given == 1;
    }
    static void Set(SaveStore& saves, bool isGiven) { saves.Set(Key, isGiven ? 1 : 0); }
};
