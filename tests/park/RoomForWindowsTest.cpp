/*
 * Plays the real game in a temporary profile and checks how the park camera and the windows make
 * room for each other. The fixture saves the preference that the game start has ended, begins in
 * the park and offers shortcuts to the camera mover and the tubes building. A typical test opens a
 * building's card, lets time pass in whole steps, and compares the camera target, the field of
 * view or the state of the windows before and after. Since the camera moves over several steps,
 * each check needs a wait before it.
 */
#include <gtest/gtest.h>

#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "core/stats/LevelStats.h"
#include "economy/buying/BuyButton.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "engine/world/Screen.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/buying/UIBuildingUnlockWindow.h"
#include "park/buildings/marks/BuildingUI.h"
#include "park/buildings/marks/LockedBuildings.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "progression/quests/MLevelQuest.h"
#include "progression/quests/window/LevelQuestContentController.h"
#include "progression/quests/window/LevelQuestPopup.h"
#include "progression/quests/window/LevelQuestUIMediator.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/SaveStore.h"
#include "support/PassingFolder.h"
#include "ui/base/MUI.h"
#include "view/camera/CameraMover.h"
#include "view/camera/CameraZoomModule.h"
#include "view/camera/MCamera.h"
#include "view/camera/QuestCameraMover.h"
#include "view/input/UIClickableZone.h"

namespace {

struct RoomForWindows : testing::Test {
    // Declared before the game, so that it is destroyed after it and the profile outlives its
    // user.
    PassingFolder folder;
    std::unique_ptr<Game> game;
    Container* park = nullptr;

