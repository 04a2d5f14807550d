#include "app/PlayInWindow.h"

int main(int argc, char** argv) { return PlayInWindow(argc, argv); }
