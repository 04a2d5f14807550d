#pragma once
struct LevelStats;

// Takes what something costs from the park's money, rounded as the player reads it. False when there is too little:
// then nothing is taken.
bool Pay(LevelStats& stats, double cost);
