#pragma once
#include <string>

class AdvancedDebugSystem;
class Process;

// Keys on Wharf Street: C brings an idea, I doubles the sand dollars, B brings a book; held down, again and again.
class MetaHotKeys {
public:
    MetaHotKeys(const Process& process, AdvancedDebugSystem& actions) : _process(process), _actions(actions) {}
    void Type(const std::string& typed) const;

private:
    const Process& _process;
    AdvancedDebugSystem& _actions;
};