    RoomForWindows() {
        {
            // The store lives only in this block, so it is gone before the game opens the same
            // folder.
            SaveStore store(folder.path, false);
            PrefsManager(store).SetInt(PrefKeys::GameStartIsEnded, 1);
        }
        game = std::make_unique<Game>(GameOptions{.profile = folder.path, .seed = 1, .clock = WallClock{}});
        game->BeginInPark();
        park = &SensiblePlayer::FindPark(*game)->container;
        // Enough that no purchase in these tests fails for want of money.
        game->process.container.Get<LevelStats>().Money.Set(1e9);
        Wait(3);
    }
    void Wait(double seconds) {
        // Seconds are rounded to the nearest whole number of steps.
        for (auto i = std::llround(seconds * Clock::StepsPerSecond); i > 0; --i) game->Step();
    }
    CameraMover& Mover() { return park->Get<MCamera>().CameraMover(); }
    BuildingComponent& Tubes() {
        return *park->Get<MGame>().LevelNow().Buildings.at(StationType::Tubes)->BuildingComponent;
    }
    void CloseItsWindow() { park->Get<MUI>().PooledUI().CloseWindows<UIBuildingUnlockWindow>(); }
};

TEST_F(RoomForWindows, TheParkMovesBackUnlessSomethingWasBuilt) {
    Mover().MoveTarget({0, 0, 100}); // the tubes are at the foot of the screen then
    Wait(1);
    const Vec3 before = Mover().Target();
    const auto isMoved = [&] { return glm::distance(Mover().Target(), before) > 1; };

    Tubes().ForceOpenPopup();
    Wait(1);
    ASSERT_TRUE(isMoved());
    // Closed without buying, the card has to give the park its old place back.
    CloseItsWindow();
    Wait(1);
    EXPECT_FALSE(isMoved());

    Tubes().ForceOpenPopup();
    Wait(1);
    // The pool may also hold closed windows, so only an open one gets the click.
    for (const auto* window : park->Get<MUI>().PooledUI().GetAllPooledWindow<UIBuildingUnlockWindow>())
        if (window->IsOpened.Get()) window->_unlockButton->_button->Click();
    Wait(1);
    EXPECT_GT(Tubes().CurrentLvl(), 0);
    // After a purchase the park has to stay where the card had moved it.
    EXPECT_TRUE(isMoved());
}

TEST_F(RoomForWindows, APressOnAnotherBuildingLeadsStraightFromOneWindowToTheOther) {
    Mover().MoveTarget({0, 0, 100});
    Wait(1);
    Tubes().ForceOpenPopup(); // the park moves, and would move back under the finger
    Wait(1);
    // Asked for only after the park has moved, because the place on the screen depends on the
    // camera.
    const Vec2 place = game->process.sights.PlaceOf("Slide");
    game->process.touches.Add({0, TouchPhase::Down, place});
    Wait(0.4);
    game->process.touches.Add({0, TouchPhase::Up, place});
    Wait(1);
    const auto& buildings = park->Get<MGame>().LevelNow().Buildings;
    const BuildingComponent& slide = *buildings.at(StationType::Slide)->BuildingComponent;
    // A building not yet bought opens its unlock card, a bought one its upgrade card; either
    // counts.
    EXPECT_TRUE((slide.CurrentLvl() > 0 ? slide.UpgradeUI : slide.UnlockUI)->Popup->IsOpened.Get());
}

TEST_F(RoomForWindows, TheParkFollowsTheSwipeThatClosesACardToItsEnd) {
    Tubes().ForceOpenPopup();
    Wait(1);
    const Vec2 from = game->process.screen.Size.Get() * Vec2(0.05f, 0.6f);
    const auto dragTo = [&](int first, int last) {
        const Vec3 before = Mover().Target();
        for (int i = first; i <= last; ++i) {
            // The finger moves 4 a step, so it is 120 from its start after the first call and 240
            // after the second.
            game->process.touches.Add({0, TouchPhase::Move, from - Vec2(0, i * 4)});
            game->Step();
        }
        return glm::distance(before, Mover().Target());
    };
    game->process.touches.Add({0, TouchPhase::Down, from});
    game->Step();
    dragTo(1, 30); // until it has gone
    EXPECT_FALSE(Tubes().UnlockUI->Popup->IsOpened.Get());
    // The touch was never lifted, so the swipe that closed the card has to go on moving the park.
    EXPECT_GT(dragTo(31, 60), 1);
}

TEST_F(RoomForWindows, ACardGoesWhenAWindowComesButNotWhileOneFadesAway) {
    const auto isOpen = [this] { return Tubes().UnlockUI->Popup->IsOpened.Get(); };
    auto& quests = park->Get<MUI>().GetWindow<LevelQuestPopup>();
    quests.Open();
    Wait(0.5);
    // The quest window is still fading when the card opens, and must not take the card with it.
    quests.CloseByFade();
    Tubes().ForceOpenPopup();
    Wait(1);
    EXPECT_TRUE(isOpen());
    quests.Open();
    Wait(0.1);
    EXPECT_FALSE(isOpen()) << "it would lie over it";
}

// As it does from the room that another window had.
TEST_F(RoomForWindows, ABuildingTappedWhileTheParkMovesAwayStaysInSight) {
    const auto height = [this] {
        return park->Get<MCamera>().WorldCamera().WorldToScreen(Tubes().Owner().Position()).y;
    };
    ASSERT_GT(height(), 0);
    // The card opens before a single step of this blend has run, so both movements compete from
    // the start.
    Mover().BlendToTarget(Mover().ClampTarget(Mover().Target() + Vec3(0, 0, 100)));
    Tubes().ForceOpenPopup();
    Wait(2);
    EXPECT_GT(height(), 0);
}

TEST_F(RoomForWindows, ANewZoneIsSeenFromAsFarAsItSaysHoweverNearThePlayerWas) {
    MCamera& camera = park->Get<MCamera>();
    const CameraZoomModule& zoom = camera.ZoomModule();
    const auto& zones = park->Get<MGame>().LevelNow().LevelProgression()->_buildingUnlockDatas;
    CameraMovementBoundaries& next = *zones.at(1).CameraMovementBoundaries;
    camera.ZoomModule().Turn(3);
    // Makes sure the player really is nearer than the next zone asks for, or the check below would
    // prove nothing.
    ASSERT_LT(zoom.TargetFOV(), zoom.GetDefaultFOV(next) - 1);
    camera.InitializeCameraMover(next);
    // Entering new boundaries drops the player's zoom in favour of the zone's default.
    EXPECT_NEAR(zoom.TargetFOV(), zoom.GetDefaultFOV(next), 0.06f);
    camera.ZoomModule().Turn(3);
    const float chosen = zoom.TargetFOV();
    // The same boundaries a second time must leave the zoom chosen since then alone.
    camera.InitializeCameraMover(next); // another star, and no more to see
    EXPECT_EQ(zoom.TargetFOV(), chosen);
}

TEST_F(RoomForWindows, WhereAQuestLedThePlayerTheParkStays) {
    Mover().MoveTarget({0, 0, 100});
    Wait(1);
    // The card is opened by the quest's own callback here, so closing it must not send the park
    // back as it does for a card opened directly.
    park->Get<MCamera>().QuestCameraMover().ZoomQuestCamera(
        {Tubes().Owner().Position(), 0.28f, [&] { Tubes().ForceOpenPopup(); }});
    Wait(1);
    const Vec3 there = Mover().Target();
    CloseItsWindow();
    Wait(1);
    EXPECT_LT(glm::distance(Mover().Target(), there), 0.1f);
}

TEST_F(RoomForWindows, WhileSomethingElseInTheParkIsMeantNoBuildingShowsItsMark) {
    Tubes().Unlock();
    const auto marks = [this] {
        Wait(3);
        return std::ranges::count_if(park->Get<Scene>().Root().FindAllBelow<BuildingMark>(), &BuildingMark::IsActive);
    };
    const auto shown = marks();
    ASSERT_GT(shown, 0);
    {
        // The marks are hidden for as long as this object lives and have to return once the block
        // ends.
        const LockedBuildings locked(park->Get<MGame>().LevelNow().Owner());
        EXPECT_EQ(marks(), 0);
    }
    EXPECT_EQ(marks(), shown);
}

TEST_F(RoomForWindows, AQuestOpensNoCardOnceALessonHasThePark) {
    auto lesson = park->Get<UIClickableZone>().Lock();
    // The flag is also the expected result: the first round runs under the lock and expects no
    // card, then the lock is released and the second round expects one.
    for (const bool isOpen : {false, true}) {
        Tubes().ForceOpenPopup();
        Wait(0.5);
        EXPECT_EQ(Tubes().UnlockUI->Popup->IsOpened.Get(), isOpen);
        lesson.reset();
    }
}

TEST_F(RoomForWindows, WhereAQuestLeadsTheCardPointsAtItsBuilding) {
    Tubes().Unlock();
    Wait(3);
    // A tall window first, then a wide one, since the place of the card depends on the shape of
    // the screen.
    for (const Vec2 window : {Vec2(1080, 1920), Vec2(1920, 1080)}) {
        game->process.screen.Size.Set(window);
        Wait(1);
        BuildingUI& tubes = *Tubes().UpgradeUI;
        park->Get<MCamera>().QuestCameraMover().ZoomQuestCamera(
            {Tubes().OnUpgradeZoomTarget(), 0.4f, [&] { tubes.ForceOpenPopup(); }});
        Wait(3);
        ASSERT_TRUE(tubes.Popup->IsOpened.Get());
        // The top of the building is converted to interface coordinates, so that it can be
        // compared with the card's anchored position.
        const Vec2 top =
            park->Get<MUI>().GetUIPositionCentred(park->Get<MCamera>().WorldCamera(), tubes.TopOfBuilding());
        EXPECT_LT(glm::distance(tubes.Popup->_body->AnchoredPosition(), top), 5) << window.x;
        // Closed again so that the second round starts without a card.
        tubes.Popup->CloseByFade();
        Wait(1);
    }
}

TEST_F(RoomForWindows, AZoneThatOpensWhileACardIsOpenStaysInSight) {
    Mover().MoveTarget({0, 0, 100});
    Wait(1);
    Tubes().ForceOpenPopup();
    Wait(1);
    const auto& zones = park->Get<MGame>().LevelNow().LevelProgression()->_buildingUnlockDatas;
    // The zone arrives while the card is open, so closing the card must keep this new view instead
    // of the one from before the card.
    park->Get<MCamera>().InitializeCameraMover(*zones.at(2).CameraMovementBoundaries);
    Wait(1);
    const Vec3 there = Mover().Target();
    CloseItsWindow();
    Wait(1);
    EXPECT_LT(glm::distance(Mover().Target(), there), 0.1f);
}

TEST_F(RoomForWindows, AQuestLeadsToSomebodyWhoCanBeTapped) {
    const float size = park->Get<MCamera>().ZoomModule().TargetFOV();
    const QuestList& quests = park->Get<MLevelQuest>().CurrentQuests();
    // Relies on the quest being among the current ones, since the result of the search is used
    // directly.
    const Quest& quest = **std::ranges::find(quests, "PushEmployeeQuest", [](const auto& it) { return it->Name(); });
    park->Get<LevelQuestUIMediator>().OpenPopup();
    Wait(1);
    const auto& popup = park->Get<MUI>().GetWindow<LevelQuestPopup>();
    ASSERT_TRUE(popup.IsOpened.Get());
    // Raises the event itself instead of clicking through the list.
    popup.ContentController().QuestZoomingClicked.Raise(&quest);
    Wait(1);
    EXPECT_FALSE(popup.IsOpened.Get());
    // The view has to narrow to less than two thirds: from 30, for example, to below 20.
    EXPECT_LT(park->Get<MCamera>().ZoomModule().TargetFOV(), size / 1.5f);
}

} // namespace
