#pragma once

class PrefsManager;

// The states of the claw machine: what a visit leads through, one after the other. Players' files keep the numbers.
enum class MachineStep {
    Entrance = 0,   // no visit is under way
    Game = 1,       // until the tokens are spent; then one more is offered
    Rewards = 2,    // the one more, and all that was grabbed
    Wheel = 3,      // keys open fields, and a spin decides on the super game
    SuperEntry = 4, // what that promises, and where its tokens come from
    SuperGame = 5,  // as the first two, with better things
    SuperRewards = 6,
};

// The one that the saves tell.
MachineStep LoadMachineStep(const PrefsManager& prefs);
void SaveMachineStep(PrefsManager& prefs, MachineStep step);
