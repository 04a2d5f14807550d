/*
 * Checks that outfit items applied to or removed from the inventory change the meshes on the
 * player's figure and on the worker in the preview window. The fixture hands out items by set and
 * body part, finds or makes the player, and opens the preview under the interface object. The
 * tests then act on the inventory or on the preview and read back figure parts, animator states or
 * the worker's rotation. The park has to be opened before a preview is shown.
 */
#include <gtest/gtest.h>

#include "engine/motion/Animator.h"
#include "engine/widgets/Diorama.h"
#include "engine/world/models/Figure.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "outfits/worn/UIOutfitsPreview.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"

namespace {

using enum OutfitSet;
using enum OutfitBodyPart;

struct WornOutfits : testing::Test, TestPark {
    MInventory& inventory = Get<MInventory>();

    MInventory::Item Give(OutfitSet set, OutfitBodyPart part) {
        return inventory.AddNewItem(Get<OutfitsConfig>().GetItem(set, part));
    }
    Figure& Player() {
        // The player is instantiated only while no PlayerInfo exists, so repeated calls look at
        // the same figure.
        if (Infos<PlayerInfo>().empty()) process->templates.Instantiate("people/Player", scene->Root()).SetActive(true);
        return *Infos<PlayerInfo>().front()->Owner().FindBelow<Figure>();
    }
    bool Shows(Figure& figure, const std::string& recipe) {
        figure.TakePose();
        const auto mesh = process->recipes.Get(recipe);
        // Meshes are compared for equality, not by name, so recipes.Get has to give the mesh the
        // figure was built with.
        return std::ranges::any_of(figure.parts, [&](const Figure::Part& part) { return part.mesh == mesh; });
    }
    bool PlayerShows(const std::string& recipe) { return Shows(Player(), recipe); }
    Object& ShowPreview() {
        Object& interface = scene->container.Get<MUI>().Owner();
        Object& preview = process->templates.Instantiate("widgets/outfits/Preview", interface);
        preview.SetActive(true);
        Pass(Step);
        return preview;
    }
};

TEST_F(WornOutfits, HideThePlayersOwnLookUntilTheyComeOff) {
    const auto helmet = Give(Diver, Head), hat = Give(Pirate, Head);
    inventory.ApplyItem(helmet); // before there is a park
    Open();
    EXPECT_TRUE(PlayerShows("outfits/Diver/Hat"));
    EXPECT_FALSE(PlayerShows("characters/hats/SunHat"));
    EXPECT_TRUE(PlayerShows("characters/Top"));

    // Both hats belong on the head, so this one has to displace the helmet without a call to
    // remove it.
    inventory.ApplyItem(hat);
    inventory.ApplyItem(Give(Pirate, Legs));
    EXPECT_FALSE(PlayerShows("outfits/Diver/Hat"));
    EXPECT_TRUE(PlayerShows("outfits/Pirate/Hat"));
    EXPECT_TRUE(PlayerShows("outfits/Pirate/LeftLeg"));

    // The player's own hat comes back here, not the helmet worn earlier, and the leg stays because
    // only the head was cleared.
    inventory.RemoveAppliedItem(hat);
    EXPECT_TRUE(PlayerShows("characters/hats/SunHat"));
    EXPECT_TRUE(PlayerShows("outfits/Pirate/LeftLeg"));
}

TEST_F(WornOutfits, ComeOffWhoeverWasAwayMeanwhile) {
    const auto hat = Give(Pirate, Head);
    inventory.ApplyItem(hat);
    Open();
    Object& preview = ShowPreview();
    Figure& worker = *preview.Find<Diorama>()->FindPath("Worker")->Find<Figure>();
    EXPECT_TRUE(Shows(worker, "outfits/Pirate/Hat"));
    // The hat comes off while the preview is inactive, so the worker has to catch up once it is
    // active again.
    preview.SetActive(false);
    inventory.RemoveAppliedItem(hat);
    preview.SetActive(true);
    EXPECT_FALSE(Shows(worker, "outfits/Pirate/Hat"));
}

TEST_F(WornOutfits, AreShownOffInTheWindow) {
    Open();
    Object& preview = ShowPreview();
    const Animator& worker = *preview.Find<Diorama>()->FindPath("Worker")->Find<Animator>();
    EXPECT_EQ(worker.State(), "Waving");
    const auto hat = Give(Pirate, Head);
    inventory.ApplyItem(hat);
    Pass(2 * Step);
    EXPECT_EQ(worker.State(), "FirstTime");
    Pass(3);
    EXPECT_EQ(worker.State(), "Idle");
    // The very first item gave FirstTime; putting the same hat on again has to give the state of
    // its body part.
    inventory.RemoveAppliedItem(hat);
    inventory.ApplyItem(hat);
    Pass(2 * Step);
    EXPECT_EQ(worker.State(), "Head");
}

TEST_F(WornOutfits, TurnWithTheFingerAndBack) {
    Open();
    process->screen.Size.Set({1000, 2000});
    Object& preview = ShowPreview();
    auto& turning = *preview.Find<UIOutfitsPreview>();
    // A drag of 100 on a screen 1000 wide is a tenth of it, and a tenth of 360 is 36 degrees.
    turning._sensitivity = 360;
    turning._maxAngleDelta = 45;
    turning._angleDeltaCurve = Curve({{0, 1, 0, 0}});
    turning._autoRotationSpeed = 6;
    const Object& worker = *preview.Find<Diorama>()->FindPath("Worker");
    const Quat atRest = worker.LocalRotation();
    // The angle between the two rotations has no sign, so this tells how far the worker has turned
    // but not which way.
    const auto turned = [&] { return glm::degrees(glm::angle(glm::inverse(atRest) * worker.LocalRotation())); };

    const auto finger = [](float x) { return Touch{0, TouchPhase::Move, {x, 900}}; };
    turning.Press(finger(400));
    turning.Drag(finger(500));
    Pass(Step);
    EXPECT_NEAR(turned(), 36, 0.01);
    // Another 200 would be 72 degrees, but one step may add no more than 45, which makes 81.
    turning.Drag(finger(700));
    Pass(Step);
    EXPECT_NEAR(turned(), 36 + 45, 0.01) << "no faster than that";

    turning.Release(finger(700), true);
    // The lock holds the worker at 81 degrees although the finger is gone; after it, one step
    // takes back a tenth, to 72.9.
    turning.LockForTutorial();
    Pass(Step);
    EXPECT_NEAR(turned(), 81, 0.01);
    turning.UnlockAfterTutorial();
    Pass(Step);
    EXPECT_NEAR(turned(), 81 * 0.9, 0.01);
}

} // namespace
