#pragma once

class Container;

// Plays the claw machine of the candy event, where there is one, through its windows: each call presses what leads on.
// It watches no ads and buys nothing.
void PlayClawMachine(Container& park);
