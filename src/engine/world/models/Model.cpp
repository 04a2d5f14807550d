/*
 * Fetches a recipe's mesh when it is first asked for, keeps it until another is shown, and works
 * out where it appears from the place of its object.
 */
#include "engine/world/models/Model.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/models/Recipes.h"

static const PictureKind<Model> modelKind;

const std::shared_ptr<const Mesh>& Model::Shown() const {
    if (!_mesh && _needs && !_recipe.name.empty()) _mesh = _needs->recipes.Get(_recipe.name);
    return _mesh;
}

Mat4 Model::ShownPlace() const {
    const Mat4 place = tossed ? *tossed * Owner().World() : Owner().World();
    if (swell == Vec3(1)) return place;
    // Read from the right: after any toss, swellFrom is moved to 0, scaled there and moved back,
    // so that point stays put.
    return glm::translate(glm::scale(glm::translate(Mat4(1), swellFrom), swell), -swellFrom) * place;
}

void Model::Show(const RecipeName& recipe) {
    _recipe = recipe;
    _mesh = nullptr;
}
