/*
 * Puts together a small park in code, inside the scene of scenes/Main, for tests that step the
 * game themselves. Compose runs first, from the constructor's initialisers: it sets the remote
 * values, the services and the saved flags, and then fills the scene. The constructor's body adds
 * a level that isn't active yet, with its entry, exit and camera bounds. Build hangs buildings
 * with their queues and spots below that level, and Open makes it active and current. From then on
 * Until steps the game until a condition holds, and AwaitVisitor builds on it.
 */
#include "support/TestPark.h"

#include "config/GameConfig.h"
#include "engine/content/Services.h"
#include "engine/motion/BezierPath.h"
#include "engine/motion/ShownMotion.h"
#include "engine/motion/Tweens.h"
#include "engine/world/navigation/Ground.h"
#include "park/buildings/BuildingComponent.h"
#include "park/employees/EmployeeSpawnInfo.h"
#include "park/income/MoneyStationInfo.h"
#include "park/levels/Level.h"
#include "park/reception/SReception.h"
#include "park/service/SVisitorLeaveOnServed.h"
#include "park/skins/SkinController.h"
#include "park/skins/window/SelectionSkinController.h"
#include "park/visitors/VisitorFactories.h"
#include "start/process/AddInterface.h"
#include "view/camera/CameraMovementBoundaries.h"

namespace {

LevelConfig PlainPark() {
    LevelConfig config;
    config._stationSequence = {StationType::Reception, StationType::Slide, StationType::Bar};
    config._buildingMaxLvl = 100;
    config.LevelChains = {LevelChain{{StationType::Bar}}};
    for (const StationType type : AllStationTypes) config._buildingsUpgradesConfig.push_back({type, {4}});
    config._levelUpgradesConfig = "config/upgrades/AquaResort";
    config.name = "Test";
    return config;
}

} // namespace

LevelConfig& TestPark::Compose(const Remotes& remotes) {
    // Comes before the services and the scene are made, so that they start with these values in
    // place.
    for (const auto& [key, value] : remotes) SetRemote(key, value);
    AddInterface(*process);
    MakeServices(process->container, "config/Services");
    // A fixed seed makes the random choices repeat from run to run.
    process->random.Seed(1);
    Prefs().SetInt(PrefKeys::GameStartIsEnded, 1);
    Prefs().SetInt(PrefKeys::PushableTutorialShown, 1);
    Prefs().SetInt("MapNewTutor", 1);
    Prefs().SetInt("Pref_loot_box_tutorial_ended", 1);
    Prefs().SetInt("SB_Visited", 1);
    Prefs().SetInt("AssistantOpenTutorial", 1);
    Prefs().SetInt("PrefMetaChecked", 1); // and has no Wharf Street, with which upgrades cost more
    Prefs().SetInt("PrefMetaCheckingResult", 0);
    Prefs().SetString("starter_pack_timer", "Done"); // else it opens with the first box
    // Has to be in place before FillScene, so that the scene is made with the plain park and not
    // with the first level of the game.
    Get<GameConfig>().LevelConfigs.front() = PlainPark();
    scene = &process->scenes.Add("Main");
    FillScene(*scene, "scenes/Main");
    return scene->container.Get<LevelConfig>();
}

// Compose assigns scene while config is being initialised. That works because scene is declared
// before config, so its null default is set earlier and doesn't wipe the pointer; stats follows,
// as it needs what Compose has set up.
TestPark::TestPark(const Remotes& remotes) : config(Compose(remotes)), stats(Get<LevelStats>()) {
    scene->container.Get<VisitorFactoryConfig>()._commonPrefabs.resize(1); // all look alike
    game = &scene->container.Get<MGame>();

    // Starts inactive, so that the test can build everything before Open wakes it.
    Object& ground = scene->Root().AddChild("Level", false);
    level = &ground.Add<Level>();
    ground.Add<Walkable>()._size = {120, 120};
    level->SpawnPoint = Point(ground, "Entry", {0, 0, -40});
    level->ExitPoints = {Point(ground, "Exit", {10, 0, -40})};
    auto& bounds = ground.Add<CameraMovementBoundaries>();
    bounds.BottomLeft = Point(ground, "BottomLeft", {-60, 0, -60});
    bounds.TopRight = Point(ground, "TopRight", {60, 0, 60});
    level->_cameraMovementBoundaries = bounds;
    EmployeeSpawnInfo& employees = ground.Add<EmployeeSpawnInfo>();
    // Eight places in a row at z = -10, two units apart, from x = -8 to x = 6.
    for (int i = 0; i < 8; ++i)
        employees._spawnPoints.push_back(Point(ground, "Employee", {static_cast<float>(i) * 2 - 8, 0, -10}));
}

