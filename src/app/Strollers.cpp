#include "app/Strollers.h"

#include "core/Process.h"
#include "engine/motion/Animator.h"
#include "engine/world/camera/Camera.h"
#include "engine/world/navigation/Ground.h"
#include "engine/world/navigation/NavMesh.h"
#include "engine/world/navigation/Walker.h"

namespace {

constexpr Vec3 Gate(0, 0, -41);

Vec3 AnywhereFromTheGate(Scene& scene) {
    Random& random = scene.container.Get<Random>();
    const NavMesh& ground = *scene.container.Get<Navigation>().Mesh();
    std::vector<Vec3> way;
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

    Object& camera = scene.Root().AddChild("Camera", false);
    camera.Add<Camera>()._orthographicSize = 17;
    camera.SetLocalPosition({0, 0, -17});
    camera.SetLocalRotation(Turned({40, 0, 0}));
    camera.SetActive(true);

    Templates& templates = process.templates;
    templates.Instantiate("levels/first/landscape", scene.Root()).SetActive(true);
    templates.Instantiate("levels/first/landscape/Walkways", scene.Root()).SetActive(true);
    for (const std::string& station : templates.NamesIn("levels/first/views"))
        templates.Instantiate(station, scene.Root()).SetActive(true);

    const std::vector<std::string> guests = templates.NamesIn("characters/guests");
    for (int i = 0; i < people; ++i) {
        Object& guest = templates.Instantiate(guests[static_cast<std::size_t>(i) % guests.size()], scene.Root());
        guest.SetPosition(AnywhereFromTheGate(scene));
        guest.Add<Walker>();
        guest.Add<Stroller>();
        guest.SetActive(true);
    }
}
