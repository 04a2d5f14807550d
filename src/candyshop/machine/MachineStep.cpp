/*
 * Saves the step that the machine's flow has reached and restores it within the known range.
 */
#include "candyshop/machine/MachineStep.h"

#include <algorithm>

#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"

namespace PrefKeys {
static const PrefKey<int> CandyMachineStepIndex{"CandyMachineStepIndex"};
}

MachineStep LoadMachineStep(const PrefsManager& prefs) {
    const int saved = prefs.GetInt(PrefKeys::CandyMachineStepIndex);
    // A saved 99 becomes SuperRewards and a negative number becomes 0, so the cast doesn't leave
    // that range.
    return static_cast<MachineStep>(std::clamp(saved, 0, static_cast<int>(MachineStep::SuperRewards)));
}

void SaveMachineStep(PrefsManager& prefs, MachineStep step) {
    // Entrance is kept as the absence of the key.
    if (step == MachineStep::Entrance)
        prefs.DeleteKey(PrefKeys::CandyMachineStepIndex);
    else
        prefs.SetInt(PrefKeys::CandyMachineStepIndex, static_cast<int>(step));
}
