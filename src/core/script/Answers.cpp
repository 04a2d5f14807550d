/*
 * Keeps a table of answers by name and looks them up for scripts. Ask splits the question into
 * name and argument, then tries the scenes until one has something to say.
 */
#include "core/script/Answers.h"

#include <ranges>
#include <stdexcept>

#include "engine/scene/Scenes.h"

std::map<std::string, Answers::Answer>& Answers::Known() {
    // Made on first use, so it is there for static AnswerOf objects whatever order their files are
    // initialised in.
    static std::map<std::string, Answer> known;
    return known;
}

std::optional<std::string> Answers::Ask(const Scenes& scenes, const std::string& question) {
    const auto bracket = question.find('(');
    // "remote(key)" gives "key": from position 7, 11 - 6 - 2 = 3 characters.
    const std::string about = bracket == question.npos || question.back() != ')'
                                  ? ""
                                  : question.substr(bracket + 1, question.size() - bracket - 2);
    const auto answer = Known().find(question.substr(0, bracket));
    if (answer == Known().end()) {
        std::string known;
        for (const std::string& name : Names()) known += ' ' + name;
        throw std::invalid_argument("nobody knows '" + question.substr(0, bracket) + "'; known are:" + known);
    }
    for (const auto& scene : scenes.All() | std::views::reverse) // the youngest counts
        if (auto said = answer->second(scene->container, about)) return said;
    return {};
}

std::vector<std::string> Answers::Names() {
    std::vector<std::string> names;
    for (const auto& [name, answer] : Known()) names.push_back(name);
    return names;
}
