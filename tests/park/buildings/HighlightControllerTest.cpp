/*
 * Switches a promoted building on and off and checks the flash and the rising band on its models.
 * A model whose finish is plain again shows that the effect has ended.
 */
#include "park/buildings/HighlightController.h"

#include <gtest/gtest.h>

#include "engine/world/models/Model.h"
#include "support/Showing.h"

namespace {

struct HighlightControllerTest : testing::Test, Showing {
    Object& building = process.templates.Instantiate("samples/Promotion", scene->Root());
    const Finish& finish = building.FindPath("Juice")->Find<Model>()->finish;

    void Look(double seconds) {
        Wait(seconds);
        // Waiting alone isn't enough: the tweens are shown here so that finish holds the values of
        // this moment.
        scene->container.Get<Tweens>().Show();
    }
};

TEST_F(HighlightControllerTest, ABandRisesOnceThroughAllThatIsPromotedWhileItBlinks) {
    EXPECT_TRUE(finish.IsPlain());
    building.SetActive(true);
    Look(0.18); // it lights up faster than it darkens
    EXPECT_NEAR(finish.flash.a, 0.4, 0.05);
    const float low = finish.sweepPlace;
    Look(0.5);
    EXPECT_GT(finish.sweepPlace, low + 0.5f);
    EXPECT_EQ(finish.sweepPlace, building.FindPath("Stool")->Find<Model>()->finish.sweepPlace);
    Look(0.5);
    EXPECT_TRUE(finish.IsPlain()) << "it would be drawn by itself for ever";
}

TEST_F(HighlightControllerTest, StopsWithItsObject) {
    // Set before activation. Without the loop the effect is over after 1.18 s, as above; here it
    // still runs after 5.5 s.
    building.Find<PromotionHighlightController>()->_useLoop = true;
    building.SetActive(true);
    Look(5.5);
    EXPECT_FALSE(finish.IsPlain());
    building.SetActive(false);
    EXPECT_TRUE(finish.IsPlain());
}

} // namespace
