#include "app/benchmarks/GrownPark.h"

#include <algorithm>

#include "app/WayToSweetBay.h"
#include "app/game/Game.h"
#include "app/player/WindowGuide.h"
#include "candyshop/island/CandyEventLevel.h"
#include "candyshop/machine/CandyMachineBalanceProvider.h"
#include "candyshop/machine/level/CandyMachineLevelInfo.h"
#include "core/stats/LevelStats.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/scene/Object.h"
#include "engine/world/models/Figure.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/buying/BuildingPurchases.h"
#include "park/employees/EmployeeInfo.h"
#include "park/employees/UnpackingInfo.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "ui/base/MUI.h"
#include "view/camera/CameraMover.h"
#include "view/camera/CameraZoomModule.h"
#include "view/camera/MCamera.h"
#include "view/camera/QuestCameraMover.h"

static constexpr int VisitorsAnEmployee = 3, LongestGrowth = 300 * Clock::StepsPerSecond;

GrownPark::GrownPark(std::uint64_t seed, int visitors, int levelNumber)
    : _seed(seed), _isSweetBay(levelNumber == SweetBay) {
    SaveArrival(_profile.path / "1", _isSweetBay ? 1 : levelNumber);
    if (_isSweetBay) SkipMachineLessons(_profile.path / "1");
    Start();
    Grow();
    Invite(visitors);
}

// In the bay they open the ways to come, too.
static void BuyUpgrades(MLevelUpgrades& upgrades, LevelStats& stats) {
    for (const auto& offered = upgrades.LevelUpgradeSaveLoader().UncompletedUpgrades; !offered.empty();) {
        stats.Money.Set(1e99);
        if (!upgrades.Buy(*offered.front())) throw std::runtime_error("an upgrade can't be bought");
    }
}

// As for a player whose money never ends.
void GrownPark::Grow() {
    const Level& level = CurrentLevel();
    Container& park = level.In().container;
    const auto& purchases = park.Get<BuildingPurchases>();
    LevelStats& stats = game->process.container.Get<LevelStats>();
    const auto isAtTheTop = [most = level.LevelProgression()->MaxBuildingsLevel()](const auto& building) {
        return building.second->BuildingComponent->CurrentLvl() == most;
    };
    for (int steps = 0; !std::ranges::all_of(level.Buildings, isAtTheTop); ++steps) {
        if (steps > LongestGrowth) throw std::runtime_error("a park doesn't grow to its end");
        stats.Money.Set(1e99);
        for (const auto& [type, building] : level.Buildings) {
            purchases.Unlock(*building->BuildingComponent);
            for (bool grows = true; grows;) grows = purchases.Upgrade(*building->BuildingComponent);
        }
        WindowGuide::Leave(park.Get<MUI>());
        game->Step();
    }
    if (_isSweetBay) BuyUpgrades(park.Get<MLevelUpgrades>(), stats);
    stats.Money.Set(0);
}

GrownPark::~GrownPark() { game.reset(); }

void GrownPark::Start() {
    GameOptions options;
    const std::filesystem::path last = _profile.path / std::to_string(_starts),
                                next = _profile.path / std::to_string(++_starts);
    if (game) { // what it saves while it ends comes too late
        std::filesystem::copy(last, next, std::filesystem::copy_options::recursive);
        options.clock = WallClock{game->process.clock.Now(), {}};
        game.reset();
        std::filesystem::remove_all(last);
    } else {
        options.clock = WallClock::Read(_isSweetBay ? FirstDayOfSweetBay : "2026-03-05 14:07:09 +00:00");
    }
    options.profile = next;
    options.seed = _seed + static_cast<std::uint64_t>(_starts) * 1000;
    game = std::make_unique<Game>(options);
    game->BeginInPark();
    if (!_isSweetBay) return;
    GoToSweetBay(*game, Difficulty::Normal);
    SpendTokens();
}

void GrownPark::Run(double seconds) {
    for (auto i = std::llround(seconds * Clock::StepsPerSecond); i > 0; --i) game->Step();
}

Level& GrownPark::CurrentLevel() const {
    for (const auto& scene : game->process.scenes.All())
        if (const MGame* park = scene->Root().FindBelow<MGame>()) return park->LevelNow();
    throw std::logic_error("no park runs");
}

void GrownPark::LookFromAfar() {
    Container& park = CurrentLevel().In().container;
    const MCamera& camera = park.Get<MCamera>();
    camera.ZoomModule().SetFOV(camera.ZoomModule().MaxFOV);
    for (int i = 0; i < 10; ++i) {
        WindowGuide::Leave(park.Get<MUI>());
        Run(1);
    }
    const auto& people = CurrentLevel().In().All<Figure>(); // a wide window doesn't show them all
    Vec3 middle(0);
    for (const Figure* person : people) middle += person->Owner().Position() / static_cast<float>(people.size());
    camera.CameraMover().BlendToTarget(camera.QuestCameraMover().GetCameraTarget(middle));
    Run(2);
}

void GrownPark::SpendTokens() const {
    const Level& bay = CurrentLevel();
    auto& tokens = bay.In().container.Get<CandyMachineBalanceProvider>();
    while (tokens.TotalTokenAmount() > 0) tokens.RemoveToken();
    dynamic_cast<const CandyEventLevel&>(bay).CandyMachineLevel().Quitted.Raise();
}

void GrownPark::Invite(int visitors) const {
    LevelStats& stats = game->process.container.Get<LevelStats>();
    stats.EmployeeAmount.Set(stats.EmployeeAmount.Get() + visitors / VisitorsAnEmployee);
    stats.VisitorAmount.Set(stats.VisitorAmount.Get() + visitors);
    for (EmployeeInfo* hired : game->process.infos.OfType<EmployeeInfo>())
        hired->UnpackingInfo->UnpackingParams.Set(UnpackingInfo::UnpackedUnpackingParams);
}
