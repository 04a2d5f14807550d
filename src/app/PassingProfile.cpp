/*
 * Makes a temporary folder for a profile, deletes it again, and can write a save in which the
 * tutorials count as done.
 */
#include "app/PassingProfile.h"

#include <stdlib.h>

#include <stdexcept>
#include <string>

#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

PassingProfile::PassingProfile() {
    std::string name = std::filesystem::temp_directory_path() / "splashvale-XXXXXX";
    // mkdtemp writes the final name over the six X's in place, so it needs a string that it may
    // change.
    if (!mkdtemp(name.data())) throw std::runtime_error("no folder for a new profile: " + name);
    path = name;
}

PassingProfile::~PassingProfile() {
    // Takes the error, so that the destructor doesn't throw.
    std::error_code whatever;
    std::filesystem::remove_all(path, whatever);
}

void SaveArrival(const std::filesystem::path& profile, int levelNumber) {
    SaveStore store(profile, false);
    PrefsManager prefs(store);
    prefs.SetInt(PrefKeys::LevelNumber, levelNumber);
    prefs.SetInt(PrefKeys::GameStartIsEnded, 1);
    prefs.SetInt(PrefKeys::PushableTutorialShown, 1);
    prefs.SetInt(PrefKeys::UpgradeMenuTutorialArrowShown, 1);
    prefs.SetInt("CandyMachineTutorialShown", 1);
    prefs.SetInt("AssistantOpenTutorial", 1);
    prefs.SetInt("Tutor_Meta_Card_Ended", 1);
}
