#pragma once
#include <boost/lexical_cast/try_lexical_convert.hpp>
#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

// What the programs share: arguments, and one way to fail.

class Arguments {
public:
    Arguments(int argc, char** argv) : _left(argv + 1, argv + argc) {}
    bool Take(const std::string& option);
    std::optional<std::string> TakeValue(const std::string& option);
    template <class Number>
    Number TakeNumber(const std::string& option, Number otherwise) {
        const std::optional<std::string> text = TakeValue(option);
        if (text && !boost::conversion::try_lexical_convert(*text, otherwise))
            throw std::invalid_argument(option + " needs a number, not " + *text);
        return otherwise;
    }
    std::vector<std::string> Rest() const; // throws when an unknown option is among them

private:
    std::vector<std::string> _left;
};

// Log lines go to the standard error, with SPDLOG_LEVEL=debug all of them; so does an exception, which ends the program
// with 1. Who asks for --help or -h gets only the usage.
int RunProgram(int argc, char** argv, const std::string& usage, const std::function<int(Arguments&)>& program);
