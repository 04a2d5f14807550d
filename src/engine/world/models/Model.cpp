#include "engine/world/models/Model.h"

#include "engine/content/ContentKind.h"
#include "engine/world/models/Recipes.h"

static const PictureKind<Model> modelKind;

const std::shared_ptr<const Mesh>& Model::Shown() const {
    if (!_mesh && _needs && !_recipe.name.empty()) _mesh = _needs->recipes.Get(_recipe.name);
    return _mesh;
}

void Model::Show(const RecipeName& recipe) {
    _recipe = recipe;
    _mesh = nullptr;
}
