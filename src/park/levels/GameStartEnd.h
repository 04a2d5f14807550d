#pragma once

class GameStats;
class PrefsManager;
struct LevelStats;

// The introduction is over for good. Who has a slide or has come to another park knows how to play, whatever else is
// saved.
bool IsGameStartEnded(const PrefsManager& prefs, const GameStats& gameStats, const LevelStats& levelStats);
