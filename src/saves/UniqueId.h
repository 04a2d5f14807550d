#pragma once
#include <string>

// 32 hexadecimal digits that nobody else has. Not from the game's dice: two players who begin alike are still two.
std::string NewUniqueId();
