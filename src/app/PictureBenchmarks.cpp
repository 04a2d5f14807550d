/*
 * Measures how long it takes to draw a crowded scene. CrowdedPark builds the scene,
 * MillisecondsAPicture draws it many times in one quality, and AddPictureBenchmarks registers both
 * qualities as well as the first picture from an empty start. Each picture goes through
 * CrowdedPark::Draw, which waits until the drawing is done.
 */
#include <GLES3/gl3.h>

#include "app/AllKinds.h"
#include "app/Benchmarks.h"
#include "app/Game.h"
#include "engine/motion/Animator.h"
#include "engine/world/camera/Camera.h"
#include "render/Graphics.h"
#include "render/Renderer.h"

void AddPictureBenchmarks(Benchmarks& benchmarks);

namespace {

// The first park with a hundred people who walk on the spot, all in view.
struct CrowdedPark {
    // Has to stand before scene, whose initialiser already uses it.
    Process process{AssetsFolder()};
    Scene& scene = process.scenes.Add("Park");

    CrowdedPark() {
        AddVisibleKinds(process.kinds);
        process.kinds.SkipOthers();
        process.templates.Instantiate("levels/first/landscape", scene.Root()).SetActive(true);
        const std::vector<std::string> guests = process.templates.NamesIn("characters/guests");
        for (std::size_t i = 0; i < 100; ++i) {
            Object& guest = process.templates.Instantiate(guests[i % guests.size()], scene.Root());
            // Ten columns 3 apart and ten rows 5 apart: guest 47 stands in column 7 and row 4, at
            // x 7.5 and z -7. The division by 10 has to stay one of whole numbers, or the rows
            // would slant.
            guest.SetLocalPosition(
                Vec3(-13.5f + 3 * static_cast<float>(i % 10), 0, -27 + 5 * static_cast<float>(i / 10)));
            guest.SetLocalRotation(Turned({0, 77 * static_cast<float>(i), 0}));
            guest.SetActive(true);
            guest.Find<Animator>()->SetTrigger("Walk");
        }
        Object& camera = scene.Root().AddChild("Camera");
        camera.SetLocalRotation(Turned({40, 0, 0}));
        camera.Add<Camera>()._orthographicSize = 34;
    }
    void Draw(Graphics& graphics, Renderer& renderer) {
        renderer.Draw(process.scenes, process.clock.GameTime(), graphics.Begin({720, 1280}));
        // OpenGL may merely queue the commands; without this wait the measured time could leave
        // out part of the drawing.
        glFinish();
    }
};

double MillisecondsAPicture(const RenderQuality& quality) {
    CrowdedPark park;
    Graphics graphics;
    Renderer renderer(quality);
    // One picture goes unmeasured, so that what only a first picture has to do stays out of the
    // median.
    park.Draw(graphics, renderer);
    std::vector<double> pictures;
    for (int i = 0; i < 60; ++i) {
        park.process.scenes.Step();
        pictures.push_back(Benchmarks::SecondsOf([&] { park.Draw(graphics, renderer); }));
    }
    return Benchmarks::Median(pictures) * 1e3;
}

} // namespace

void AddPictureBenchmarks(Benchmarks& benchmarks) {
    benchmarks.Add("frame-low-ms", "ms", [] { return MillisecondsAPicture(RenderQuality::Low); });
    benchmarks.Add("frame-high-ms", "ms", [] { return MillisecondsAPicture(RenderQuality::High); });
    benchmarks.Add("first-picture-ms", "ms", [] { // from nothing
        // The three objects are made and destroyed within the measured call, so both count.
        return 1e3 * Benchmarks::SecondsOf([] {
                   CrowdedPark park;
                   Graphics graphics;
                   Renderer renderer(RenderQuality::Low);
                   park.Draw(graphics, renderer);
               });
    });
}
