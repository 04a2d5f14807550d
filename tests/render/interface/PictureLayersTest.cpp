#include "render/interface/PictureLayers.h"

#include <gtest/gtest.h>

#include "core/Process.h"
#include "render/DriverLeaks.h"
#include "render/Graphics.h"
#include "render/ModelPictures.h"

namespace {

TEST(PictureLayersTest, NewThingsFollowOneAfterTheOtherAndSoftly) {
    const DriverLeaks driverLeaks;
    Graphics graphics;
    const Renderer renderer(RenderQuality::Low);
    Process process(SPLASHVALE_SOURCE_ASSETS);
    ModelPictures models(renderer, process.templates, process.container);
    const std::vector<std::string> things{"models/props/TipJar", "models/reception/Desk", "characters/Player"};

    PictureLayers pictures(models, process.clock);
    std::vector<float> lastAlphas;
    for (int step = 0; step < Clock::StepsPerSecond / 2; ++step) {
        pictures.Show(things, false);
        const float last = pictures.Of(2).alpha;
        if (step < 2) EXPECT_EQ(last, 0);
        lastAlphas.push_back(last);
        process.clock.Advance();
    }
    EXPECT_TRUE(std::ranges::is_sorted(lastAlphas));
    EXPECT_GT(std::ranges::count_if(lastAlphas, [](float alpha) { return alpha > 0 && alpha < 1; }), 5);
    EXPECT_EQ(lastAlphas.back(), 1);
    EXPECT_NE(pictures.Of(0).layer, pictures.Of(2).layer);

    PictureLayers later(models, process.clock); // what was drawn before is there at once
    later.Show(things, false);
    EXPECT_EQ(later.Of(2).alpha, 1);
}

} // namespace
