/*
 * Plays the game in a window, without adding the developer menu.
 */
#include "app/game/PlayInWindow.h"

int main(int argc, char** argv) { return PlayInWindow(argc, argv); }
