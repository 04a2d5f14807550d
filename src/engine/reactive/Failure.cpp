#include "engine/reactive/Failure.h"

#include <spdlog/spdlog.h>

void LogFailure(const std::string& who, const std::exception& failure) {
    const bool isEnding = std::uncaught_exceptions() > 0; // one is on its way up, and this would take its place
    if (dynamic_cast<const FatalError*>(&failure) && !isEnding) throw;
    spdlog::error("{} failed: {}", who, failure.what());
}
