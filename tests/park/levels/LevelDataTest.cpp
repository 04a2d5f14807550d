/*
 * Checks the configured parks against the rules the game relies on: points that can be walked to,
 * camera views, room in lines, zones, routes, prices and stars. Both suites run once for each park
 * index, counted from the files in the assets folder. The first fixture builds the park and keeps
 * references into it, and gtest makes a new fixture for each test, so a changed screen size or
 * camera doesn't carry over. Most tests walk the level's buildings, the zones of its progression
 * or the lines in the process. The second suite builds its own park and adds up whether the stars
 * suffice.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <map>
#include <set>

#include "app/benchmarks/GrownPark.h"
#include "app/game/Game.h"
#include "config/GameConfig.h"
#include "config/prices/IBalanceConfig.h"
#include "engine/world/models/ModelBounds.h"
#include "engine/world/navigation/NavMesh.h"
#include "engine/world/navigation/Navigation.h"
#include "park/aerotube/AerotubeStationInfo.h"
#include "park/brooms/BroomStationInfo.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/buying/BuildingUpgradeUI.h"
#include "park/carousel/CarouselBuildingInfo.h"
#include "park/characters/Tube.h"
#include "park/climbing/ClimbingStationInfo.h"
#include "park/employees/EmployeeSpawnInfo.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/RunningLevel.h"
#include "park/selfservice/LimitedUsesStationInfo.h"
#include "park/slides/SlideCannonTransporter.h"
#include "park/slides/SlideStationInfo.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/QueueInfo.h"
#include "park/stations/StationInfo.h"
#include "park/tubes/TubeBuildingInfo.h"
#include "park/tubes/TubeStationInfo.h"
#include "view/camera/CameraMovementBoundaries.h"
#include "view/camera/CameraMover.h"
#include "view/camera/CameraZoomModule.h"
#include "view/camera/MCamera.h"

// What no type can say about the content of a park.
namespace {

// Counts directory entries from the first to the default-constructed end iterator, so with six
// files the result is 5 and the suites run for 0 to 4. Whatever else is put into that folder
// counts as a park too. It is called while gtest registers the suites, before a fixture exists.
int Parks() {
    const std::filesystem::directory_iterator files(AssetsFolder() / "config/parks");
    return static_cast<int>(std::distance(files, {})) - 1; // Sweet Bay has rules of its own
}

// Members are initialised in the order they are declared, and those below the park are taken from
// it directly or through one another. Keep the park first and a source above what is read from it.
struct LevelDataTest : testing::TestWithParam<int> {
    GrownPark park{1, 0, GetParam()};
    Process& process = park.game->process;
    Level& level = park.CurrentLevel();
    const GameConfig& game = process.container.Get<GameConfig>();
    // With at(), an index that has a file but no entry in the configuration throws while the
    // fixture is made, instead of reading past the end.
    const LevelConfig& config = game.LevelConfigs.at(static_cast<std::size_t>(GetParam()));
    const LevelProgression& zones = *level.LevelProgression();
};

// Looks for a way from where guests appear to each place where somebody has to stand. That a way
// is found isn't enough: its last point must also lie within 0.6 units of the goal, so a way that
// ends at a fence before it fails.
TEST_P(LevelDataTest, EveryPointCanBeWalkedTo) {
    const NavMesh& ground = *level.In().container.Get<Navigation>().Mesh();
    // In a lambda a failed ASSERT leaves only the lambda: way.back() isn't reached with an empty
    // way, and the remaining points are still checked.
    const auto check = [&](const std::string& what, Vec3 place) {
        std::vector<Vec3> way;
        ground.FindWay(level.SpawnPoint->Position(), place, way);
        ASSERT_FALSE(way.empty()) << what;
        EXPECT_LT(glm::distance(way.back(), place), 0.6f) << what << " at " << place.x << ", " << place.z;
    };
    const auto checkPoint = [&](const std::string& what, const Ref<Object>& point) { check(what, point->Position()); };
    for (const auto& exit : level.ExitPoints) checkPoint("exit", exit);
    for (const auto& point : level.Owner().Find<EmployeeSpawnInfo>()->_spawnPoints) checkPoint("first place", point);
    for (const auto& [type, building] : level.Buildings) {
        const std::string& name = building->Owner().name;
        const bool isCarousel = building->Owner().Find<CarouselBuildingInfo>();
        for (const StationInfo* spot : building->Stations) {
            const std::string here = name + ' ' + spot->Owner().name;
            checkPoint(here + ", guest", spot->VisitorPoint);
            // Of a carousel only the first station's employee point is checked; its other stations
            // need just a guest point within reach.
            if (!isCarousel || spot == building->Stations.front()) checkPoint(here + ", employee", spot->EmployeePoint);
            if (const auto* rack = spot->Owner().Find<TubeStationInfo>())
                checkPoint(here + ", filling", rack->NewTubesEmployeePoint);
            // A slide adds the place for used tubes and, only where guests change over by cannon,
            // the point at part 1 of the path ashore.
            if (const auto* slide = spot->Owner().Find<SlideStationInfo>()) {
                checkPoint(here + ", used tubes", slide->UsedTubesPoint);
                if (slide->UseCannonTransition)
                    check(here + ", ashore", slide->SlideCannonTransporter->_ashorePath.Path->AtPart(1).point);
            }
        }
        for (const QueueInfo* queue : building->Owner().FindAllBelow<QueueInfo>()) {
            if (queue->SetNeedService) checkPoint(name + ", stand-by", queue->PreWaitPoint);
            // A line with arguing has a set number of places. Others are tried for twelve: with
            // 1.5 units between guests the last one is looked up 11 * 1.5 = 16.5 units along the
            // path.
            const int most = queue->UseArguing ? queue->ArguingAmount : 12;
            for (int i = 0; i < most; ++i)
                check(name + ", place in the line",
                      queue->QueuePath->AtDistance(queue->QueueDistance * static_cast<float>(i)).point);
        }
    }
}

// Below the counters and above the buttons: nobody has to look for what is new. On a phone what already earns isn't cut
// at the sides.
TEST_P(LevelDataTest, EachZoneIsClearOfButtonsInItsFirstView) {
    // The band in which a new lot must lie is given in parts of the height from the bottom. On the
    // 1080 by 1920 screen 0.23 to 0.86 means from about pixel 442 to pixel 1651.
    struct Shape {
        Vec2 size;
        float lowest, highest; // of its height
    };
    const MCamera& camera = level.In().container.Get<MCamera>();
    CameraZoomModule& zoom = camera.ZoomModule();
    const Quat turn = camera.MainCamera().Owner().Rotation();
    for (const Shape& shape :
         {Shape{{1080, 1920}, 0.23f, 0.86f}, {{1024, 768}, 0.15f, 0.9f}, {{1920, 1080}, 0.08f, 0.95f}}) {
        process.screen.Size.Set(shape.size);
        // Collects the bounds of lots over the zones and is emptied only for the next screen
        // shape. The view of the third zone is thus also checked for the lots of the first two.
        // The key is the lot's name, so lots need different names to be checked separately.
        std::map<std::string, Mesh::Box> open;
        for (const auto& zone : zones._buildingUnlockDatas) {
            CameraMovementBoundaries& view = *zone.CameraMovementBoundaries;
            // The order matters: the zoom takes its limits and default size from this zone's view,
            // and the mover is set up once more after that, because where it rests depends on how
            // much of the park is shown.
            camera.CameraMover().Initialize(view);
            zoom.Initialize(view);
            zoom.SetFOV(zoom.GetDefaultFOV(view));
            camera.CameraMover().Initialize(view); // with that size
            const Vec3 eye = camera.CameraMover().Target();
            for (const auto& building : zone.LevelProgressionBuildingInfos) {
                const Object& lot = building->Owner();
                open[lot.name] = BoundsOf(lot, level.In().Root());
                // Projects the way from the camera's target to the lot on the camera's up
                // direction. TargetFOV is half the height of the view, so dividing by twice that
                // and adding 0.5 gives 0 at the bottom and 1 at the top. A lot 5 units up with a
                // TargetFOV of 10 is at 5 / 20 + 0.5 = 0.75, inside each of the three bands.
                const float seen = glm::dot(lot.Position() - eye, turn * Vec3(0, 1, 0)) / (2 * zoom.TargetFOV()) + 0.5f;
                EXPECT_TRUE(seen > shape.lowest && seen < shape.highest)
                    << shape.size.x << ", " << zone.ZoneName << ", " << lot.name << ": " << seen;
            }
            // Only the upright phone goes on to the check of the sides; the other two shapes are
            // wider than high.
            if (shape.size.x > shape.size.y) continue;
            // Half the width of the view in units: a TargetFOV of 16 at 1080 by 1920 gives 16 *
            // 0.5625 = 9, so bounds must stay within 9 units of the target along the world's x
            // axis.
            const float side = zoom.TargetFOV() * process.screen.Aspect();
            for (const auto& [name, bounds] : open)
                EXPECT_TRUE(bounds.low.x > eye.x - side && bounds.high.x < eye.x + side)
                    << zone.ZoneName << ", " << name;
        }
    }
}

// The counters of a wide window cover the left of the park, where buildings stand: each has its mark clear of them when
// it is new.
TEST_P(LevelDataTest, AWideWindowRestsWithNothingNewUnderTheCounters) {
    // At 1600 by 900 that is the corner left of pixel 272 and above pixel 756, counted from the
    // bottom.
    static constexpr Vec2 Counters(0.17f, 0.84f); // they lie left of there and above, in parts of the screen
    process.screen.Size.Set({1600, 900});
    const MCamera& camera = level.In().container.Get<MCamera>();
    for (const auto& zone : zones._buildingUnlockDatas) {
        CameraMovementBoundaries& view = *zone.CameraMovementBoundaries;
        camera.CameraMover().Initialize(view);
        camera.ZoomModule().Initialize(view);
        camera.ZoomModule().SetFOV(camera.ZoomModule().GetDefaultFOV(view));
        camera.CameraMover().Initialize(view); // with that size
        // The positions below are measured from the camera object itself and not from the mover's
        // target, so the camera has to be at its target already, without waiting for it to glide
        // there.
        camera.CameraMover().ForceIntoPosition(camera.CameraMover().Target());
        const Object& eye = camera.MainCamera().Owner();
        const float size = 2 * camera.ZoomModule().TargetFOV();
        for (const auto& building : zone.LevelProgressionBuildingInfos) {
            // Takes the top of the building, where its mark hangs, and not the lot's position: a
            // high building can reach under the counters though its foot is far below them.
            const Vec3 way = building->Owner().Find<BuildingUpgradeUI>()->TopOfBuilding() - eye.Position();
            // Both parts run from 0 to 1 across the screen. With a size of 20 and an aspect of 16
            // / 9, a mark 12 units to the left and 7.5 up comes to x = 0.1625 and y = 0.875, which
            // is under the counters and fails.
            const float x = glm::dot(way, eye.Rotation() * Vec3(1, 0, 0)) / size / process.screen.Aspect() + 0.5f;
            const float y = glm::dot(way, eye.Rotation() * Vec3(0, 1, 0)) / size + 0.5f;
            // A mark above the upper edge, with y of 1 or more, is let pass, since the counters
            // don't cover it there.
            EXPECT_FALSE(x < Counters.x && y > Counters.y && y < 1)
                << zone.ZoneName << ", " << building->Owner().name << ": " << x << ", " << y;
        }
    }
}

// Offers, events and gifts lie at the right edge of the screen: the park can be pulled out from under them.
TEST_P(LevelDataTest, NoBuildingIsStuckBelowTheButtonsAtTheEdge) {
    static constexpr float Buttons = 0.83f; // of a phone's width; there they begin
    const MCamera& camera = level.In().container.Get<MCamera>();
    // The last zone's view is used, for the buildings of the whole park.
    CameraMovementBoundaries& view = *zones._buildingUnlockDatas.back().CameraMovementBoundaries;
    camera.CameraMover().Initialize(view);
    camera.ZoomModule().Initialize(view);
    camera.ZoomModule().SetFOV(camera.ZoomModule().GetDefaultFOV(view));
    const float width = 2 * camera.ZoomModule().TargetFOV() * process.screen.Aspect();
    // An x of 1000 lies far outside, so clamping it gives the farthest the camera can go to the
    // right. With that at 11 and a width of 12, a building that ends at 14 is at 3 / 12 + 0.5 =
    // 0.75 and clear of the buttons; one that ends at 15 is at 0.833 and fails.
    const float farthest = camera.CameraMover().ClampTarget({1000, 0, 0}).x;
    for (const auto& [type, building] : level.Buildings)
        EXPECT_LT((BoundsOf(building->Owner(), level.In().Root()).high.x - farthest) / width + 0.5f, Buttons)
            << building->Owner().name;
}

// A guest stands on each place of a line: it must be long enough.
TEST_P(LevelDataTest, LinesHaveRoomForAllThatMayWait) {
    // Between n guests there are n - 1 gaps: five guests at 1.5 units need a path of at least 6.
    // Lines without arguing have no set number and are skipped.
    for (const QueueInfo* queue : process.infos.OfType<QueueInfo>())
        if (queue->UseArguing)
            EXPECT_GE(queue->QueuePath->Length(), queue->QueueDistance * static_cast<float>(queue->ArguingAmount - 1))
                << queue->BuildingInfo->Owner().name;
}

// Gathers the places in lines first and the points of stations after them, then measures pairs.
// Guests in lines are held against each other and against stations, while two stations are never
// compared.
TEST_P(LevelDataTest, NobodyWaitsInSomebodyElse) {
    static constexpr float Width = 1; // units, with some air
    std::vector<std::pair<std::string, Vec3>> places;
    for (const QueueInfo* queue : process.infos.OfType<QueueInfo>()) {
        // Six places stand for a line without a set number, fewer than the twelve that are tried
        // for walking.
        const int most = queue->UseArguing ? queue->ArguingAmount : 6;
        for (int i = 0; i < most; ++i)
            places.emplace_back(fmt::format("{}, place {} in the line", queue->BuildingInfo->Owner().name, i),
                                queue->QueuePath->AtDistance(queue->QueueDistance * static_cast<float>(i)).point);
    }
    // Marks the border in the list: entries before it are places in lines, those after it are
    // points at stations. Stations may lack one of the two points, and then nothing is added for
    // it.
    const std::size_t waiting = places.size();
    for (const auto& [type, building] : level.Buildings)
        for (const StationInfo* spot : building->Stations)
            for (const auto& point : {spot->EmployeePoint, spot->VisitorPoint})
                if (point)
                    places.emplace_back(fmt::format("{}, spot {}", building->Owner().name, spot->Owner().name),
                                        point->Position());
    // Starting j behind i looks at each pair once. With 8 places in lines and 5 points at stations
    // that makes 28 pairs among the lines and 40 between lines and stations.
    for (std::size_t i = 0; i < waiting; ++i)
        for (std::size_t j = i + 1; j < places.size(); ++j) {
            const float apart = glm::distance(places[i].second, places[j].second);
            // Two places are either the same or a full width apart: 0.005 and 1.0 pass, 0.4 fails.
            const bool isSamePlace = apart < 0.01f; // the first in the line is at the spot
            EXPECT_TRUE(isSamePlace || apart >= Width) << places[i].first << " and " << places[j].first;
        }
}

// Holds three lists against each other: the sequence of stations in the configuration, the
// buildings in the zones, and the routes that guests take. A type added to one of them has to be
// added to the others as well.
TEST_P(LevelDataTest, EachStationHasItsBuildingItsZoneAndARoute) {
    const auto& sequence = config._stationSequence;
    ASSERT_GE(sequence.size(), 2);
    EXPECT_EQ(sequence[0], StationType::Reception);
    EXPECT_EQ(sequence[1], StationType::Slide);
    // A set drops duplicates, so equal sizes mean that no type is listed twice. Together with the
    // equal number of buildings and the lookup of each type below, the park has exactly the
    // buildings of the sequence.
    EXPECT_EQ(std::set(sequence.begin(), sequence.end()).size(), sequence.size());
    EXPECT_EQ(level.Buildings.size(), sequence.size());
    // Multisets keep repeats, which lets the count further down notice a building that belongs to
    // two zones.
    std::multiset<StationType> inZones, onRoutes;
    for (const auto& zone : zones._buildingUnlockDatas)
        for (const auto& building : zone.LevelProgressionBuildingInfos)
            inZones.insert(building->BuildingInfo->StationType());
    for (const LevelChain& route : config.LevelChains) {
        onRoutes.insert(route.Chain.begin(), route.Chain.end());
        // A guest's route passes the slide exactly once, neither skipping it nor coming back to
        // it.
        EXPECT_EQ(std::count(route.Chain.begin(), route.Chain.end(), StationType::Slide), 1);
        const auto tubes = std::find(route.Chain.begin(), route.Chain.end(), StationType::Tubes);
        if (tubes != route.Chain.end()) EXPECT_EQ(*(tubes + 1), StationType::Slide) << "tubes are for the slide";
    }
    for (const StationType type : sequence) {
        ASSERT_TRUE(level.Buildings.contains(type)) << static_cast<int>(type);
        EXPECT_EQ(inZones.count(type), 1) << level.Buildings.at(type)->Owner().name;
        // The comparison works both ways: each other type must be on at least one route, and the
        // reception must be on none.
        EXPECT_EQ(onRoutes.contains(type), type != StationType::Reception) << level.Buildings.at(type)->Owner().name;
    }
}

// Beside its name stands that of the building which the picture shows.
TEST_P(LevelDataTest, EachZonesPictureIsThatOfABuildingThere) {
    const RunningLevel& running = level.In().container.Get<RunningLevel>();
    for (const auto& zone : zones._buildingUnlockDatas)
        EXPECT_TRUE(std::ranges::any_of(zone.LevelProgressionBuildingInfos, [&](const auto& building) {
            // An icon named "bar/Juice" needs a building whose picture is "models/bar/Juice". One
            // match in the zone is enough.
            return running.PictureOf(building->BuildingInfo->StationType(), 0) == "models/" + zone.Icon.name;
        })) << zone.ZoneName;
}

// The first two prices must be zero and the next two together at most 9, so 4 and 5 pass but 5 and
// 5 don't. The first zone must also allow level 3, or those upgrades couldn't be bought there.
TEST_P(LevelDataTest, ANewPlayerCanAffordTheFirstLevels) {
    const auto& prices =
        level.In().container.Get<RunningLevel>().Balance().GetValueConfig(StationType::Reception).PriceValueConfig();
    EXPECT_EQ(prices.GetUpgradePrice(0, 0, 0), 0);
    EXPECT_EQ(prices.GetUpgradePrice(1, 0, 0), 0);
    EXPECT_LE(prices.GetUpgradePrice(0, 1, 0) + prices.GetUpgradePrice(0, 2, 0), 9);
    EXPECT_GE(zones._buildingUnlockDatas.front().MaxLevel, 3);
}

TEST_P(LevelDataTest, BuildingsFitTheirRules) {
    for (const auto& [type, building] : level.Buildings) {
        SCOPED_TRACE(building->Owner().name);
        // Opening spots stops at the fourth stage, so a fifth station in the content would stay
        // shut for good. The next check expects the grown park to have opened each one there is.
        EXPECT_LE(building->Stations.size(), 4) << "more never open";
        EXPECT_EQ(building->UnlockedStations(), static_cast<int>(building->Stations.size()));
        const bool isSelfService = building->Owner().FindBelow<LimitedUsesStationInfo>();
        const auto* tubes = building->Owner().Find<TubeBuildingInfo>();
        // The flag must agree in both directions: set for a plain building, and not set as soon as
        // one of the special kinds is found on the building or at its stations.
        EXPECT_EQ(building->DefaultEmployeeLogic, !isSelfService && !tubes &&
                                                      !building->Owner().Find<CarouselBuildingInfo>() &&
                                                      !building->Owner().FindBelow<AerotubeStationInfo>() &&
                                                      !building->Owner().FindBelow<ClimbingStationInfo>() &&
                                                      !building->Owner().FindBelow<BroomStationInfo>());
        for (const StationInfo* spot : building->Stations) {
            if (tubes) EXPECT_FALSE(building->Repeatable || spot->QueueInfo->SetNeedService);
            if (const auto* slide = spot->Owner().Find<SlideStationInfo>()) {
                // Counts the parts of the path whose trigger is one of those passed. Slide and Fly
                // are counted together, so a path needs one or the other: Slide and Fall pass,
                // while Slide, Fly and Fall give 2 and fail.
                const auto count = [&](auto... triggers) {
                    return std::count_if(slide->NoTubePath.begin(), slide->NoTubePath.end(),
                                         [&](const auto& part) { return ((part.Trigger == triggers) || ...); });
                };
                EXPECT_EQ(count(PathTriggerType::Slide, PathTriggerType::Fly), 1);
                EXPECT_EQ(count(PathTriggerType::Fall), 1);
                if (type == StationType::Slide)
                    EXPECT_FALSE(spot->QueueInfo->UseArguing) << "who left would carry a tube out of the park";
            }
        }
    }
    // A new tube has to hang at the place its own index names, so a tube with index 2 belongs
    // under the third parent. An index outside the list makes at() throw.
    for (const TubeStationInfo* rack : process.infos.OfType<TubeStationInfo>())
        for (const Ref<Tube>& tube : rack->_initialTubes)
            if (tube->State.Get() == TubeState::New) // and not with a guest
                EXPECT_EQ(tube->Owner().Parent(), rack->NewTubeParents.at(static_cast<std::size_t>(tube->Index)).Get());
}

// The end of the range is left out: with five parks the indexes are 0 to 4.
INSTANTIATE_TEST_SUITE_P(Parks, LevelDataTest, testing::Range(0, Parks()));

// Has no members, unlike the fixture above: its test builds the park itself and needs only the
// progression, the configuration and the texts.
struct ZonesTest : testing::TestWithParam<int> {};

// Supposes that the buildings opened so far stand at the top level of their zone, and asks whether
// their stars reach the threshold of the next zone. If not, a player would be stuck with nothing
// left to upgrade.
TEST_P(ZonesTest, EachCanEarnTheNext) {
    const GrownPark park(1, 0, GetParam());
    const LevelProgression& zones = *park.CurrentLevel().LevelProgression();
    const auto& config = park.game->process.container.Get<GameConfig>();
    Texts& texts = park.game->process.texts;
    EXPECT_TRUE(texts.Has(zones._parkName));
    for (const BuildingUnlockLevelData& zone : zones._buildingUnlockDatas) EXPECT_TRUE(texts.Has(zone.ZoneName));
    const auto& stars = zones._levelStarsDatas;
    // Thresholds are read one entry ahead of the zones, so there must be at least one more of them
    // than zones. The first is 0, which opens the first zone without a star.
    ASSERT_GE(stars.size(), 2);
    EXPECT_EQ(stars.front().StarsAmount, 0);
    int buildings = 0;
    for (std::size_t i = 0; i < zones._buildingUnlockDatas.size(); ++i) {
        const BuildingUnlockLevelData& zone = zones._buildingUnlockDatas[i];
        buildings += static_cast<int>(zone.LevelProgressionBuildingInfos.size());
        // With three buildings and 4 stars for each at the zone's top level, the first park may
        // ask for up to 12 stars and later parks for up to 8, as one building is left out there.
        const int leftAlone = GetParam() == 0 ? 0 : 1; // by players whom no lesson leads any more
        EXPECT_GE((buildings - leftAlone) * config.GetStarsForLevel(zone.MaxLevel), stars.at(i + 1).StarsAmount)
            << zone.ZoneName;
        if (i > 0) EXPECT_GE(zone.MaxLevel, zones._buildingUnlockDatas[i - 1].MaxLevel) << zone.ZoneName;
    }
    // Thresholds must rise strictly: two equal ones would open two zones with the same star.
    for (std::size_t i = 1; i < stars.size(); ++i) EXPECT_GT(stars[i].StarsAmount, stars[i - 1].StarsAmount);
    EXPECT_GE(buildings * config.GetStarsForLevel(zones.MaxBuildingsLevel()), stars.back().StarsAmount)
        << "it can be completed";
    // The last level must bring a star of its own: 5 stars at the top and 5 one level below would
    // fail.
    const int top = zones.MaxBuildingsLevel();
    EXPECT_GT(config.GetStarsForLevel(top), config.GetStarsForLevel(top - 1)) << "only a star completes a park";
}
INSTANTIATE_TEST_SUITE_P(Parks, ZonesTest, testing::Range(0, Parks()));

} // namespace
