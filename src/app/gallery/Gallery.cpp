/*
 * Renders a single piece of content, chosen by the form of its name, in a scene that exists only
 * for that picture. Draw builds the scene with a camera, puts the object in, lets the scenes step
 * for the wanted time, fits the camera round what has become visible and removes the scene again.
 * The process and the view are shared by all pictures of a Gallery, so size and margins are set
 * once in the constructor.
 */
#include "app/gallery/Gallery.h"

#include "app/game/Game.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Rect.h"
#include "engine/world/camera/Camera.h"
#include "engine/world/models/Figure.h"
#include "engine/world/models/Model.h"
#include "start/process/AddInterface.h"

static constexpr float Air = 1.15f; // round what is shown
static const Quat TowardsPlayer = Turned({0, 150, 0});

static Process& WithInterface(Process& process) {
    AddInterface(process);
    return process;
}

Gallery::Gallery(Vec2 size, const Screen::Margins& safe)
    : _process(AssetsFolder()), _view(WithInterface(_process), RenderQuality::Picture) {
    _process.screen.Safe.Set(safe);
    _process.screen.Size.Set(size);
    _process.kinds.SkipRules();
}

static Object& AddCanvas(Scene& scene) {
    Object& canvas = scene.Root().AddChild("Canvas");
    canvas.Add<Rect>();
    canvas.Add<Canvas>();
    return canvas;
}

void Gallery::AddOutfits(Scene& scene, const std::string& animation) {
    static constexpr int Columns = 4;
    int number = 0;
    for (const std::string& set : _process.templates.NamesIn("outfits")) {
        if (!set.ends_with("/Set")) continue;
        // The number rises only for names that end with "/Set", so the grid has no gaps. The sixth
        // set, number 5, gets column 1 and row 1: its front view stands at x 3.4 and z -3.7, the
        // one from behind at x 4.95.
        const int column = number % Columns, row = number++ / Columns;
        for (const int side : {0, 1}) { // in front, behind
            Object& worker = _process.templates.Instantiate(set, scene.Root());
            worker.SetLocalPosition({column * 3.4f + side * 1.55f, 0, row * -3.7f});
            worker.SetLocalRotation(TowardsPlayer * Turned({0, side * 180.f, 0}));
            worker.SetActive(true);
            worker.Find<Animator>()->Play(animation);
        }
    }
}

Picture Gallery::Draw(const std::string& name, double seconds) {
    Scene& scene = _process.scenes.Add(name);
    // The scene is made by hand here, so it has to be given its tweens before anything in it
    // moves.
    scene.container.Make<Tweens>(_process.clock);
    Object& cameraman = scene.Root().AddChild("Camera", false);
    cameraman.SetLocalRotation(Turned({40, 0, 0})); // as the park is seen
    Camera& camera = cameraman.Add<Camera>();
    camera._background = Color(0.55f, 0.83f, 0.36f, 1); // grass
    cameraman.SetActive(true);

    static const std::string Models = "models/", Animations = "animations/", Outfits = "outfits/";
    if (name.starts_with(Models)) {
        // The object is added inactive and wakes up only when its model has a name.
        Object& object = scene.Root().AddChild(name, false);
        object.Add<Model>()._recipe.name = name.substr(Models.size());
        object.SetActive(true);
    } else if (name.starts_with(Animations)) {
        Object& guest = _process.templates.Instantiate("characters/guests/Mia", scene.Root());
        guest.SetLocalRotation(TowardsPlayer);
        guest.SetActive(true);
        guest.Find<Animator>()->Play(name.substr(Animations.size()));
    } else if (name.starts_with(Outfits) && !_process.templates.Exists(name)) {
        AddOutfits(scene, name.substr(Outfits.size()));
    } else {
        const json::value* components = _process.templates.Get(name).description.if_contains("components");
        // A template with a Rect at its top is a widget and needs a Canvas above it; all else goes
        // straight below the root.
        const bool isWidget = components && components->get_object().contains("Rect");
        Object& object = _process.templates.Instantiate(name, isWidget ? AddCanvas(scene) : scene.Root());
        if (object.Find<Figure>()) object.SetLocalRotation(TowardsPlayer);
        object.SetActive(true);
    }
    // At least one step is made even for 0 seconds, so that what was just activated gets a step
    // before it is measured. Half a second makes 30.
    for (int i = 0; i < std::max(1., seconds * Clock::StepsPerSecond); ++i) _process.scenes.Step();
    // This has to follow the steps, as the pose and the place of things may have changed in them.
    Fit(camera, scene);
    Picture picture = _view.Shoot();
    // Without this the object would still be there in the next picture.
    _process.scenes.Remove(scene);
    return picture;
}

void Gallery::Fit(Camera& camera, Scene& scene) const {
    // The limits start the wrong way round, so the first corner replaces both. If they are still
    // so at the end, nothing was included.
    Vec3 low(1e6f), high(-1e6f); // as the camera sees it
    // For a rotation the conjugate is the inverse. The camera's position is left out, so the
    // result doesn't depend on where it stands.
    const Quat toCamera = glm::conjugate(camera.Owner().Rotation());
    const auto include = [&](const std::shared_ptr<const Mesh>& mesh, const Mat4& place) {
        if (!mesh) return;
        const Mesh::Box box = mesh->Bounds();
        for (int corner = 0; corner < 8; ++corner) {
            // Each bit of the number picks a side on one axis: corner 5 is low x, high y, low z.
            // All eight are needed, since after turning any of them can be the outermost.
            const Vec3 at(corner & 1 ? box.low.x : box.high.x, corner & 2 ? box.low.y : box.high.y,
                          corner & 4 ? box.low.z : box.high.z);
            const Vec3 seen = toCamera * Vec3(place * Vec4(at, 1));
            low = glm::min(low, seen);
            high = glm::max(high, seen);
        }
    };
    for (const Model* model : scene.All<Model>()) include(model->Shown(), model->Owner().World());
    for (Figure* figure : scene.All<Figure>()) {
        // The places of the parts are read right after this, so the pose must be up to date.
        figure->TakePose();
        for (const Figure::Part& part : figure->parts) include(part.mesh, figure->Owner().World() * part.place);
    }
    if (low.x > high.x) { // no models: an effect, or a window
        camera._orthographicSize = 3;
        return;
    }
    // The middle was found in the camera's directions and is turned back into the world's.
    camera.Owner().SetPosition(camera.Owner().Rotation() * ((low + high) * 0.5f));
    const Vec3 half = (high - low) * 0.5f * Air;
    // The size is half the height, so the width is converted by the aspect. With halves of 2.3
    // across and 1.15 up at an aspect of 0.5, the width decides: 4.6.
    camera._orthographicSize = std::max(half.y, half.x / _process.screen.Aspect());
}
