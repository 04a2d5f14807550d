#pragma once
#include <spdlog/spdlog.h>

// The log of the analytics client, which reports its own faults, and only those. Lines begin with who writes them:
// "[EventBatchCache] ..."
class ConsoleLogger {
public:
    explicit constexpr ConsoleLogger(const char* category) : _category(category) {}

    template <class... Values>
    void LogError(fmt::format_string<Values...> text, Values&&... values) const {
        spdlog::error("[{}] {}", _category, fmt::format(text, std::forward<Values>(values)...));
    }

private:
    const char* _category;
};
