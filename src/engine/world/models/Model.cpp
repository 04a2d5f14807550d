#include "engine/world/models/Model.h"

#include "engine/content/ContentKind.h"
#include "engine/world/models/Recipes.h"

static const PictureKind<Model> modelKind;

void Model::Construct(Recipes& recipes) { _recipes = &recipes; }

const std::shared_ptr<const Mesh>& Model::Shown() const {
    if (!_mesh && _recipes && !_recipe.name.empty()) _mesh = _recipes->Get(_recipe.name);
    return _mesh;
}

void Model::Show(const RecipeName& recipe) {
    _recipe = recipe;
    _mesh = nullptr;
}
