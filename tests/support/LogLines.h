/*
 * Puts a logger that writes into a string in place of spdlog's default one, and sets the former
 * one back when it goes.
 */
#pragma once
#include <spdlog/sinks/ostream_sink.h>
#include <spdlog/spdlog.h>

#include <memory>
#include <sstream>
#include <string>

// Listens to the log while it lives, from this level on.
class LogLines {
public:
    explicit LogLines(spdlog::level::level_enum from = spdlog::level::info) : _before(spdlog::default_logger()) {
        const auto sink = std::make_shared<spdlog::sinks::ostream_sink_mt>(_lines);
        // Keeps the bare message, so that tests match it without time or level.
        sink->set_pattern("%v");
        const auto logger = std::make_shared<spdlog::logger>("", sink);
        logger->set_level(from);
        spdlog::set_default_logger(logger);
    }
    // Runs before _lines is destroyed, so the default logger doesn't go on writing to a dead
    // stream.
    ~LogLines() { spdlog::set_default_logger(_before); }

    std::string Text() const { return _lines.str(); }
    bool Has(const std::string& part) const { return Text().find(part) != std::string::npos; }

private:
    std::shared_ptr<spdlog::logger> _before;
    std::ostringstream _lines;
};
