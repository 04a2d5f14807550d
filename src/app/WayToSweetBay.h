#pragma once
#include <filesystem>

#include "candyshop/difficulty/DifficultySavedData.h"

class Game;

// For programs that play in the candy event's park.
inline constexpr const char* FirstDayOfSweetBay = "2026-03-02 00:10:00 +00:00"; // of a week

void SkipMachineLessons(const std::filesystem::path& profile);

// From the player's own park, as soon as the event takes place. Who ended the game there is on the way already.
void GoToSweetBay(Game& game, Difficulty difficulty);
