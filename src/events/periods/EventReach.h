#pragma once

// How far the player is in a live event, in steps of its own.
struct EventReach {
    int done = 0;
    bool callsPlayer = false; // something waits there that is worth a greeting
};
