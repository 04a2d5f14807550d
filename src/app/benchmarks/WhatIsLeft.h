#pragma once
#include <string>

class Game;

// Why the running park doesn't let its player go, a line for each reason: buildings, quests, upgrades that ask for more
// power than there is; then what the player owns to change that.
std::string TellWhatIsLeft(Game& game);
