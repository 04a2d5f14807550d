#pragma once

class MUI;

// Plays the claw machine of the candy event through its windows, for who plays by script: each call presses what leads
// on. It watches no ads and buys nothing.
void PlayClawMachine(const MUI& ui);
