#pragma once
#include "ui/base/Window.h"

// Tells something about a live event, and has to be closed. Each event has windows of its own that build on this.
class AnnouncePopup : public Window {
public:
    using Super = Window;
};
