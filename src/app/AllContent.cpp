#include "app/AllContent.h"

#include <spdlog/sinks/ostream_sink.h>
#include <spdlog/spdlog.h>

#include <set>
#include <sstream>

#include "app/Game.h"
#include "app/GrownPark.h"
#include "core/Process.h"
#include "engine/content/ContentCheck.h"

static constexpr int Parks = 5, Visitors = 30;
static constexpr double Played = 40; // seconds

static std::vector<std::string> Misread() {
    Process process(AssetsFolder());
    ContentCheck check{process.templates, process.animations, process.recipes,
                       [&](const std::string& term) { return process.texts.Has(term); }};
    check.ReadAll(process.scenes.Add("content").Root());
    std::vector<std::string> mistakes;
    for (const auto& [place, mistake] : check.mistakes) mistakes.push_back(mistake);
    return mistakes;
}

// What a park logs as an error is a mistake too, as long as the program itself is sound.
static std::vector<std::string> FailuresIn(int park) {
    std::stringstream errors;
    const auto sink = std::make_shared<spdlog::sinks::ostream_sink_mt>(errors);
    sink->set_pattern("%v");
    sink->set_level(spdlog::level::err);
    const auto usual = spdlog::default_logger();
    spdlog::set_default_logger(std::make_shared<spdlog::logger>("", sink));
    try {
        GrownPark(1, Visitors, park).Run(Played);
    } catch (const std::exception& failure) {
        errors << failure.what() << '\n';
    }
    spdlog::set_default_logger(usual);
    std::set<std::string> failures; // each once, though it may come with every step
    for (std::string line; std::getline(errors, line);)
        failures.insert("In park " + std::to_string(park + 1) + ": " + line);
    return {failures.begin(), failures.end()};
}

std::vector<std::string> MistakesInContent() {
    std::vector<std::string> mistakes = Misread();
    for (int park = 0; park < Parks && mistakes.empty(); ++park) mistakes = FailuresIn(park);
    return mistakes;
}
