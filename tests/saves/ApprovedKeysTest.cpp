#include "saves/cloud/ApprovedKeys.h"

#include <set>

#include "support/LogLines.h"
#include "support/SavedGame.h"

TEST(ApprovedKeys, HoldEachKeyOnceAndNoneOfTheDevice) {
    SavedGame game;
    const std::vector<std::string> keys = ApprovedKeys(game.Get<GameConfig>()).All();
    const std::set<std::string> once(keys.begin(), keys.end());
    EXPECT_EQ(once.size(), keys.size());
    for (const char* key : {"SlowlyChangingDataKey", "SlowlyChangingDataKey_Event", "MAT_LevelExitTime_AquaResort",
                            "ADC_AdsNumbers_CandyShopInvestorGems", "LootBoxReplacementAmount_meta_0_IAP"})
        EXPECT_TRUE(once.contains(key)) << key;

    game.Prefs().SetApprovedKeys(keys);
    const LogLines log;
    game.Run(2); // what the game itself writes is approved
    EXPECT_EQ(log.Text(), "");
    game.Prefs().GetInt(PrefKeys::IsAuthorized);
    EXPECT_TRUE(log.Has("Key missing from cloud data / PrefKeys: Is_authorized"));
}
