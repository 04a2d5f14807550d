#pragma once
#include <charconv>
#include <concepts>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/scene/Container.h"

class Scenes;

// What the game answers when a script or a test asks for it by name. Who knows something says so in its own .cpp:
//
//     static const AnswerOf<MAds> adAnswer("ad", &MAds::IsRewardedAdReady);
//     static const AnswerOf<MRemoteConfig> remoteAnswer("remote", &MRemoteConfig::GetText);
//
// The first is asked for as `ad`; the second, whose function takes a text, as `remote(key)`.
class Answers {
public:
    // Empty while nobody is there who knows, such as a running park. Throws when nobody ever does.
    static std::optional<std::string> Ask(const Scenes& scenes, const std::string& question);
    static std::vector<std::string> Names();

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
    template <class Service>
    friend class AnswerOf;
    using Answer = std::function<std::optional<std::string>(Container&, const std::string& about)>;
    static std::map<std::string, Answer>& Known(); // complete before main
};

template <class Service>
class AnswerOf {
public:
    template <class Answer>
    AnswerOf(const char* name, Answer answer) {
        Answers::Known()[name] = [answer](Container& container,
                                          const std::string& about) -> std::optional<std::string> {
            if (!container.Has<Service>()) return {};
            Service& service = container.Get<Service>();
            if constexpr (std::invocable<const Answer&, Service&, const std::string&>)
                return Answers::Text(std::invoke(answer, service, about));
            else
                return Answers::Text(std::invoke(answer, service));
        };
    }
};
