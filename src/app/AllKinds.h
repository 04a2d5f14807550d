#pragma once
class Kinds;

// Makes every class of component known to the templates. Each folder lists its own.
void AddAllKinds(Kinds& kinds);

void AddVisibleKinds(Kinds& kinds); // only what can be seen, and no rules of the game
