/*
 * Follows one guest with a camera from the moment of leaving the line at a given building. It
 * takes the first park that has the building, adds employees, waits until the celebrations are
 * over and closes the windows. Then it steps the game until somebody at the head of a line there
 * is let go, and takes the pictures of that guest while the park runs on. The building is looked
 * up by the name of its object.
 */
#include "app/gallery/ServiceStrip.h"

#include <memory>

#include "app/benchmarks/GrownPark.h"
#include "app/gallery/Strip.h"
#include "app/game/Game.h"
#include "app/game/GameView.h"
#include "app/player/WindowGuide.h"
#include "config/GameConfig.h"
#include "core/stats/LevelStats.h"
#include "engine/motion/Tweens.h"
#include "park/levels/Level.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/QueueInfo.h"
#include "park/visitors/VisitorInfo.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "view/camera/MCamera.h"

namespace {

constexpr float HalfHeight = 4;   // units that one shows
constexpr int MoreEmployees = 25; // so that nobody waits long

const VisitorInfo& AwaitServedVisitor(GrownPark& park, const BuildingInfo& building) {
    const VisitorInfo* next = nullptr;
    // The subscriptions end with this function, which they must, because their callback writes to
    // a local variable.
    Subscriptions watching;
    for (const QueueInfo* queue : building.Owner().FindAllBelow<QueueInfo>())
        watching.Add(queue->Queue.Removed.Subscribe([&](VisitorInfo* visitor, int place) {
            // Place 0 is the head of the line; whoever leaves from further behind isn't being
            // served. The loop below steps the game until such a guest is found.
            if (place == 0) next = visitor;
        }));
    while (!next) park.game->Step();
    return *next;
}

const BuildingInfo* FindBuilding(const GrownPark& park, const std::string& name) {
    for (const auto& [type, building] : park.CurrentLevel().Buildings)
        if (building->Owner().name == name) return building;
    return nullptr;
}

std::unique_ptr<GrownPark> FirstParkWith(const std::string& name) {
    // How many parks there are is known only from the configuration of a game, so the count starts
    // at 1 to let the first one be made. If it then says 5, numbers 1 to 4 are tried as well. A
    // park without the building is released before the next is made.
    for (int number = 0, parks = 1; number < parks; ++number) {
        auto park = std::make_unique<GrownPark>(1, 40, number);
        if (FindBuilding(*park, name)) return park;
        parks = park->game->process.container.Get<GameConfig>().UniqueLevelAmount();
    }
    throw std::invalid_argument("no park has a " + name);
}

} // namespace

Picture DrawServiceStrip(const std::string& name, double secondsApart, double from) {
    const std::unique_ptr<GrownPark> grown = FirstParkWith(name);
    GrownPark& park = *grown;
    Process& process = park.game->process;
    // The strip copies rows of Side pixels, so the view must deliver just that width.
    process.screen.Size.Set({Strip::Side, Strip::Side});
    GameView view(process, RenderQuality::Picture);
    Reactive<int>& employees = process.container.Get<LevelStats>().EmployeeAmount;
    employees.Set(employees.Get() + MoreEmployees);
    park.Run(30);
    park.Invite(0); // who is new begins to work

    const Level& level = park.CurrentLevel();
    MUI& windows = *level.In().Root().FindBelow<MUI>();
    const auto& celebrations = level.In().container.Get<QueuedEventsController>();
    // Thirty quiet seconds in a row are needed: a celebration after 29 of them starts the count
    // again. After 400 seconds in all it goes on regardless.
    for (int calm = 0, waited = 0; calm < 30 && waited < 400; ++waited) { // a star after the other
        WindowGuide::Leave(windows);
        park.Run(1);
        calm = celebrations.IsCurrentEventGlobal() ? 0 : calm + 1;
    }
    windows.CloseAllWindows(); // it shows people, not the player's screen

    // FirstParkWith has made sure that the building is there, so the pointer isn't null.
    const VisitorInfo& visitor = AwaitServedVisitor(park, *FindBuilding(park, name));

    park.Run(from);

    Object& cameraman = level.In().Root().AddChild("Reporter", false);
    cameraman.SetLocalRotation(Turned({40, 0, 0})); // as the park is seen
    auto& camera = cameraman.Add<Camera>();
    camera._orthographicSize = HalfHeight;
    camera._background = level.In().container.Get<MCamera>().WorldCamera()._background;
    cameraman.SetActive(true);
    Strip strip;
    for (int i = 0; i < Strip::Count; ++i) {
        // This comes before the camera is placed, as the guest's position is read in the next
        // line.
        level.In().container.Get<Tweens>().Show(); // where the guest is by now
        // It aims one unit above the guest's position, from 40 units back along the line of sight.
        // The camera is moved for every picture, so the guest stays in the middle and the ground
        // passes by.
        cameraman.SetPosition(visitor.Owner().Position() + Vec3(0, 1, 0) - 40.f * ForwardOf(cameraman.Rotation()));
        strip.Paste(i, view.Shoot());
        park.Run(secondsApart);
    }
    return strip.all;
}
