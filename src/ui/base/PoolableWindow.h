#pragma once
#include "ui/base/Window.h"

// A window of which several are made, each for something else, and used again. At most one of them is open.
class PoolableWindow : public Window {
public:
    Signal<Window*> PooledOpened;
    Signal<Window*> PooledClosed; // free again
};
