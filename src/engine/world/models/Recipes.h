#pragma once
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/world/models/Mesh.h"

class Templates;

// Makes meshes of the recipes in assets/models/, each once, when it is first asked for. Recipe.h tells what a recipe
// can say.
class Recipes {
public:
    explicit Recipes(Templates& templates) : _templates(templates) {}

    // "nature/Palm". Throws when there is none or it is wrong, naming file and line. With more roundness, each side of
    // what a recipe draws with few of them becomes so many: for who looks closely.
    std::shared_ptr<const Mesh> Get(const std::string& name, int roundness = 1);
    bool Exists(const std::string& name) const;

    const std::map<std::string, Color>& Palette(); // assets/models/palette.json

    // Signs speak the player's language.
    std::function<std::string(const std::string& term)> words; // none: terms are shown themselves
    std::string Say(const std::string& term);                  // on what is being made
    void ForgetWords();                                        // it changed: what shows a word is made anew

private:
    std::shared_ptr<const Mesh> Known(const std::string& name, int roundness) const;

    Templates& _templates;
    std::map<std::string, Color> _palette;
    std::map<std::string, std::shared_ptr<const Mesh>> _meshes;
    std::map<std::pair<std::string, int>, std::weak_ptr<const Mesh>> _rounder; // as long as somebody shows them
    std::vector<std::string> _beingMade;
    std::set<std::string> _withWords; // of their own, or of a recipe in them
};
