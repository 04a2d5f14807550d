#include "engine/frame/Random.h"

#include <algorithm>

std::mt19937_64& Random::DiceOf(std::string_view rule) {
    if (const auto it = _dice.find(rule); it != _dice.end()) return it->second;
    std::seed_seq seeds{_seed >> 32, _seed, static_cast<std::uint64_t>(std::hash<std::string_view>{}(rule))};
    return _dice.emplace(rule, std::mt19937_64(seeds)).first->second;
}

double Random::Value(std::string_view rule) {
    if (!_scripted.empty()) {
        if (const auto it = _scripted.find(rule); it != _scripted.end()) {
            const double next = it->second.front();
            it->second.pop_front();
            if (it->second.empty()) _scripted.erase(it);
            return next;
        }
    }
    return static_cast<double>(DiceOf(rule)() >> 11) * 0x1p-53;
}

float Random::Range(std::string_view rule, float from, float to) {
    return from + (to - from) * static_cast<float>(Value(rule));
}

int Random::Index(std::string_view rule, int count) {
    return std::clamp(static_cast<int>(Value(rule) * count), 0, count - 1); // a script may say 1
}
