/*
 * Measures how long pictures take to draw, in scenes from a crowd made by hand to a whole game in
 * play. The small places own a process and a scene and are drawn straight through Renderer, while
 * the others grow a park, bring it to the wanted situation and draw through GameView. Pictures are
 * drawn once before the timing starts, except where the first picture itself is measured, and the
 * median of the rest counts. Timed pictures end with glFinish, as OpenGL may otherwise return
 * before the work is done.
 */
#include <GLES3/gl3.h>

#include "app/benchmarks/Benchmarks.h"
#include "app/benchmarks/GrownPark.h"
#include "app/game/Game.h"
#include "app/game/GameView.h"
#include "app/player/MachineGuide.h"
#include "app/player/WindowGuide.h"
#include "candyshop/machine/screen/CandyMachineUI.h"
#include "core/scenes/MSceneLoader.h"
#include "engine/motion/Animator.h"
#include "engine/widgets/Button.h"
#include "engine/world/camera/Camera.h"
#include "engine/world/camera/VirtualCamera.h"
#include "engine/world/models/Figure.h"
#include "meta/street/BossRunningController.h"
#include "park/levels/Level.h"
#include "park/screen/GameScreen.h"
#include "render/Graphics.h"
#include "render/Renderer.h"
#include "saves/PrefsManager.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/screen/ScreenButton.h"
#include "view/camera/MCamera.h"

namespace {

// The first park with a hundred people who walk on the spot, all in view.
struct CrowdedPark {
    Process process{AssetsFolder()};
    // Refers into process, which therefore has to be declared before it.
    Scene& scene = process.scenes.Add("Park");

    CrowdedPark() {
        process.kinds.SkipRules();
        process.templates.Instantiate("levels/first/landscape", scene.Root()).SetActive(true);
        const std::vector<std::string> guests = process.templates.NamesIn("characters/guests");
        for (std::size_t i = 0; i < 100; ++i) {
            Object& guest = process.templates.Instantiate(guests[i % guests.size()], scene.Root());
            // Ten columns 3 apart and ten rows 5 apart: x goes from -13.5 to 13.5 and z from -27
            // to 18. Guest 57 stands in column 7 and row 5, at x 7.5 and z -2.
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
        // Waits until everything is drawn. Without it the clock would mostly see how fast commands
        // are handed over.
        glFinish();
    }
};

// The fullest stage of Wharf Street's boardwalk, all of which moves, with the runner and a row of coins.
struct RunningStreet {
    Process process{AssetsFolder()};
    Scene& scene = process.scenes.Add("Street");
    std::vector<Object*> moving;

