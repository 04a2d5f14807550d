#include "app/AllContent.h"

#include <spdlog/sinks/stdout_sinks.h>
#include <spdlog/spdlog.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <iostream>
#include <set>

#include "app/benchmarks/GrownPark.h"
#include "app/game/Game.h"
#include "config/GameConfig.h"
#include "core/Process.h"
#include "core/pool/PooledBehaviour.h"
#include "engine/content/ContentCheck.h"
#include "park/employees/EmployeeInfo.h"
#include "park/visitors/VisitorInfo.h"

static constexpr int Visitors = 30;
static constexpr double Played = 40;          // seconds of the game
static constexpr unsigned LongestTrial = 120; // seconds of the machine

// Each park is played in a process of its own: at the same time as the others, and free to crash or to get stuck.
struct PlayedPark {
    pid_t process;
    int errors; // read from here
};

static PlayedPark Play(int park) {
    int ends[2];
    if (pipe(ends) != 0) throw std::runtime_error("no pipe to the park");
    const pid_t process = fork();
    if (process < 0) throw std::runtime_error("no process for the park");
    if (process > 0) {
        close(ends[1]);
        return {process, ends[0]};
    }
    dup2(ends[1], STDERR_FILENO);
    alarm(LongestTrial);
    const auto errors = std::make_shared<spdlog::sinks::stderr_sink_mt>();
    errors->set_pattern("%v");
    errors->set_level(spdlog::level::err);
    spdlog::set_default_logger(std::make_shared<spdlog::logger>("", errors));
    try {
        GrownPark(1, Visitors, park).Run(Played);
    } catch (const std::exception& failure) {
        std::cerr << failure.what() << std::endl;
    }
    std::_Exit(0);
}

// What it says is a mistake in content, as long as the program itself is sound.
static std::set<std::string> WhatWentWrong(const PlayedPark& park) {
    std::string said;
    char part[4096];
    for (ssize_t size; (size = read(park.errors, part, sizeof part)) > 0;) said.append(part, size);
    close(park.errors);
    int status = 0;
    waitpid(park.process, &status, 0);
    if (WIFSIGNALED(status)) said += WTERMSIG(status) == SIGALRM ? "it gets stuck\n" : "the game crashes\n";
    std::set<std::string> lines; // each once, though it may come with every step
    std::istringstream all(said);
    for (std::string line; std::getline(all, line);) lines.insert(line);
    return lines;
}

static bool GoesBackToPool(const Object& object) {
    if (object.Find<VisitorInfo>()) return true;
    const auto* pooled = object.Find<PooledBehaviour>();
    return pooled && !dynamic_cast<const PooledEmployeeInfo*>(pooled); // who is hired stays
}

std::vector<std::string> MistakesToRead(const std::filesystem::path& assets) {
    std::vector<std::string> mistakes;
    Process process(assets);
    ContentCheck check{process.templates, process.animations, process.recipes,
                       [&](const std::string& term) { return process.texts.Has(term); }, &GoesBackToPool};
    check.ReadAll(process.scenes.Add("content").Root());
    for (const auto& [place, mistake] : check.mistakes) mistakes.push_back(mistake);
    return mistakes;
}

std::vector<std::string> MistakesInContent() {
    if (const std::vector<std::string> mistakes = MistakesToRead(AssetsFolder()); !mistakes.empty()) return mistakes;

    Process process(AssetsFolder());
    const GameConfig game(process.templates);
    std::vector<PlayedPark> parks;
    for (int park = 0; park < game.UniqueLevelAmount(); ++park) parks.push_back(Play(park));
    std::set<std::string> all, missing;
    for (std::size_t i = 0; i < parks.size(); ++i)
        for (const std::string& line : WhatWentWrong(parks[i])) {
            // What no park has, each building asks for: it is told once.
            if (const auto found = line.find("nobody bound "); found != line.npos) {
                if (missing.insert(line.substr(found, line.find(',', found) - found)).second)
                    all.insert(process.templates.FileOf("scenes/Park").string() + ": " + line.substr(found));
                continue;
            }
            const bool namesFile = line.starts_with(process.templates.Folder().string());
            all.insert(namesFile ? line : "In the park " + game.LevelConfigs[i].name + ": " + line);
        }
    return {all.begin(), all.end()};
}
