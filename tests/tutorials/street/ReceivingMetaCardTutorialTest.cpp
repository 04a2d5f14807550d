#include <gtest/gtest.h>

#include <fstream>

#include "app/PassingProfile.h"
#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "core/stats/LevelStats.h"
#include "engine/scene/Scenes.h"
#include "meta/cards/MetaInventory.h"
#include "meta/park/MetaButton.h"
#include "meta/research/MetaLootBoxScreen.h"
#include "park/screen/GameScreen.h"
#include "park/speech/PlayerDialogueScreen.h"
#include "ui/base/MUI.h"
#include "ui/screen/ScreenButton.h"

namespace {

struct NewPlayer : testing::Test {
    PassingProfile profile;
    std::unique_ptr<Game> game;
    std::unique_ptr<SensiblePlayer> player;

    NewPlayer() {
        std::ofstream(profile.path / "remote.json") << R"({"use_meta": true})";
        game = std::make_unique<Game>(GameOptions{.profile = profile.path, .seed = 1, .clock = {}});
        game->BeginInPark();
        player = std::make_unique<SensiblePlayer>(*game);
    }
    LevelStats& Stats() { return game->process.container.Get<LevelStats>(); }
    bool HasIdea() { return !game->process.container.Get<MetaInventory>().Cards().Empty(); }

    // Whether it came to that within so many seconds.
    bool PlayUntil(const std::function<bool()>& holds, double money, int seconds) {
        for (int i = 0; i < seconds * Clock::StepsPerSecond && !holds(); ++i) {
            Stats().Money.Set(money);
            game->Step();
            player->Step();
        }
        return holds();
    }
};

TEST_F(NewPlayer, GetsTheFirstIdeaWithTheFourthStarLevel) {
    ASSERT_TRUE(PlayUntil([this] { return MetaButton::IsStarLevelReached(Stats()); }, 1e30, 1800));
    EXPECT_TRUE(PlayUntil([this] { return HasIdea(); }, 0, 30)) << "whatever else that star level brings";

    auto& ui = game->process.scenes.Find("Main")->container.Get<MUI>();
    const auto& words = ui.GetWindow<PlayerDialogueScreen>();
    EXPECT_TRUE(PlayUntil([&ui] { return ui.GetWindow<MetaLootBoxScreen>().IsOpened.Get(); }, 0, 30));
    EXPECT_TRUE(words.IsOpened.Get()) << "they go on about it afterwards";
    EXPECT_TRUE(PlayUntil([&words] { return !words.IsOpened.Get(); }, 0, 30));
    EXPECT_FALSE(ui.GetWindow<GameScreen>().Button("WharfStreet").isLocked);
}

} // namespace