    explicit RunningStreet(const std::string& street = "Boardwalk", const std::string& piece = "Huts") {
        static constexpr float Begins = -11, Length = 10;
        process.kinds.SkipRules();
        // The eye takes the place and rotation of "Near", and the real camera takes the field of
        // view of the eye's virtual camera, so the picture is framed without waiting for a camera
        // movement.
        Object& run = Add("wharf/Run", 0);
        Object &eye = *run.FindNamed("Eye"), &near = *run.FindNamed("Near");
        eye.SetLocalPosition(near.LocalPosition());
        eye.SetLocalRotation(near.LocalRotation());
        run.FindBelow<Camera>()->_fieldOfView = eye.Find<VirtualCamera>()->_fieldOfView;
        Add("wharf/Runner", 0);
        Add("wharf/road/" + street, 0).FindNamed("House")->SetActive(false);
        // Pieces 1 and 2 take turns, "Huts1" and "Huts2" for instance, at z from -11 to 59.
        for (int i = 0; i < 8; ++i)
            moving.push_back(&Add("wharf/road/" + piece + std::to_string(1 + i % 2), Begins + Length * i));
        for (int i = 1; i < 20; ++i) moving.push_back(&Add("wharf/coins/Dry", i));
    }
    Object& Add(const std::string& name, float z) {
        Object& made = process.templates.Instantiate(name, scene.Root());
        made.SetLocalPosition({0, 0, z});
        made.SetActive(true);
        return made;
    }
    void Draw(Graphics& graphics, Renderer& renderer) {
        // The street moves and the runner stays. In the 61 pictures of a measurement that makes
        // 6.1 units, less than the length of one piece, so no piece has to be put back at the far
        // end.
        for (Object* object : moving) object->SetLocalPosition(object->LocalPosition() - Vec3(0, 0, 0.1f));
        renderer.Draw(process.scenes, process.clock.GameTime(), graphics.Begin({720, 1280}));
        glFinish();
    }
};

struct RunningTunnel : RunningStreet { // where it is densest
    RunningTunnel() : RunningStreet("GlassTunnel", "Forest") {}
};

// Place needs a default constructor, a process and a Draw that ends with glFinish.
template <class Place>
double MillisecondsAPicture(const RenderQuality& quality) {
    Place place;
    Graphics graphics;
    Renderer renderer(quality);
    // Not timed, so that work done only for the first picture stays out of the median.
    place.Draw(graphics, renderer);
    std::vector<double> pictures;
    for (int i = 0; i < 60; ++i) {
        // The step comes before the clock starts: people move between pictures, but only the
        // drawing is measured.
        place.process.scenes.Step();
        pictures.push_back(Benchmarks::SecondsOf([&] { place.Draw(graphics, renderer); }));
    }
    return Benchmarks::Median(pictures) * 1e3;
}

// The grown park from afar with its main screen, as a player sees it, and at least 90 people in view.
double MillisecondsAPark(const RenderQuality& quality, Vec2 screen = {720, 1280}) {
    static constexpr int Visitors = 110, LeastInView = 90;
    GrownPark park(7, Visitors);
    park.game->process.screen.Size.Set(screen);
    park.Run(300);
    Scene& scene = park.CurrentLevel().In();
    const MCamera& camera = scene.container.Get<MCamera>();
    // Has to come before the view matrix is read below, or people would be counted for another
    // view.
    park.LookFromAfar();

    const Mat4 view = camera.WorldCamera().ViewProjection();
    const auto& people = scene.All<Figure>();
    const auto inView = std::count_if(people.begin(), people.end(), [&](const Figure* person) {
        // The screen reaches from -1 to 1 in x and y after this product. It isn't divided by w,
        // which is right as long as the camera is orthographic and w stays 1. Only the point where
        // a person stands counts, not the whole figure.
        const Vec3 place(view * Vec4(person->Owner().Position(), 1));
        return std::abs(place.x) < 1 && std::abs(place.y) < 1;
    });
    // An emptier park would give a better time that can't be compared with others, so there is no
    // result at all.
    if (inView < LeastInView) throw std::runtime_error("only " + std::to_string(inView) + " people are in view");

    GameView game(park.game->process, quality);
    game.Show();
    std::vector<double> pictures;
    for (int i = 0; i < 60; ++i) {
        park.game->Step();
        pictures.push_back(Benchmarks::SecondsOf([&] {
            game.Show();
            glFinish();
        }));
    }
    return Benchmarks::Median(pictures) * 1e3;
}

// With the steps between two pictures, at thirty a second.
double MillisecondsOfPlay(Game& played, const RenderQuality& quality) {
    GameView game(played.process, quality);
    game.Show();
    std::vector<double> pictures;
    for (int i = 0; i < 200; ++i)
        pictures.push_back(Benchmarks::SecondsOf([&] {
            // Unlike in the measurements above, the steps are inside the timed part: two for each
            // picture, as at sixty steps and thirty pictures a second.
            played.Step();
            played.Step();
            game.Show();
            glFinish();
        }));
    return Benchmarks::Median(pictures) * 1e3;
}

// Wharf Street's city, or where the way leads from there.
double MillisecondsOnWharfStreet(void (BossRunningController::*way)() = nullptr) {
    // Without a way the city itself is measured. Otherwise the given method of the street's
    // controller is called once the street has run for two seconds.
    GrownPark park(1, 10);
    Process& process = park.game->process;
    process.screen.Size.Set({720, 1280});
    // Set before the street is entered, so that both lessons count as ended there.
    for (const char* lesson : {"IdleRunningTutorial_IsEnded", "BossFightTutorial_IsEnded"})
        process.container.Get<PrefsManager>().SetInt(lesson, 1);
    Scene& home = park.CurrentLevel().In();
    const WindowGuide guide(home);
    // Works off the events that wait in the home park, half a second of game time after each try.
    // The limit of 1000 tries, 500 seconds in all, keeps the loop from running for ever.
    for (int i = 0; i < 1000 && home.container.Get<QueuedEventsController>().HasCurrentEvent(); ++i) {
        guide.GoWhereTheLightIs();
        guide.Leave();
        park.Run(0.5);
    }
    const ScreenButton& button = home.container.Get<MUI>().GetWindow<GameScreen>().Button("WharfStreet");
    button.Owner().SetActive(true);
    park.Run(0.1); // it gets its place
    button.Click();
    park.Run(1);
    Scene* const street = process.scenes.Find("Meta");
    if (!street) throw std::runtime_error("nobody comes to Wharf Street");
    park.Run(2);
    if (way) (street->container.Get<BossRunningController>().*way)();
    // Time for the change of place, so that its pictures are not among the measured ones.
    park.Run(6);
    return MillisecondsOfPlay(*park.game, RenderQuality::Low);
}

// A visit of the claw machine, while it grabs.
double MillisecondsAMachine(const RenderQuality& quality) {
    GrownPark park(7, 0, 1);
    park.game->process.screen.Size.Set({720, 1280});
    auto& loader = park.game->process.container.Get<MSceneLoader>();
    // The callback keeps a reference to the loader, which belongs to the process and so outlives
    // this call.
    loader.LoadScene(SceneIndices::Event, {.fade = false, .onTransitionComplete = [&loader] { loader.HideScreen(); }});
    park.Run(3);
    // Read only after the load has had its three seconds, as the current level is then another one
    // than at the start.
    Scene& bay = park.CurrentLevel().In();
    const auto& machine = bay.container.Get<MUI>().GetWindow<CandyMachineUI>();
    // Follows the guide and plays until the machine's window is open, for at most 100 tries or 50
    // seconds of game time.
    for (int i = 0; i < 100 && !machine.IsOpened.Get(); ++i) {
        WindowGuide(bay).GoWhereTheLightIs();
        PlayClawMachine(bay.container);
        park.Run(0.5);
    }
    if (!machine.IsOpened.Get()) throw std::runtime_error("the claw machine can't be played");
    // Pushed right before the measurement, so that the grab falls into its 200 pictures, which
    // cover 400 steps.
    machine.PushButton().Click();
    return MillisecondsOfPlay(*park.game, quality);
}

} // namespace

// Each measurement builds its own world inside its lambda, so none depends on what ran before it
// and nothing is built until it is run.
void AddPictureBenchmarks(Benchmarks& benchmarks) {
    benchmarks.Add("frame-low-ms", "ms", [] { return MillisecondsAPicture<CrowdedPark>(RenderQuality::Low); });
    benchmarks.Add("frame-high-ms", "ms", [] { return MillisecondsAPicture<CrowdedPark>(RenderQuality::High); });
    benchmarks.Add("street-frame-low-ms", "ms", [] { return MillisecondsAPicture<RunningStreet>(RenderQuality::Low); });
    benchmarks.Add("tunnel-frame-low-ms", "ms", [] { return MillisecondsAPicture<RunningTunnel>(RenderQuality::Low); });
    benchmarks.Add("wharf-city-low-ms", "ms", [] { return MillisecondsOnWharfStreet(); });
    benchmarks.Add("wharf-run-low-ms", "ms",
                   [] { return MillisecondsOnWharfStreet(&BossRunningController::GoToIdle); });
    benchmarks.Add("wharf-office-low-ms", "ms",
                   [] { return MillisecondsOnWharfStreet(&BossRunningController::GoToBoss); });
    benchmarks.Add("park-frame-low-ms", "ms", [] { return MillisecondsAPark(RenderQuality::Low); });
    benchmarks.Add("park-frame-high-ms", "ms", [] { return MillisecondsAPark(RenderQuality::High); });
    benchmarks.Add("park-frame-high-without-card-ms", "ms",
                   [] { return MillisecondsAPark(RenderQuality::HighWithoutCard); });
    benchmarks.Add("park-frame-largest-window-ms", "ms", // a quarter of a second is the most that steps catch up
                   [] {
                       return MillisecondsAPark(RenderQuality::HighWithoutCard, {3840, 2160});
                   });
    benchmarks.Add("claw-machine-low-ms", "ms", [] { return MillisecondsAMachine(RenderQuality::Low); });
    benchmarks.Add("first-picture-ms", "ms", [] { // from nothing
        // Everything is made inside the timed part, so loading the park and setting up the
        // renderer count too, as does taking them down at its end.
        return 1e3 * Benchmarks::SecondsOf([] {
                   CrowdedPark park;
                   Graphics graphics;
                   Renderer renderer(RenderQuality::Low);
                   park.Draw(graphics, renderer);
               });
    });
}
