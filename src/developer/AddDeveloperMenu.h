#pragma once
class Process;

// The menu over every park, which the key # opens, numbers about the park behind the key %, and the menu's actions for
// scripts. Programs for developers call this when the game begins; the one that players get doesn't contain it.
void AddDeveloperMenu(Process& process);
