#pragma once
#include <string>

// What a developer can do to the game by name. Only programs for developers have it.
class IScriptActions {
public:
    virtual ~IScriptActions() = default;
    virtual void Do(const std::string& action, const std::string& value) = 0; // throws when it can't
    virtual std::string All() const = 0;                                      // a page a line
};
