/*
 * Plays the introduction in a whole Game, from the first coins to the first visitors, and checks
 * what survives a new start. Each test has a profile folder of its own; Start drops the running
 * game and loads another from the same folder, and waits until a park is there. Wait runs a fixed
 * time and Until runs to a condition, both step by step. Build and ImproveReception act on the
 * building components directly, with the price taken by Pay, and the tests then look at money,
 * arrows, visitors and windows.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "app/player/WindowGuide.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "engine/world/camera/Camera.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/marks/BuildingUI.h"
#include "park/buildings/marks/CountableTutorialArrow.h"
#include "park/characters/CharacterInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "park/employees/UnpackingInfo.h"
#include "park/introduction/SGameStart.h"
#include "park/levels/GameStartEnd.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/skins/SkinController.h"
#include "park/skins/window/BuildingSkinCard.h"
#include "park/skins/window/UIBuildingSkinsWindow.h"
#include "park/stations/BuildingInfo.h"
#include "park/visitors/VisitorInfo.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "support/PassingFolder.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"
#include "view/camera/MCamera.h"
#include "view/tapping/MouseClickableRaycaster.h"

namespace {

struct IntroductionTest : testing::Test {
    // Declared before the game, so it is destroyed after it and the game never outlives its folder
    // object.
    PassingFolder profile;
    std::unique_ptr<Game> game;

    IntroductionTest() {
        // Written before Start, because the game gets this folder when it is made. The stream is a
        // temporary, so the file is closed by the end of the line.
        std::ofstream(profile.path / "remote.json") << R"({"use_meta": false})"; // else prices have fractions
        Start();
    }
    void Start(Vec2 screen = {720, 1280}) {
        // The old game has to be gone before the new one is made; the assignment alone would build
        // the new one while the old still uses the same profile.
        game.reset();
        game = std::make_unique<Game>(
            GameOptions{.profile = profile.path, .seed = 1, .clock = WallClock::Read("2026-03-05 14:07:09 +00:00")});
        // Set before Begin, so that the game starts in this shape and doesn't meet it as a later
        // change.
        game->process.screen.Size.Set(screen);
        game->Begin();
        while (!SensiblePlayer::FindPark(*game)) game->Step();
        Wait(0.1);
    }
    void Wait(double seconds) {
        // Rounded, not cut off, since a product just below a whole number would otherwise lose a
        // step.
        for (long i = 0; i < std::lround(seconds * Clock::StepsPerSecond); ++i) game->Step();
    }
    // The condition is checked before each step, so one that already holds costs no time. The
    // result is false once more than the given seconds have passed.
    bool Until(const std::function<bool()>& holds, double most = 20) {
        for (double passed = 0; !holds(); passed += 1.0 / Clock::StepsPerSecond) {
            if (passed > most) return false;
            game->Step();
        }
        return true;
    }
    // This needs a park, which Start makes sure of. References taken from here end with the next
    // Start, so they must be fetched again after it.
    template <class T>
    T& Of() {
        return SensiblePlayer::FindPark(*game)->container.Get<T>();
    }
    BuildingComponent& Building(StationType type) {
        return *Of<MGame>().LevelNow().Buildings.at(type)->BuildingComponent;
    }
    double Money() { return Of<LevelStats>().Money.Get(); }
    std::size_t Visitors() const { return game->process.infos.OfType<VisitorInfo>().Count(); }
    bool IsEnded() { return IsGameStartEnded(Of<PrefsManager>(), Of<GameStats>(), Of<LevelStats>()); }
    std::size_t Pointers() { // at marks of buildings that can be improved
        return SensiblePlayer::FindPark(*game)->All<CountableTutorialArrow>().size();
    }
    std::vector<UIArrow*> Arrows() { return Of<MUI>().OverPark().Owner().FindAllBelow<UIArrow>(); }

    // Unlock and Upgrade on the component take no money themselves, so a test that cares about the
    // money pays here.
    void Pay(double price) { Of<LevelStats>().Money.Set(Money() - price); }
    // Unlocks without paying. Any window that asks for a look is left on every step, because the
    // level may rise only after the choice.
    void Build(StationType type) {
        BuildingComponent& building = Building(type);
        building.Unlock();
        EXPECT_TRUE(Until([&] {
            WindowGuide::Leave(Of<MUI>()); // the first look will do
            return building.CurrentLvl() == 1;
        })) << static_cast<int>(type);
    }
    void ImproveReception() {
        BuildingComponent& reception = Building(StationType::Reception);
        // The price has to be read and paid before the upgrade, as it depends on the level: the
        // first time it is 3, the second time 4.
        Pay(reception.NextUpgradeCost());
        reception.Upgrade();
    }
};

TEST_F(IntroductionTest, ANewPlayerBuildsTheReceptionAndTheSlideBeforeAnybodyComes) {
    // The 9 coins just cover the introduction: the reception is free, its two improvements cost 3
    // and 4, and 2 are left.
    EXPECT_EQ(Money(), 9);
    EXPECT_EQ(Arrows().size(), 1); // over the reception
    Wait(30);
    EXPECT_EQ(Visitors(), 0);

    EXPECT_EQ(Building(StationType::Reception).NextUpgradeCost(), 0);
    Build(StationType::Reception);
    EXPECT_TRUE(Arrows().empty());
    const CharacterInfo& employee = *(*game->process.infos.OfType<EmployeeInfo>().begin())->CharacterInfo;
    // Walking is awaited first, so that an employee who sleeps before setting off can't be taken
    // for one who has arrived.
    ASSERT_TRUE(Until([&] { return employee.State.Get() == CharacterState::Walking; }));
    ASSERT_TRUE(Until([&] { return employee.State.Get() == CharacterState::Sleeping; }));

    EXPECT_EQ(Pointers(), 1);

    ImproveReception();
    EXPECT_EQ(Money(), 6);
    ImproveReception();
    EXPECT_EQ(Money(), 2);
    // The introduction ends about half a second after the second improvement: not yet at 0.45 s,
    // but by 0.55 s. The slide can be bought from the same moment.
    Wait(0.45);
    EXPECT_FALSE(IsEnded());
    EXPECT_FALSE(Building(StationType::Slide).BuildingInfo->BigUnlocked.Get());
    Wait(0.1);
    EXPECT_TRUE(IsEnded());
    EXPECT_TRUE(Building(StationType::Slide).BuildingInfo->BigUnlocked.Get());
    EXPECT_EQ(Arrows().size(), 1);
    // The end of the introduction alone brings nobody in this session. Visitors come within 3 s of
    // the slide being built.
    Wait(30);
    EXPECT_EQ(Visitors(), 0);

    EXPECT_EQ(Building(StationType::Slide).NextUpgradeCost(), 0);
    Build(StationType::Slide);
    EXPECT_TRUE(Until([&] { return Visitors() > 0; }, 3));
    EXPECT_EQ(Pointers(), 0);
}

TEST_F(IntroductionTest, WhoStandsAtTheDeskCanBeTappedOverIt) {
    Build(StationType::Reception);
    const CharacterInfo& employee = *(*game->process.infos.OfType<EmployeeInfo>().begin())->CharacterInfo;
    ASSERT_TRUE(Until([&] { return employee.State.Get() == CharacterState::Walking; }));
    ASSERT_TRUE(Until([&] { return employee.State.Get() == CharacterState::Sleeping; }));
    Wait(1);
    const MCamera& camera = Of<MCamera>();
    // Turns a point in the park into one on the screen and asks what a tap there would hit.
    const auto touchedAt = [&](Vec3 inPark) {
        return camera.MouseClickableRaycaster().TouchedAt(camera.WorldCamera().WorldToScreen(inPark));
    };
    const Object& desk = Building(StationType::Reception).Owner();
    // Offsets from the feet, the desk or the icon. The employee is to be hit at 1.5 and still at
    // 2.25, above the head, while the awning at 3.5 belongs to the desk.
    const Vec3 overMark{0, 0.8f, 0}, head{0, 1.5f, 0}, overHead{0, 2.25f, 0}, awning{0, 3.5f, 0.6f};
    EXPECT_EQ(touchedAt(employee.Owner().Position() + head), &employee.Owner());
    EXPECT_EQ(touchedAt(employee.Owner().Position() + overHead), &employee.Owner()) << "a finger trembles";
    EXPECT_EQ(touchedAt(desk.Position() + Vec3(0, 0.5f, 0)), &desk);
    EXPECT_EQ(touchedAt(desk.Position() + awning), &desk);
    EXPECT_EQ(touchedAt(Building(StationType::Reception).UpgradeUI->_iconParent->Position() + overMark), &desk);
}

TEST_F(IntroductionTest, AnArrowPointsAtTheFirstBoxOfAllAndAtNoOther) {
    const std::size_t others = Arrows().size();
    // Each round adds two helpers. The first round must show one arrow for its two boxes, the
    // second none at all.
    for (const std::size_t arrows : {1, 0}) {
        auto& helpers = Of<LevelStats>().EmployeeAmount;
        helpers.Set(helpers.Get() + 2);
        Wait(30);
        EXPECT_EQ(Arrows().size(), others + arrows);
        // Whatever is still packed is opened here, which removes the arrow and lets the next round
        // start without old boxes.
        for (UnpackingInfo* box : game->process.infos.OfType<UnpackingInfo>())
            if (!box->UnpackingParams.Get().IsUnpacked)
                box->UnpackingParams.Set(UnpackingInfo::UnpackedUnpackingParams);
        Wait(0.1);
        EXPECT_EQ(Arrows().size(), others);
    }
}

TEST_F(IntroductionTest, WhoLeavesBeforeTheSlideFindsAParkThatIsOpen) {
    Build(StationType::Reception);
    ImproveReception();
    ImproveReception();
    ASSERT_TRUE(Until([&] { return IsEnded(); }));
    // Without a new start 30 s bring nobody before the slide is built. After one, visitors must
    // come within 2 s, and the level of 3 and the 2 coins must have been kept.
    Start(); // as after a crash
    EXPECT_TRUE(Until([&] { return Visitors() > 0; }, 2));
    EXPECT_TRUE(Building(StationType::Slide).BuildingInfo->BigUnlocked.Get());
    EXPECT_EQ(Building(StationType::Reception).CurrentLvl(), 3);
    EXPECT_EQ(Money(), 2);
    EXPECT_TRUE(Arrows().empty());
    Build(StationType::Slide);
}

TEST_F(IntroductionTest, AKillLeavesTheFirstLookToBeChosen) {
    // Looks the window up on every call, because each Start replaces the game and with it the
    // window.
    const auto looks = [this]() -> UIBuildingSkinsWindow& { return Of<MUI>().GetWindow<UIBuildingSkinsWindow>(); };
    Build(StationType::Reception);
    ImproveReception();
    ImproveReception();
    ASSERT_TRUE(Until([&] { return IsEnded(); }));
    // Unlocked directly, as Build would leave the window with the first look and end the choice
    // this test needs.
    Building(StationType::Slide).Unlock();
    ASSERT_TRUE(Until([&] { return looks().IsOpened.Get(); }));
    Start();
    ASSERT_TRUE(Until([&] { return looks().IsOpened.Get(); }));
    Wait(1);
    looks()._cards[2]->_button->Click(); // which costs an ad later
    looks()._applyButton->Click();
    // The first round checks the session in which the look was chosen, the second the one after a
    // start. In both cases another start must not open the window again.
    for (int visit = 0; visit < 2; ++visit) {
        EXPECT_EQ(Building(StationType::Slide).CurrentLvl(), 1);
        EXPECT_EQ(Building(StationType::Slide).SkinController->SkinIndex(), 2);
        Start();
        EXPECT_FALSE(Until([&] { return looks().IsOpened.Get(); }, 5));
    }
}

TEST_F(IntroductionTest, WhoKnowsAnotherParkCanBuildWhateverElseIsSaved) {
    // With the mark of the finished introduction gone, only the level number is left to tell that
    // this player is past it, and that has to be enough.
    Of<PrefsManager>().DeleteKey(PrefKeys::GameStartIsEnded);
    Of<GameStats>().SetLevelNumber(1);
    Start();
    EXPECT_TRUE(Building(StationType::Slide).BuildingInfo->BigUnlocked.Get());
    EXPECT_TRUE(Arrows().empty());
}

TEST_F(IntroductionTest, AWindowThatIsMaximisedShowsWhatAStartInItsShapeDoes) {
    static constexpr Vec2 Maximised{1920, 1080};
    // After 10 s the position and the size of the view go into one vector, so a single distance
    // compares both.
    const auto view = [this] {
        Wait(10);
        const Camera& camera = Of<MCamera>().WorldCamera();
        return Vec4(camera.Owner().Position(), camera._orthographicSize);
    };
    Start(Maximised);
    const Vec4 usual = view();
    for (const double seconds : {0.5, 1.8, 8.}) { // before the camera flies in, on its way, and once it is there
        Start();
        Wait(seconds);
        // The game was started in the narrow shape and is widened only now. Its view must still
        // end up where the start in the wide shape led.
        game->process.screen.Size.Set(Maximised);
        EXPECT_LT(glm::distance(view(), usual), 0.1f) << seconds;
    }
}

TEST(SGameStart, TheCameraStartsFartherAwayOnNarrowScreens) {
    // The distance is 8 at 9/19.5 = 0.46 and 2 at 9/16 = 0.56. The shapes beyond, 0.4 and 0.75,
    // give the same two values, so the result stays within these ends.
    const std::pair<float, float> expected[] = {{9.f / 19.5f, 8}, {9.f / 16, 2}, {3.f / 4, 2}, {0.4f, 8}};
    for (const auto& [aspect, z] : expected) EXPECT_NEAR(SGameStart::GetZ(8, 2, aspect), z, 0.01f) << aspect;
}

} // namespace
