#include <gtest/gtest.h>

#include "app/PassingProfile.h"
#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "core/stats/LevelStats.h"
#include "park/employees/UnpackingInfo.h"
#include "ui/base/BaseUI.h"
#include "ui/base/MUI.h"
#include "ui/fade/FadeMaskMode.h"
#include "ui/fade/FadeScreen.h"
#include "view/camera/MCamera.h"
#include "view/tapping/MouseClickableObject.h"
#include "view/tapping/MouseClickableRaycaster.h"

namespace {

// The first light in the park, which is on the player's own figure.
struct PushLesson {
    const PassingProfile profile;
    Game game{{.profile = profile.path, .seed = 1, .clock = WallClock{}}};
    Container* park = nullptr;
    const FadeScreen* light = nullptr;

    explicit PushLesson(Vec2 window, int hired = 0) {
        game.process.screen.Size.Set(window);
        game.BeginInPark();
        park = &SensiblePlayer::FindPark(game)->container;
        light = &park->Get<MUI>().GetWindow<FadeScreen>();
        SensiblePlayer player(game);
        for (int i = 0; i < 60 * Clock::StepsPerSecond && !light->IsOpened.Get(); ++i) {
            game.Step();
            if (player.SecondsOf("Slide") < 0)
                player.Step();
            else // from here on nobody opens their boxes
                park->Get<LevelStats>().EmployeeAmount.Set(hired);
        }
        for (int i = 0; i < 2 * Clock::StepsPerSecond; ++i) game.Step(); // the camera comes near
    }
};

TEST(PushLessonTest, TheLightHoldsTheWholePlayerInAnyWindow) {
    for (const Vec2 window : {Vec2(1080, 1920), Vec2(1024, 768), Vec2(2560, 1080)}) {
        const PushLesson lesson(window);
        ASSERT_TRUE(lesson.light->IsOpened.Get());
        static constexpr float Height = 2;    // of a figure with its hat, in units of the park
        static constexpr float Bright = 0.7f; // of the light, which fades towards its edge
        const Camera& camera = lesson.park->Get<MCamera>().WorldCamera();
        const Vec3 middle = lesson.light->Target()->Position(), up = camera.Owner().Rotation() * Vec3(0, Height / 2, 0);
        const auto& canvas = lesson.park->Get<BaseUI>();
        const float half = glm::distance(canvas.GetUIPositionCentred(camera, middle + up),
                                         canvas.GetUIPositionCentred(camera, middle));
        EXPECT_LT(half, CircleFadeMaskMode::GetFalloff(TutorialName::Push) * Bright) << window.x;
    }
}

// Time stands still until the player is tapped, who may stand by the box of somebody hired before.
TEST(PushLessonTest, ABoxInTheLightLeavesTheTapToThePlayer) {
    PushLesson lesson({1080, 1920}, 1);
    ASSERT_TRUE(lesson.light->IsOpened.Get());
    const Object& player = *lesson.light->Target();
    const UnpackingInfo* helper = nullptr;
    for (const UnpackingInfo* info : lesson.game.process.infos.OfType<UnpackingInfo>())
        if (!info->UnpackingParams.Get().IsUnpacked) helper = info;
    ASSERT_TRUE(helper);
    helper->PackedVisualParent()->Parent()->SetPosition(player.Position());
    lesson.game.Step();
    const MCamera& camera = lesson.park->Get<MCamera>();
    const Object* touched =
        camera.MouseClickableRaycaster().TouchedAt(camera.WorldCamera().WorldToScreen(player.Position()));
    ASSERT_TRUE(touched);
    EXPECT_EQ(touched->name.substr(0, 6), "Player");
}

} // namespace
