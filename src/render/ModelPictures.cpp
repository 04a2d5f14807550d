#include "render/ModelPictures.h"

#include "engine/content/Templates.h"
#include "engine/world/Screen.h"
#include "engine/world/camera/Camera.h"
#include "engine/world/models/Figure.h"

static constexpr RenderQuality Fine{
    .samples = 4, .shadowPixels = 1024, .wholeShadows = true, .footShades = false, .roundness = 4};

ModelPictures::ModelPictures(const Renderer& renderer, Templates& templates, Container& container)
    : _templates(templates), _container(container), _renderer(renderer, Fine) {}

ModelPictures::~ModelPictures() = default;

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

// A scene for one picture, with a screen and a time of its own.
struct ModelPictures::Stage {
    Screen screen;
    Clock clock;
    Scene scene;
    Object& thing;

    Stage(ModelPictures& pictures, const std::string& name, const RenderTarget& into)
        : scene(name, clock, &pictures._container), thing(Put(pictures._templates, name, into)) {}

    void Show(double seconds) {
        thing.SetActive(true);
        while (clock.GameTime() < seconds) {
            clock.Advance();
            scene.BeginStep();
            scene.RunStarts();
            scene.RunLateUpdates();
        }
        for (Figure* figure : scene.All<Figure>()) figure->TakePose(Fine.roundness);
    }

private:
    Object& Put(Templates& templates, const std::string& name, const RenderTarget& into) {
        screen.Size.Set({into.Width(), into.Height()});
        scene.container.Bind(screen);
        scene.container.Bind(clock);
        static const std::string Recipes = "models/";
        if (!name.starts_with(Recipes)) return templates.Instantiate(name, scene.Root());
        Object& model = scene.Root().AddChild(name, false);
        model.Add<Model>()._recipe.name = name.substr(Recipes.size());
        return model;
    }
};

void ModelPictures::DrawScenery(const std::string& name, double seconds, const RenderTarget& into) {
    if (!_scenery || _scenery->scene.name != name || _scenery->clock.GameTime() > seconds)
        _scenery = std::make_unique<Stage>(*this, name, into);
    _scenery->screen.Size.Set({into.Width(), into.Height()});
    _scenery->Show(seconds);
    _renderer.tallest = 16;
    _renderer.Draw(_scenery->scene, *_scenery->scene.All<Camera>().back(), 0, into.Drawing());
}

void ModelPictures::EndScenery() { _scenery.reset(); }

void ModelPictures::DrawLiving(const Scene& scene, const RenderTarget& into) {
    const Camera& camera = *scene.All<Camera>().back();
    _renderer.tallest = 2 * camera._orthographicSize;
    _renderer.Draw(scene, camera, scene.tasks.Time().GameTime(), into.Drawing());
}

void ModelPictures::Draw(const std::string& name, const RenderTarget& into) {
    Stage stage(*this, name, into);
    Scene& scene = stage.scene;
    const bool isPerson = stage.thing.FindBelow<Figure>(); // who looks along the object; models look at the player
    stage.thing.SetLocalRotation(Turned({0, 24 + (isPerson ? 180 : 0), 0}));
    stage.Show(0.7); // in the middle of what its figures do
    Object& eye = scene.Root().AddChild("Camera", false);
    eye.SetLocalRotation(Turned({32, 0, 0}));

    Mesh::Box seen{Vec3(1e9f), Vec3(-1e9f)};
    const Mat4 toCamera = glm::inverse(eye.World());
    for (const Model* model : scene.All<Model>())
        if (model->Shown()) Hold(seen, *model->Shown(), toCamera * model->Owner().World());
    for (const Figure* figure : scene.All<Figure>())
        for (const Figure::Part& part : figure->parts)
            Hold(seen, *part.mesh, toCamera * figure->Owner().World() * part.place);
    if (seen.low.x > seen.high.x) throw std::invalid_argument(name + " has nothing to show in a picture");

    auto& camera = eye.Add<Camera>();
    camera._orthographicSize = std::max(seen.Half().x, seen.Half().y) * 1.04f;
    eye.SetLocalPosition(eye.LocalRotation() * seen.Centre());
    eye.SetActive(true);
    _renderer.tallest = 2 * camera._orthographicSize;
    _renderer.Draw(scene, camera, 0, into.Drawing());
}
