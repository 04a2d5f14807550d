/*
 * Sets up a scene with a camera, the first level's landscape and stations, and guests who walk
 * about in it. The place is built before the guests, because AnywhereFromTheGate needs walkable
 * parts and a navigation mesh to find both their first positions and their later destinations. A
 * Walker moves each guest, and the routine of its Stroller sets the destinations and animations.
 */
#include "app/Strollers.h"

#include "core/Process.h"
#include "engine/motion/Animator.h"
#include "engine/world/navigation/Ground.h"
#include "engine/world/navigation/NavMesh.h"
#include "engine/world/navigation/Walker.h"
#include "park/levels/CameraMovementBoundaries.h"
#include "view/camera/AddCameras.h"
#include "view/camera/MCamera.h"

namespace {

constexpr Vec3 Gate(0, 0, -41);

Vec3 AnywhereFromTheGate(Scene& scene) {
    Random& random = scene.container.Get<Random>();
    const NavMesh& ground = *scene.container.Get<Navigation>().Mesh();
    std::vector<Vec3> way;
    // Draws points until a way from the gate ends less than 1 from one, so it would not return if
    // no such point existed. The end of the way is handed back, not the point drawn, since that is
    // where a walker can get to.
    while (true) {
        const std::vector<Vec3> corners = random.Pick("Stroll", scene.All<Walkable>())->Corners();
        const Vec3 from = random.Pick("Stroll", corners), to = random.Pick("Stroll", corners);
        const Vec3 place = glm::mix(from, to, random.Range("Stroll", 0, 1));
        way.clear();
        ground.FindWay(Gate, place, way);
        if (!way.empty() && FlatDistance(way.back(), place) < 1) return way.back(); // else a station is in the way
    }
}

// Goes from place to place, and stands there for a while.
class Stroller : public Component {
public:
    void Construct(Random& random) { _random = &random; }
    static constexpr auto Inject = &Stroller::Construct;

    void Start() override { StartRoutine("stroll", Stroll()); }

private:
    Task<> Stroll() {
        Walker& walker = *Owner().Find<Walker>();
        Animator& animator = *Owner().Find<Animator>();
        // Has no end of its own. Waiting until the path is gone keeps the guest from standing or
        // waving on the way.
        while (true) {
            walker.SetDestination(AnywhereFromTheGate(In()));
            animator.SetTrigger("Walk");
            co_await Until{[&] { return !walker.HasPath(); }};
            animator.SetTrigger(_random->Chance("Wave", 0.2f) ? "Waving" : "Idle");
            co_await Seconds{_random->Range("Stand", 1, 4)};
        }
    }
    Random* _random = nullptr;
};

} // namespace

void AddStrollers(Process& process, Scene& scene, int people) {
    scene.container.Make<Navigation>();
    scene.container.InjectAll();

    MCamera& camera = AddCameras(process, scene);
    auto& bounds = scene.Root().AddChild("Bounds").Add<CameraMovementBoundaries>();
    const auto corner = [&bounds](const char* name, Vec3 place) {
        Object& object = bounds.Owner().AddChild(name);
        object.SetPosition(place);
        return Ref<Object>(object);
    };
    // The bounds have to be complete before InitializeCameraMover gets them. The two corners span
    // 48 by 84.
    bounds.BottomLeft = corner("BottomLeft", {-24, 0, -48});
    bounds.TopRight = corner("TopRight", {24, 0, 36});
    bounds.DefaultPosition = corner("DefaultPosition", {0, 50, -76});
    bounds.DefaultOrthoSize = 17;
    camera.InitializeCameraMover(bounds);

    Templates& templates = process.templates;
    templates.Instantiate("levels/first/landscape", scene.Root()).SetActive(true);
    templates.Instantiate("levels/first/landscape/Walkways", scene.Root()).SetActive(true);
    for (const std::string& station : templates.NamesIn("levels/first/views"))
        templates.Instantiate(station, scene.Root()).SetActive(true);

    const std::vector<std::string> guests = templates.NamesIn("characters/guests");
    for (int i = 0; i < people; ++i) {
        // Templates are dealt in turn: with 5 names, guest 5 gets name 0 again. The modulo needs
        // at least one name.
        Object& guest = templates.Instantiate(guests[static_cast<std::size_t>(i) % guests.size()], scene.Root());
        guest.SetPosition(AnywhereFromTheGate(scene));
        // Stroll dereferences the Walker it finds, so both are added before the guest is switched
        // on.
        guest.Add<Walker>();
        guest.Add<Stroller>();
        guest.SetActive(true);
    }
}
