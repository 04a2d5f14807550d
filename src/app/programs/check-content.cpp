/*
 * Writes each mistake that MistakesInContent finds as a line of its own to the error output, and
 * turns whether there were any into the exit code, 0 or 1.
 */
#include <iostream>

#include "app/AllContent.h"
#include "app/Programs.h"

static constexpr const char* Usage =
    "check-content: lists all that is wrong in assets/, and ends with 1 when there is anything.\n";

int main(int argc, char** argv) {
    return RunProgram(argc, argv, Usage, [](const Arguments& arguments) {
        if (!arguments.Rest().empty()) throw std::invalid_argument("check-content needs no arguments");
        const std::vector<std::string> mistakes = MistakesInContent();
        for (const std::string& mistake : mistakes) std::cerr << mistake << '\n';
        return mistakes.empty() ? 0 : 1;
    });
}
