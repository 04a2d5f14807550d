/*
 * Takes a whole game through ten changes of park and checks that three worn pieces count the same
 * in each. The buffs are read in two places: income from the stats in the game's container, speeds
 * and instant service from the info of the player's worker in the current park. Changes of
 * language, reloads and a raise from the cloud come in between, as each could add the buffs a
 * second time.
 */
#include <gtest/gtest.h>

#include "app/game/Game.h"
#include "core/scenes/MSceneLoader.h"
#include "outfits/buffs/OutfitBuffStats.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "park/employees/EmployeeInfo.h"
#include "park/employees/OutfitBuffInfluenceInfo.h"
#include "progression/map/MapController.h"
#include "saves/cloud/CloudBootstrapPart.h"
#include "support/PassingFolder.h"

// Each park has a worker of its own, but the income belongs to the player.
TEST(WornBuffs, CountOnceInEveryPark) {
    const PassingFolder profile;
    Game game({.profile = profile.path, .seed = 1, .clock = WallClock::Read("2026-03-05 14:07:09 +00:00")});
    game.BeginInPark();
    Container& container = game.process.container;
    MInventory& inventory = container.Get<MInventory>();
    for (const OutfitBodyPart part : {OutfitBodyPart::Head, OutfitBodyPart::Body, OutfitBodyPart::Legs})
        inventory.ApplyItem(inventory.AddNewItem(container.Get<OutfitsConfig>().GetItem(OutfitSet::Diver, part)));

    // Looks the player up on each call, since another park brings another info. There must be
    // exactly one: a worker left over from the park before would be a second.
    const auto expect = [&](const std::string& when, float income, float instantService) {
        const auto& players = game.process.infos.OfType<PlayerInfo>().items;
        ASSERT_EQ(players.size(), 1u) << when;
        const OutfitBuffInfluenceInfo& player = *players.front()->EmployeeInfo->OutfitBuffInfluenceInfo;
        EXPECT_NEAR(container.Get<OutfitBuffStats>().AllProfitMultiplier.Get(), income, 1e-5) << when;
        EXPECT_NEAR(player.OutfitInstantServiceProbability(), instantService, 1e-5) << when;
        EXPECT_NEAR(player.OutfitServiceSpeedMultiplier(), 1.1f, 1e-5) << when;
        EXPECT_NEAR(player.OutfitMotionSpeedMultiplier().Get(), 1.1f, 1e-5) << when;
    };
    const auto pass = [&] {
        for (int i = 0; i < 4 * Clock::StepsPerSecond; ++i) game.Step();
    };
    const auto reload = [&] {
        container.Get<MSceneLoader>().ReloadActivePark();
        pass();
    };
    expect("put on", 1.2f, 0.05f);
    for (int park = 2; park <= 11; ++park) {
        Scene& scene = game.process.infos.OfType<PlayerInfo>().items.front()->In();
        // Even parks get German and odd ones English, so the language changes with each park. Park
        // 11 ends in English, which makes the German set after the loop a change too.
        game.process.texts.SetLanguage(park % 2 == 0 ? "de" : "en");
        scene.container.Get<MapController>().LevelUp();
        pass();
        expect("park " + std::to_string(park), 1.2f, 0.05f);
    }
    game.process.texts.SetLanguage("de");
    reload();
    expect("another language in the same park", 1.2f, 0.05f);
    // No step follows, so the buffs must be right as soon as the raise returns.
    container.Get<CloudBootstrapPart>().CloudGameReload.Raise();
    expect("a copy from the cloud", 1.2f, 0.05f);
    reload();
    expect("its park", 1.2f, 0.05f);
    // The hat alone brought the instant service, which falls to 0, while both speeds keep their
    // 1.1 from the other pieces.
    inventory.RemoveAppliedItem(*inventory.AppliedItems().Find(OutfitBodyPart::Head));
    expect("taken off", 1.1f, 0);
}
