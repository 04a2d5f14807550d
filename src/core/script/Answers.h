#pragma once
#include <charconv>
#include <concepts>
#include <functional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/frame/CancelToken.h"

// What the running game answers when a script or a test asks for it by name. Each feature adds what it knows:
//
//     answers.Add(In().life.Token(), "money", [this] { return Money.Get(); });
//     answers.Add(In().life.Token(), "price", [this](const std::string& station) { return PriceOf(station); });
//
// The first is asked for as `money`, the second as `price(Slide)`. The youngest living answer of a name counts.
class Answers {
public:
    template <class Answer>
    void Add(const CancelToken& life, std::string name, Answer answer) {
        std::erase_if(_all, [](const Entry& entry) { return entry.life.IsCancelled(); });
        _all.push_back({life, std::move(name), [answer = std::move(answer)](const std::string& about) {
                            if constexpr (std::invocable<const Answer&, const std::string&>)
                                return Text(answer(about));
                            else
                                return Text(answer());
                        }});
    }

    std::string Ask(const std::string& question) const; // throws when nobody knows
    std::vector<std::string> Names() const;

    // Numbers in full: 1500000, not 1.5e+06.
    template <class T>
    static std::string Text(const T& value) {
        if constexpr (std::is_same_v<T, bool>) {
            return value ? "true" : "false";
        } else if constexpr (std::is_arithmetic_v<T>) {
            char text[400];
            std::to_chars_result written{};
            if constexpr (std::is_floating_point_v<T>)
                written = std::to_chars(text, text + sizeof text, value, std::chars_format::fixed);
            else
                written = std::to_chars(text, text + sizeof text, value);
            return std::string(text, written.ptr);
        } else {
            return std::string(value);
        }
    }

private:
    struct Entry {
        CancelToken life;
        std::string name;
        std::function<std::string(const std::string& about)> answer;
    };
    std::vector<Entry> _all;
};
