/*
 * Photographs the claw machine at regular intervals and pastes the pictures into one strip. The
 * machine is instantiated in a running park, far above it, and its own camera is set to frame the
 * glass. The sweets get time to settle before the grab starts as a task of the park, and from then
 * on the game runs between the pictures.
 */
#include "app/gallery/ClawStrip.h"

#include "app/PassingProfile.h"
#include "app/gallery/Strip.h"
#include "app/game/Game.h"
#include "app/game/GameView.h"
#include "candyshop/machine/CandyMachineController.h"
#include "candyshop/machine/CandyMachineQuestsConfig.h"
#include "engine/motion/Tweens.h"
#include "engine/world/camera/Camera.h"
#include "park/levels/MGame.h"

static constexpr float GlassHalfHeight = 3.1f, GlassMiddle = 4.4f; // units
static constexpr double Settles = 4;                               // seconds

// The reference is taken by value, so the coroutine keeps it while it is suspended.
static Task<> Grab(Ref<CandyMachineController> machine) { co_await machine->SuckTaskAsync(); }

Picture DrawClawStrip(int stage, double secondsApart, double from) {
    const PassingProfile profile;
    Game game({.profile = profile.path, .seed = 1, .clock = WallClock::Read("2026-03-05 14:07:09 +00:00")});
    game.BeginInPark();
    const auto run = [&](double seconds) {
        for (auto i = std::llround(seconds * Clock::StepsPerSecond); i > 0; --i) game.Step();
    };
    // Paste reads rows of exactly Side pixels, so the screen must have that size.
    game.process.screen.Size.Set({Strip::Side, Strip::Side});
    GameView view(game.process, RenderQuality::Picture);

    Scene& park = *game.process.scenes.All().back();
    Object& machine = game.process.templates.Instantiate("pictures/CandyMachine", park.Root());
    machine.SetPosition({0, 100, 0}); // above the park
    Object& cameraman = *machine.FindPath("Camera");
    // The camera stands 20 units back along its own line of sight, which puts the middle of the
    // glass in the middle of the picture whatever its rotation.
    cameraman.SetLocalPosition(Vec3(0, GlassMiddle, 0) - 20.f * ForwardOf(cameraman.LocalRotation()));
    auto& camera = *cameraman.Find<Camera>();
    camera._orthographicSize = GlassHalfHeight;
    camera._background = Color(1, 0.83f, 0.9f, 1);
    machine.SetActive(true);

    auto& controller = *machine.FindBelow<CandyMachineController>();
    controller.GenerateLayout(
        CandyMachineQuestsConfig(game.process.templates)._layoutConfigs.at(static_cast<std::size_t>(stage)));
    // With a negative value nobody grabs and nothing settles first: the strip starts right after
    // the layout is made. With 1, the grab starts after 4 + 1 seconds.
    if (from >= 0) {
        run(Settles + from);
        park.tasks.Start("grab", controller.WhileActive(), Grab(controller));
    }
    Strip strip;
    for (int i = 0; i < Strip::Count; ++i) {
        strip.Paste(i, view.Shoot(false));
        run(secondsApart);
    }
    return strip.all;
}
