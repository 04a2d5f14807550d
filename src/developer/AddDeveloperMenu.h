#pragma once
class Process;

// The menu over every park, which the key # opens, and its actions for scripts. Programs for developers call this when
// the game begins; the one that players get doesn't contain it.
void AddDeveloperMenu(Process& process);
