#include <gtest/gtest.h>

#include "app/PassingProfile.h"
#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "ui/base/BaseUI.h"
#include "ui/base/MUI.h"
#include "ui/fade/FadeMaskMode.h"
#include "ui/fade/FadeScreen.h"
#include "view/camera/MCamera.h"

// The first light in the park is on the player's own figure, which is no larger than that light in any window.
TEST(PushLesson, TheLightHoldsTheWholePlayer) {
    for (const Vec2 window : {Vec2(1080, 1920), Vec2(1024, 768), Vec2(2560, 1080)}) {
        const PassingProfile profile;
        Game game({.profile = profile.path, .seed = 1, .clock = WallClock{}});
        game.process.screen.Size.Set(window);
        game.BeginInPark();
        Container& park = SensiblePlayer::FindPark(game)->container;
        const auto& light = park.Get<MUI>().GetWindow<FadeScreen>();
        SensiblePlayer player(game);
        for (int i = 0; i < 60 * Clock::StepsPerSecond && !light.IsOpened.Get(); ++i) {
            game.Step();
            if (!light.IsOpened.Get()) player.Step();
        }
        ASSERT_TRUE(light.IsOpened.Get());
        for (int i = 0; i < 2 * Clock::StepsPerSecond; ++i) game.Step(); // the camera comes near

        static constexpr float Height = 2;    // of a figure with its hat, in units of the park
        static constexpr float Bright = 0.7f; // of the light, which fades towards its edge
        const Camera& camera = park.Get<MCamera>().WorldCamera();
        const Vec3 middle = light.Target()->Position(), up = camera.Owner().Rotation() * Vec3(0, Height / 2, 0);
        const auto& canvas = park.Get<BaseUI>();
        const float half = glm::distance(canvas.GetUIPositionCentred(camera, middle + up),
                                         canvas.GetUIPositionCentred(camera, middle));
        EXPECT_LT(half, CircleFadeMaskMode::GetFalloff(TutorialName::Push) * Bright) << window.x;
    }
}
