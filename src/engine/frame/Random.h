#pragma once
#include <cstdint>
#include <deque>
#include <map>
#include <random>
#include <string>
#include <string_view>

// Random numbers (dice, with a seed): the only source of chance. Each draw names the rule that asks, so that a test or
// a script can decide its answers. Each rule has dice of its own: one more effect in the park never changes what the
// park earns.
class Random {
public:
    explicit Random(std::uint64_t seed = std::random_device{}()) : _seed(seed) {}
    void Seed(std::uint64_t seed) {
        _seed = seed;
        _dice.clear();
    }

    // The next draws of this rule, each from 0 to 1; after them chance decides again.
    void Script(std::string rule, std::deque<double> draws) {
        if (!draws.empty()) _scripted[std::move(rule)] = std::move(draws);
    }

    double Value(std::string_view rule);                      // from 0 up to but not including 1
    float Range(std::string_view rule, float from, float to); // both ends can come
    int Index(std::string_view rule, int count);              // 0 to count - 1
    int Whole(std::string_view rule, int from, int below) { return from + Index(rule, below - from); }
    bool Chance(std::string_view rule, float chance) { return Value(rule) < static_cast<double>(chance); }
    template <class List>
    auto& Pick(std::string_view rule, List& list) {
        return list[static_cast<std::size_t>(Index(rule, static_cast<int>(list.size())))];
    }

private:
    std::mt19937_64& DiceOf(std::string_view rule);

    std::uint64_t _seed;
    std::map<std::string, std::mt19937_64, std::less<>> _dice;
    std::map<std::string, std::deque<double>, std::less<>> _scripted;
};
