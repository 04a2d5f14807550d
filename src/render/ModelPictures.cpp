#include "render/ModelPictures.h"

#include "engine/content/Templates.h"
#include "engine/world/Screen.h"
#include "engine/world/camera/Camera.h"
#include "engine/world/models/Figure.h"

static constexpr RenderQuality Fine{.samples = 4, .shadowPixels = 1024, .wholeShadows = true};

ModelPictures::ModelPictures(const Renderer& renderer, Templates& templates, const Clock& clock, Container& container)
    : _templates(templates), _clock(clock), _container(container), _renderer(renderer, Fine) {
    _renderer.background = Color(0);
}

GLuint ModelPictures::Of(const std::string& name) {
    auto& picture = _pictures[name];
    if (!picture) {
        auto made = std::make_unique<RenderTarget>(Pixels, Pixels);
        Draw(name, *made);
        picture = std::move(made);
    }
    return picture->Pixels();
}

// Widens the box by what the camera sees of a mesh: x and y across the picture, z into it.
static void Hold(Mesh::Box& seen, const Mesh& mesh, const Mat4& toCamera) {
    for (const Vertex& vertex : mesh.vertices) {
        const Vec3 place(toCamera * Vec4(vertex.position, 1));
        seen = {glm::min(seen.low, place), glm::max(seen.high, place)};
    }
}

void ModelPictures::Draw(const std::string& name, const RenderTarget& into) {
    Scene scene("picture of " + name, _clock, &_container);
    Screen screen;
    screen.Size.Set({Pixels, Pixels});
    scene.container.Bind(screen);

    static const std::string Recipes = "models/";
    const bool isRecipe = name.starts_with(Recipes);
    Object& thing = isRecipe ? scene.Root().AddChild(name, false) : _templates.Instantiate(name, scene.Root());
    if (isRecipe) thing.Add<Model>()._recipe = name.substr(Recipes.size());
    const float ahead = thing.FindBelow<Figure>() ? 180 : 0; // people look along their object, models at the player
    thing.SetLocalRotation(Turned({0, ahead + 24, 0}));
    thing.SetActive(true);
    Object& eye = scene.Root().AddChild("Camera", false);
    eye.SetLocalRotation(Turned({32, 0, 0}));

    Mesh::Box seen{Vec3(1e9f), Vec3(-1e9f)};
    const Mat4 toCamera = glm::inverse(eye.World());
    for (const Model* model : scene.All<Model>())
        if (model->Shown()) Hold(seen, *model->Shown(), toCamera * model->Owner().World());
    for (Figure* figure : scene.All<Figure>()) {
        figure->TakePose();
        for (const Figure::Part& part : figure->parts)
            Hold(seen, *part.mesh, toCamera * figure->Owner().World() * part.place);
    }
    if (seen.low.x > seen.high.x) throw std::invalid_argument(name + " has nothing to show in a picture");

    auto& camera = eye.Add<Camera>();
    camera._orthographicSize = std::max(seen.Half().x, seen.Half().y) * 1.04f;
    eye.SetLocalPosition(eye.LocalRotation() * seen.Centre());
    eye.SetActive(true);
    _renderer.tallest = 2 * camera._orthographicSize;
    _renderer.Draw(scene, camera, 0, into.Drawing());
}
