#include "app/game/PlayInWindow.h"
#include "developer/AddDeveloperMenu.h"

// The game with the developer menu.
int main(int argc, char** argv) { return PlayInWindow(argc, argv, AddDeveloperMenu); }
