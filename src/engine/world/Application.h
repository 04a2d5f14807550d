#pragma once
#include <functional>
#include <string>

#include "engine/reactive/Signal.h"

// The life cycle of the game on its device. Raised between two steps; while it is paused, none follow.
class Application {
public:
    std::string Version; // "2.28", read as a decimal number

    Signal<bool> Paused;       // true: out of sight, and perhaps never back; false: back again
    Signal<bool> FocusChanged; // true: it has the focus
    Signal<std::string> Typed; // text from a keyboard or pasted; "\b" takes a letter back, "\n" confirms
    Signal<> Quitting;         // the last that anybody hears

    // Has the device show an address; false when it can't. Without a device it counts as shown.
    bool OpenLink(const std::string& address) const { return !showLink || showLink(address); }
    std::function<bool(const std::string& address)> showLink;
};
