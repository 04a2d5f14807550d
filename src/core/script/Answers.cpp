#include "core/script/Answers.h"

#include <algorithm>
#include <stdexcept>

std::string Answers::Ask(const std::string& question) const {
    const auto bracket = question.find('(');
    const std::string name = question.substr(0, bracket);
    const std::string about = bracket == question.npos || question.back() != ')'
                                  ? ""
                                  : question.substr(bracket + 1, question.size() - bracket - 2);
    for (auto entry = _all.rbegin(); entry != _all.rend(); ++entry)
        if (entry->name == name && !entry->life.IsCancelled()) return entry->answer(about);

    std::string known;
    for (const std::string& other : Names()) known += ' ' + other;
    throw std::invalid_argument("nobody knows '" + name + "'; known are:" + known);
}

std::vector<std::string> Answers::Names() const {
    std::vector<std::string> names;
    for (const Entry& entry : _all)
        if (!entry.life.IsCancelled()) names.push_back(entry.name);
    std::sort(names.begin(), names.end());
    names.erase(std::unique(names.begin(), names.end()), names.end());
    return names;
}
