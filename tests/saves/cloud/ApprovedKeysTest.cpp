#include "saves/cloud/ApprovedKeys.h"

#include <set>

#include "support/LogLines.h"
#include "support/TestPark.h"

TEST(ApprovedKeys, HoldEachKeyOnceAndNoneOfTheDevice) {
    SavedGame game;
    const Object& nothing = game.process->scenes.Add("Empty").Root();
    const std::vector<std::string> keys = ApprovedKeys(game.Get<GameConfig>(), nothing).All();
    const std::set<std::string> once(keys.begin(), keys.end());
    EXPECT_EQ(once.size(), keys.size());
    for (const char* key :
         {"SlowlyChangingDataKey", "SlowlyChangingDataKey_Event", "MAT_LevelExitTime_AquaResort",
          "ADC_AdsNumbers_CandyShopInvestorGems", "LootBoxReplacementAmount_meta_0_IAP", "RewardedStarsLevel_Event"})
        EXPECT_TRUE(once.contains(key)) << key;

    game.Prefs().SetApprovedKeys(keys);
    const LogLines log;
    game.Run(2); // what the game itself writes is approved
    EXPECT_EQ(log.Text(), "");
    game.Prefs().GetInt(PrefKeys::IsAuthorized);
    EXPECT_TRUE(log.Has("Key missing from cloud data / PrefKeys: Is_authorized"));
}

TEST(ApprovedKeys, HoldAllThatARunningParkSaves) {
    TestPark park;
    park.Build({.type = StationType::Slide});
    park.Open();
    park.Prefs().SetApprovedKeys(ApprovedKeys(park.Get<GameConfig>(), park.scene->Root()).All());
    const LogLines log;
    park.Pass(12);
    park.Prefs().SetInt("PROMO_CODE_USED_SPLASH", 1);
    park.Prefs().SetString("CardDuckRace", "{}");
    EXPECT_EQ(log.Text(), "");
}
