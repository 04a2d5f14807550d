#pragma once

// How far the player is in a live event, in steps of its own.
struct EventReach {
    int done = 0, all = 0;
    bool hasPrize = false; // to be taken, or won there
    bool IsAll() const { return all > 0 && done >= all; }
};
