/*
 * Does what a command-line program needs around its own work: it sets up memory and logging, reads
 * the arguments and turns exceptions into an exit code. Arguments shrinks as options are taken, so
 * Rest belongs after the last Take or TakeValue.
 */
#include "app/Programs.h"

#include <spdlog/cfg/env.h>
#include <spdlog/sinks/stdout_color_sinks.h>
#include <spdlog/spdlog.h>

#include <algorithm>
#include <iostream>
#include <limits>
#include <stdexcept>

#ifdef __GLIBC__
#include <malloc.h>
#endif

// Removes repetitions of the option too.
bool Arguments::Take(const std::string& option) { return std::erase(_left, option) > 0; }

std::optional<std::string> Arguments::TakeValue(const std::string& option) {
    const auto place = std::find(_left.begin(), _left.end(), option);
    if (place == _left.end()) return {};
    if (place + 1 == _left.end()) throw std::invalid_argument(option + " needs a value");
    // A copy, since the erase below invalidates the place.
    const std::string value = place[1];
    _left.erase(place, place + 2);
    return value;
}

std::vector<std::string> Arguments::Rest() const {
    for (const std::string& argument : _left)
        if (argument.starts_with("--")) throw std::invalid_argument("unknown option " + argument);
    return _left;
}

// Without a graphics card each picture takes megabytes and frees them again. To get them back from the system every
// time would take as long as the drawing.
static void KeepFreedMemory() {
#ifdef __GLIBC__
    // 32 << 20 is 32 MiB. Smaller blocks come from the heap, which with the highest trim threshold
    // practically keeps what is freed.
    mallopt(M_MMAP_THRESHOLD, 32 << 20); // bytes: the most that it accepts
    mallopt(M_TRIM_THRESHOLD, std::numeric_limits<int>::max());
#endif
}

int RunProgram(int argc, char** argv, const std::string& usage, const std::function<int(Arguments&)>& program) {
    KeepFreedMemory();
    spdlog::set_default_logger(
        std::make_shared<spdlog::logger>("", std::make_shared<spdlog::sinks::stderr_color_sink_mt>()));
    // Pattern and levels are set after the new logger, as they go to the loggers that are
    // registered by then.
    spdlog::set_pattern("%H:%M:%S %^%l%$ %v");
    spdlog::cfg::load_env_levels();
    try {
        Arguments arguments(argc, argv);
        if (arguments.Take("--help") || arguments.Take("-h")) {
            std::cout << usage;
            return 0;
        }
        return program(arguments);
    } catch (const std::exception& failure) {
        std::cerr << failure.what() << '\n';
        return 1;
    }
}
