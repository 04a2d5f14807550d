#include "engine/world/models/Recipes.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/content/Templates.h"
#include "engine/world/models/MeshMaker.h"
#include "engine/world/models/Recipe.h"

static const DocumentKind paletteKind("models/palette", &ReadAs<std::map<std::string, Color>>);
static const DocumentKind recipeKind("models", [](ContentCheck& check, const std::string& name) {
    check.recipes.Get(name.substr(name.find('/') + 1));
});

// Read as content, so that an error tells its file and line even when it only shows while the shapes are made.
struct MadeOfRecipe {
    MeshMaker maker;
};
static void Read(const json::value& value, MadeOfRecipe& out, Reading& reading, const Place& at) {
    Recipe recipe;
    Read(value, recipe, reading, at);
    if (reading.mistakes.empty()) recipe.AddTo(out.maker);
}

bool Recipes::Exists(const std::string& name) const { return _templates.Exists("models/" + name); }

const std::map<std::string, Color>& Recipes::Palette() {
    if (_palette.empty()) _templates.ReadInto(_palette, "models/palette");
    return _palette;
}

std::shared_ptr<const Mesh> Recipes::Get(const std::string& name, int roundness) {
    if (auto known = Known(name, roundness)) {
        if (_withWords.contains(name)) _withWords.insert(_beingMade.begin(), _beingMade.end());
        return known;
    }
    if (std::ranges::find(_beingMade, name) != _beingMade.end())
        throw FatalError(_templates.FileOf("models/" + name).string() + ": includes itself");
    _beingMade.push_back(name);
    struct Done {
        std::vector<std::string>& names;
        ~Done() { names.pop_back(); }
    } const done{_beingMade};
    auto mesh = std::make_shared<Mesh>();
    MadeOfRecipe made{MeshMaker(*mesh, *this, roundness)};
    _templates.ReadInto(made, "models/" + name);
    if (roundness > 1)
        _rounder[{name, roundness}] = mesh;
    else
        _meshes[name] = mesh;
    return mesh;
}

std::shared_ptr<const Mesh> Recipes::Known(const std::string& name, int roundness) const {
    if (roundness > 1) {
        const auto found = _rounder.find({name, roundness});
        return found == _rounder.end() ? nullptr : found->second.lock();
    }
    const auto found = _meshes.find(name);
    return found == _meshes.end() ? nullptr : found->second;
}

std::string Recipes::Say(const std::string& term) {
    _withWords.insert(_beingMade.begin(), _beingMade.end());
    return words ? words(term) : term;
}

void Recipes::ForgetWords() {
    for (const std::string& name : _withWords) _meshes.erase(name);
    std::erase_if(_rounder, [this](const auto& known) { return _withWords.contains(known.first.first); });
    _withWords.clear();
}
