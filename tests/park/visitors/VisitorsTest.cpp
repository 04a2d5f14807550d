/*
 * Follows visitors from their arrival to their way home in a small park built anew for each test.
 * VisitorAmount sets how many may be there, LevelChains which routes they can choose, and the
 * queue settings when a line is full. The tests change these, let simulated time pass and watch
 * the visitors' signals and state. Settings that shape a route or a line are made before Open().
 */
#include <gtest/gtest.h>

#include "config/remote/MRemoteConfig.h"
#include "economy/upgrades/LevelUpgradeScreen.h"
#include "engine/world/models/Figure.h"
#include "park/characters/CharacterInfo.h"
#include "park/speech/EmojiOwnerInfo.h"
#include "park/speech/SpeechBubble.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"

namespace {

struct VisitorsTest : testing::Test, TestPark {};

TEST_F(VisitorsTest, ComeOneASecondAndMoreWhenThereIsRoom) {
    stats.VisitorAmount.Set(12);
    Build({.type = StationType::Reception});
    Open();
    const auto count = [this] { return Infos<VisitorInfo>().size(); };
    Until([&] { return count() == 1; });
    for (std::size_t second = 1; second < 12; ++second) {
        // Stopping one step short of the second proves that nobody comes early; the single step
        // after it brings exactly one.
        Pass(1 - Step);
        EXPECT_EQ(count(), second);
        Pass(Step);
        EXPECT_EQ(count(), second + 1);
    }
    Pass(5);
    EXPECT_EQ(count(), 12u);
    stats.VisitorAmount.Set(14);
    // No time has passed since the amount was raised, so the 13th comes within Set itself. The
    // 14th has to wait for a second.
    EXPECT_EQ(count(), 13u);
    Pass(1 + Step);
    EXPECT_EQ(count(), 14u);
    Pass(5);
    EXPECT_EQ(count(), 14u);
}

TEST_F(VisitorsTest, HaveColorsOfTheirOwnButGrandparentsKeepWhiteHair) {
    // Makes 20 bodies from one template and counts the different colors among them. More than 4
    // leaves room for chance repeats, while exactly 1 means a fixed color.
    const auto differ = [this](const std::string& guest, const std::string& color) {
        std::set<std::array<float, 3>> seen;
        for (int i = 0; i < 20; ++i) {
            Object& body = process->templates.Instantiate("people/visitors/" + guest, scene->Root());
            body.SetActive(true);
            const Color found = body.FindBelow<Figure>()->_colors.at(color);
            seen.insert({found.r, found.g, found.b});
        }
        return seen.size();
    };
    EXPECT_GT(differ("Mia", "hair"), 4u);
    EXPECT_GT(differ("Mia", "wear"), 4u);
    EXPECT_GT(differ("Greta", "wear"), 4u);
    EXPECT_EQ(differ("Greta", "hair"), 1u);
}

TEST_F(VisitorsTest, TheThirdInAFullQueueIsSadAndGoesOn) {
    stats.VisitorAmount.Set(1); // too few for somebody to be there from before
    Build({.type = StationType::Reception, .at = {0, 0, -20}});
    BuildingInfo& bar = Build({.type = StationType::Bar, .queue = [](QueueInfo& queue) { queue.UseArguing = true; }});
    Open();
    // With the only station closed nobody is served, so the line can't move up while it fills to
    // three.
    bar.Stations[0]->IsAvailable.Set(false);
    AwaitVisitor();
    stats.VisitorAmount.Set(3);
    QueueInfo& queue = *bar.Stations[0]->QueueInfo;
    ASSERT_GE(Until([&] { return queue.Queue.Count() == 3; }), 0);
    VisitorInfo& third = *queue.Queue[2];
    const std::vector<VisitorInfo*> others{queue.Queue[0], queue.Queue[1]};

    double sadAt = 0, wentOnAt = 0;
    Vec3 place{0};
    Subscriptions watching;
    watching.Add(third.HappySlideEmojiInfo->ShowSadEmoji.Subscribe([&] {
        sadAt = Now();
        // The place is noted at the moment of the sad emoji, because the visitor has walked away
        // by the time it is checked.
        place = third.Owner().Position();
    }));
    watching.Add(third.CharacterInfo->MoveToNextStation.Subscribe([&](StationType) { wentOnAt = Now(); }));
    ASSERT_GE(Until([&] { return wentOnAt > 0; }), 0);
    EXPECT_NEAR(place.z, -8, 0.1) << "not 4 units along the queue";
    EXPECT_NEAR(wentOnAt - sadAt, 1, Step);
    EXPECT_EQ(queue.Queue.Items(), others);
}

TEST_F(VisitorsTest, GoHomeAndComeBackAsSomebodyElse) {
    Build({.type = StationType::Reception, .at = {0, 0, -20}});
    Build({.type = StationType::Bar});
    Open();
    VisitorInfo& first = AwaitVisitor();
    // The object is used again for the next visitor. These two refs must be empty by then, so that
    // whatever remembered the old visitor doesn't take the new one for it, while the plain
    // reference goes on watching the object.
    const Ref<VisitorInfo> remembered(first);
    const Ref<SpeechBubble> bubble(first.SpeechBubble);
    LookAtPark();
    ASSERT_GE(Until([&] { return !first.Owner().IsActive(); }), 0);
    // The old route is cleared while the object rests, so the next visitor begins without a step
    // or a chain.
    EXPECT_EQ(first.CurrentChainStep, -1);
    EXPECT_EQ(first.LevelChain, nullptr);
    ASSERT_GE(Until([&] { return first.Owner().IsActive(); }), 0) << "a new one was made in its place";
    EXPECT_FALSE(remembered || bubble);

    LookAtPark();
    ASSERT_GE(Until([&] { return first.LevelChain != nullptr; }), 0) << "its parts don't find each other any more";
    LookAtPark();
}

TEST_F(VisitorsTest, WhenAllLinesAreFullAnyOpenRouteWillDo) {
    scene->container.Get<MRemoteConfig>().OverrideBooleanValue(RemoteKey<bool>::Named("use_smart_queue"), true);
    config.LevelChains = {LevelChain{{StationType::Bar}}, LevelChain{{StationType::Massage}}};
    // An ArgueAmount of 0 makes a line count as full even with nobody in it, so neither route has
    // room.
    const auto full = [](QueueInfo& queue) {
        queue.UseArguing = true;
        queue.ArgueAmount = 0;
    };
    Build({.type = StationType::Reception, .at = {0, 0, -20}});
    Build({.type = StationType::Bar, .queue = full});
    Build({.type = StationType::Massage, .at = {20, 0, 0}, .queue = full});
    // With two routes, 0.9 falls into the upper half and picks index 1. A choice that fell back to
    // the first route would fail here.
    process->random.Script("Route", {0.9});
    Open();
    const VisitorInfo& visitor = AwaitVisitor();
    ASSERT_GE(Until([&] { return visitor.LevelChain != nullptr; }), 0);
    EXPECT_EQ(visitor.LevelChain, &config.LevelChains[1]);
}

TEST_F(VisitorsTest, WithoutAnOpenRouteTheyGoHome) {
    // The only route leads to a massage, and the park has just a bar.
    config.LevelChains = {LevelChain{{StationType::Massage}}};
    Build({.type = StationType::Reception, .at = {0, 0, -20}});
    Build({.type = StationType::Bar});
    Open();
    const VisitorInfo& visitor = AwaitVisitor();
    EXPECT_GE(Until([&] { return !visitor.Owner().IsActive(); }), 0);
}

TEST_F(VisitorsTest, WhomTheFirstUpgradeBringsComeOnceThePlayerCanSeeThem) {
    Build({.type = StationType::Reception});
    Open();
    AwaitVisitor();
    MUI& ui = scene->container.Get<MUI>();
    ui.ShowWindowByFade<LevelUpgradeScreen>();
    Pass(1);
    // Two more are allowed while the upgrade window covers the park, but for 5 seconds nobody
    // comes.
    stats.VisitorAmount.Set(3);
    Pass(5);
    EXPECT_EQ(Infos<VisitorInfo>().size(), 1u);
    ui.CloseWindow<LevelUpgradeScreen>();
    // At one a second, two fit into 1.5 s only if the first doesn't wait a whole second.
    Pass(1.5);
    EXPECT_EQ(Infos<VisitorInfo>().size(), 3u);
}

} // namespace
