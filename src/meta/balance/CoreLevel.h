#pragma once

class PrefsManager;

// Parks that the player has left since Wharf Street began for him. Its prices, rewards and strengths go by it.
int GetCoreLevel(const PrefsManager& prefs);

int GetParkOfCoreLevel(const PrefsManager& prefs, int coreLevel); // as players count parks: from 1

void BeginCoreLevelsHere(PrefsManager& prefs); // this park counts as the first
