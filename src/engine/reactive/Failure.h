#pragma once
#include <exception>
#include <stdexcept>
#include <string>

// What the game can't go on with, such as a mistake in content: it ends, and says this.
struct FatalError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// For whoever calls many and has just caught what one of them threw: logs it, so that the others go on. A FatalError is
// thrown on instead, up to the program.
void LogFailure(const std::string& who, const std::exception& failure);
