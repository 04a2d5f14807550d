#pragma once
#include <string>

class Process;

// Screenshots by the keyboard: the space bar stops the game and lets it go on, and while it stands still the return key
// keeps a picture. Whoever types into a text field does neither.
class Screenshoter {
public:
    explicit Screenshoter(Process& process) : _process(process) {}
    void Type(const std::string& typed);
    static bool IsSomebodyWriting(const Process& process);

private:
    Process& _process;
    int _counter = 0;
    bool _paused = false;
};
