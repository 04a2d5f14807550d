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

    // "nature/Palm". Throws when there is none or it is wrong, naming file and line.
    std::shared_ptr<const Mesh> Get(const std::string& name, bool isCloseUp = false);
    bool Exists(const std::string& name) const;

    const std::map<std::string, Color>& Palette(); // assets/models/palette.json

    // Signs speak the player's language.
    std::function<std::string(const std::string& term)> words; // none: terms are shown themselves
    std::string Say(const std::string& term);                  // on what is being made
    void ForgetWords();                                        // it changed: what shows a word is made anew

private:
    std::shared_ptr<const Mesh> Known(const std::string& name, bool isCloseUp) const;

    Templates& _templates;
    std::map<std::string, Color> _palette;
    std::map<std::string, std::shared_ptr<const Mesh>> _meshes;
    std::map<std::string, std::weak_ptr<const Mesh>> _closeUps; // as long as somebody shows them
    std::vector<std::string> _beingMade;
    std::set<std::string> _withWords; // of their own, or of a recipe in them
};
