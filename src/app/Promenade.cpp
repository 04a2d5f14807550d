/*
 * Fills a scene with guests who walk from place to place on the walkways and rest in between, and
 * adds music, sound and a camera with limits. AddPromenade puts the landscape and its stations
 * into the scene first, because PlacesOn looks for the walkways there. AddStrollers then spreads
 * the guests over these places and starts a Stroll task for each of them.
 */
#include "app/Promenade.h"

#include "core/Process.h"
#include "core/audio/AddAudio.h"
#include "core/audio/MAudio.h"
#include "core/audio/MBackMusic.h"
#include "engine/motion/Animator.h"
#include "engine/world/navigation/Ground.h"
#include "engine/world/navigation/NavMesh.h"
#include "engine/world/navigation/Walker.h"
#include "park/levels/CameraMovementBoundaries.h"
#include "view/camera/AddCameras.h"
#include "view/camera/MCamera.h"

namespace {

// Shared by the strollers of one AddStrollers call, and alive as long as one of their tasks holds
// it. The places are a copy, but random is a reference and has to outlive the tasks.
struct Walks {
    Random& random;
    std::vector<Vec3> places;
};

// Takes its parameters by value, since the coroutine goes on after AddStrollers has returned. The
// loop has no end of its own; the task is started with the token of the scene's life, which ends
// it.
Task<> Stroll(Ref<Walker> walker, Ref<Animator> body, std::shared_ptr<Walks> walks) {
    for (;;) {
        walker->SetDestination(walks->random.Pick("Stroll", walks->places));
        body->SetTrigger("Walk");
        co_await Until{[&] { return !walker->HasPath(); }};
        body->SetTrigger("Idle");
        co_await Seconds{static_cast<double>(walks->random.Range("Rest", 0.5f, 5))};
    }
}

// The middle of each walkway, from end to end: its outline goes up one side and down the other.
std::vector<Vec3> PlacesOn(const Scene& scene, const NavMesh& mesh) {
    std::vector<Vec3> places;
    for (const Walkable* way : scene.All<Walkable>()) {
        const std::vector<Vec3> corners = way->Corners();
        // Pairs the corners from both ends: of six, 0 goes with 5, 1 with 4 and 2 with 3. With an
        // odd number the middle corner is left out, and so is a pair for whose middle the mesh
        // finds no place.
        for (std::size_t i = 0; i < corners.size() / 2; ++i)
            if (const auto place = mesh.Nearest((corners[i] + corners[corners.size() - 1 - i]) / 2.f))
                places.push_back(*place);
    }
    return places;
}

CameraMovementBoundaries& AddView(Scene& scene) {
    auto& view = scene.Root().AddChild("View").Add<CameraMovementBoundaries>();
    const auto add = [&](const char* name, Vec3 place) {
        Object& point = view.Owner().AddChild(name);
        point.SetPosition(place);
        return Ref<Object>(point);
    };
    view.BottomLeft = add("BottomLeft", {-21, 0, -66});
    view.TopRight = add("TopRight", {21, 0, 20});
    view.DefaultPosition = add("DefaultPosition", {1, 50, -72});
    view.DefaultOrthoSize = 21;
    view.MaxOrthoSize = 30;
    return view;
}

} // namespace

void AddStrollers(Process& process, Scene& scene, int count, const std::vector<Vec3>& places) {
    const auto walks = std::make_shared<Walks>(process.random, places);
    const std::vector<std::string> looks = process.templates.NamesIn("characters/guests");
    Object& guests = scene.Root().AddChild("Guests");
    for (int i = 0; i < count; ++i) {
        // The looks take turns. There has to be at least one, or the remainder would divide by
        // zero.
        Object& guest = process.templates.Instantiate(looks[static_cast<std::size_t>(i) % looks.size()], guests);
        guest.SetPosition(process.random.Pick("Stroll", places));
        Walker& walker = guest.Add<Walker>();
        walker._speed = process.random.Range("Pace", 1.6f, 2.4f);
        guest.SetActive(true);
        scene.tasks.Start("stroll", scene.life.Token(), Stroll(walker, guest.FindBelow<Animator>(), walks));
    }
}

void AddPromenade(Process& process, Scene& scene) {
    process.container.Get<MBackMusic>().Enable();
    AddSceneAudio(process, scene).Enable();
    Navigation& navigation = scene.container.Make<Navigation>();
    scene.container.Get<Navigation>();
    process.templates.Instantiate("levels/first/landscape", scene.Root()).SetActive(true);
    for (const std::string& station : process.templates.NamesIn("levels/first/views"))
        process.templates.Instantiate(station, scene.Root()).SetActive(true);
    AddStrollers(process, scene, 60, PlacesOn(scene, *navigation.Mesh()));
    AddCameras(process, scene).InitializeCameraMover(AddView(scene));
}
