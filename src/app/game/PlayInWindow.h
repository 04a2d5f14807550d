#pragma once
#include <functional>

class Process;

// The whole of a program in which somebody plays.
int PlayInWindow(int argc, char** argv, std::function<void(Process&)> addTools = {});
