#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

class Animations;
class Object;
class Recipes;
class Templates;

// Validates content: reading doesn't stop at the first mistake, and also looks up what would cost time in the game.
class ContentCheck {
public:
    Templates& templates;
    Animations& animations;
    Recipes& recipes;
    std::function<bool(const std::string& term)> hasText;
    std::function<bool(const Object&)> isPooled = [](const Object&) { return false; };

    using Reader = void (*)(ContentCheck&, const std::string& name);
    static std::map<std::string, Reader>& Readers(); // of documents, by name or folder; complete before main

    void ReadAll(Object& parent); // and leave there what the templates describe

    // Back in its pool a thing is forgotten by every Ref, also by those of its own parts.
    bool WillForget(const Object& from, const Object& to) const;

    // What stands in a base is found again in each template that builds on it, at another path, and counts once.
    void Add(const std::string& place, const std::string& path, const std::string& what);
    void Add(const std::string& mistake) { mistakes.try_emplace(mistake, mistake); }

    std::map<std::string, std::string> mistakes = {}; // "assets/buildings/Bar.json:12: /components/Bar/_seats: ..."
};