Object& TestPark::Point(Object& parent, const std::string& name, Vec3 at) {
    Object& point = parent.AddChild(name);
    point.SetLocalPosition(at);
    return point;
}

BuildingInfo& TestPark::Build(const Plan& plan) {
    // The level is in the stats before the building's components are added, so they can find it
    // from the start.
    stats.Station(plan.type).UpgradedLevelNumber.Set(plan.level);
    Object& object = Point(level->Owner(), std::to_string(static_cast<int>(plan.type)), plan.at);
    BuildingInfo& building = object.Add<BuildingInfo>();
    building._stationType = plan.type;
    building.DefaultEmployeeLogic = plan.isServed;
    building.Repeatable = plan.isRepeatable;
    if (plan.hasLooks)
        object.Add<SelectionSkinController>();
    else
        object.Add<ConstSkinController>();
    object.Add<BuildingComponent>();

    Object& line = Point(object, "Queue", {0, 0, -4});
    BezierPath& path = line.Add<BezierPath>();
    // Relative to the queue, which itself begins 4 units south of the building: for one at the
    // origin the line runs from z = -4 to z = -24.
    path._points = {{0, 0, 0}, {0, 0, -20}};
    path._roundness = 0;
    QueueInfo& queue = line.Add<QueueInfo>();
    queue.SetNeedService = plan.isServed;
    queue.PreWaitPoint = Point(object, "StandBy", {4, 0, 0});
    // Called after the defaults are set, so that a test can override them; plan.spot below works
    // the same way for each spot.
    if (plan.queue) plan.queue(queue);

    for (int i = 0; i < plan.spots; ++i) {
        // Spots stand 3 units apart, so three of them are at x = 0, 3 and 6, with the visitor at z
        // = -1 and the employee facing him at z = 1.
        Object& place = Point(object, "Spot", {static_cast<float>(i) * 3, 0, 0});
        StationInfo& station = place.Add<StationInfo>();
        station.VisitorPoint = Point(place, "Visitor", {0, 0, -1});
        station.EmployeePoint = Point(place, "Employee", {0, 0, 1});
        if (plan.earns) place.Add<MoneyStationInfo>();
        if (plan.type == StationType::Reception)
            place.Add<ReceptionStationInfo>();
        else if (plan.isServed && plan.type != StationType::Slide) // who slides is not done yet
            place.Add<VisitorLeaveOnServedInfo>();
        if (plan.spot) plan.spot(station);
    }
    return building;
}

void TestPark::Open() {
    // Active first, so that whatever reacts to the new CurrentLevel meets a level that is awake.
    level->Owner().SetActive(true);
    game->CurrentLevel.Set(level);
}

VisitorInfo& TestPark::AwaitVisitor() {
    // Returns without a step if a visitor is there already; of several, the last in the list is
    // taken.
    Until([this] { return !Infos<VisitorInfo>().empty(); });
    return *Infos<VisitorInfo>().back();
}

void TestPark::LookAtPark() const {
    scene->container.Get<Tweens>().Show();
    const auto& motions = scene->All<ShownMotion>(); // some add others
    // Goes by index and asks for the size each time, because a list that grows during Show would
    // invalidate iterators.
    for (std::size_t i = 0; i < motions.size(); ++i) motions[i]->Show(Now());
}

double TestPark::Until(const std::function<bool()>& holds, double most) {
    const double began = Now();
    // The condition is asked before the time: one that holds at the start gives 0, and one that
    // comes true in the very step that passes `most` still counts.
    while (!holds()) {
        if (Now() - began > most) return -1;
        process->scenes.Step();
    }
    return Now() - began;
}
