#include "engine/reactive/Signal.h"

#include <spdlog/spdlog.h>

void LogHandlerFailure(const std::exception& failure) { spdlog::error("a handler failed: {}", failure.what()); }
