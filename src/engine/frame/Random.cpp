#include "engine/frame/Random.h"

#include <algorithm>

double Random::Value(std::string_view rule) {
    if (!_scripted.empty()) {
        if (const auto it = _scripted.find(rule); it != _scripted.end()) {
            const double next = it->second.front();
            it->second.pop_front();
            if (it->second.empty()) _scripted.erase(it);
            return next;
        }
    }
    return static_cast<double>(_engine() >> 11) * 0x1p-53;
}

float Random::Range(std::string_view rule, float from, float to) {
    return from + (to - from) * static_cast<float>(Value(rule));
}

int Random::Index(std::string_view rule, int count) {
    return std::clamp(static_cast<int>(Value(rule) * count), 0, count - 1); // a script may say 1
}
