#pragma once

class MGame;
struct LevelStats;

// Something was built in the zone that opened last: the player has seen what it brings.
bool IsNewestZoneTried(const MGame& game, const LevelStats& levelStats);
