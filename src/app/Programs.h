#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

// What the programs share: arguments, and one way to fail.

class Arguments {
public:
    Arguments(int argc, char** argv) : _left(argv + 1, argv + argc) {}
    bool Take(const std::string& option);
    std::optional<std::string> TakeValue(const std::string& option);
    std::vector<std::string> Rest() const; // throws when an unknown option is among them

private:
    std::vector<std::string> _left;
};

// Log lines go to the standard error, with SPDLOG_LEVEL=debug all of them; so does an exception, which ends the program
// with 1.
int RunProgram(const std::function<int()>& program);
