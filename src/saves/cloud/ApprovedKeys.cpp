#include "saves/cloud/ApprovedKeys.h"

#include <span>

#include "config/GameConfig.h"
#include "core/stats/AdditionalLevelKey.h"
#include "engine/scene/Object.h"
#include "saves/PrefKeys.h"
#include "saves/time/MAfkTimer.h"

namespace {

// What players' saves call the places of rewarded ads, in their order.
constexpr const char* AdPlacements[] = {"None",
                                        "BaseOfferX2Income",
                                        "OfflineEarningExtra",
                                        "Investor",
                                        "ShopAdGemsSmall",
                                        "ShopAdGemsBig",
                                        "VipSkin",
                                        "PrivatePartyVIP",
                                        "LevelUpX5",
                                        "ShopLootBoxAdSmall",
                                        "ShopLootBoxAdBig",
                                        "DailyRewardX2",
                                        "PlaytimeRewardX2_1",
                                        "PlaytimeRewardX2_2",
                                        "PlaytimeRewardX2_3",
                                        "PlaytimeRewardX2_4",
                                        "TravelBox",
                                        "TravelBoxGameScreenOffer",
                                        "IdleRewards",
                                        "CollectIdleCurrency",
                                        "Banner",
                                        "ReplaceLoot",
                                        "BonusLevelButton",
                                        "BonusLevelPopup",
                                        "IceCreamExchangeShop",
                                        "InvestorMoney",
                                        "InvestorGems",
                                        "VaultExtraLevel",
                                        "MetaCardFromResearchScreen",
                                        "IdleRunningDash",
                                        "MetaCardFromLootScreen",
                                        "AssistantExtend",
                                        "AssistantInviteBest",
                                        "CandyShopGetSuperToken",
                                        "CandyShopGetRegularToken",
                                        "CandyShopInvestorMoney",
                                        "CandyShopInvestorGems"};
constexpr const char* Communities[] = {"Reddit", "TikTok"};
constexpr const char* LootBoxSources[] = {"RegularOrAd", "HardCurrency", "IAP"};
constexpr const char* LootBoxes[] = {"small", "big", "travel", "meta_0", "candy_shop_event", "map_box"};
constexpr int MetaSlots = 6;

std::vector<std::string> ListOf(std::span<const char* const> keys) { return {keys.begin(), keys.end()}; }

} // namespace

ApprovedKeys::ApprovedKeys(const GameConfig& gameConfig, const Object& parkRoot)
    : IntKeys(ListOf(PrefKeys::IntKeys())),
      FloatKeys(ListOf(PrefKeys::FloatKeys())),
      StringKeys(ListOf(PrefKeys::StringKeys())),
      DoubleKeys(ListOf(PrefKeys::DoubleKeys())) {
    for (int slot = 0; slot < MetaSlots; ++slot) IntKeys.push_back("MetaSlotIsEnded_" + std::to_string(slot));
    IntKeys.insert(IntKeys.end(), {"LSS_BLIza", "LSS_BLStars", "LSS_BLVolcano", "LSS_BLMedieval"});
    for (const std::string placement : AdPlacements) IntKeys.push_back(PrefKeys::AdsNumbersPrefix + placement);
    for (const std::string community : Communities) IntKeys.push_back(PrefKeys::CommunityVisitPrefix + community);
    for (const std::string source : LootBoxSources)
        for (const std::string box : LootBoxes)
            IntKeys.push_back(PrefKeys::LootBoxReplacementAmount + ("_" + box) + "_" + source);

    const auto addTimesAway = [this](const LevelConfig& park) {
        StringKeys.push_back(PrefKeys::LevelExitTimePrefix + park.name);
        FloatKeys.push_back(MAfkTimer::OwedLevelTimePrefix + park.name);
    };
    for (const LevelConfig& park : gameConfig.LevelConfigs) addTimesAway(park);
    if (!gameConfig._eventConfig.name.empty()) addTimesAway(gameConfig._eventConfig);
    const std::string event = AdditionalLevelKey::GetKeyByType(AdditionalLevelKeyType::Event);
    for (const char* record : {PrefKeys::FastChangingData, PrefKeys::LevelUpgradeData, PrefKeys::SlowlyChangingData})
        StringKeys.push_back(record + event);
    IntKeys.push_back(PrefKeys::RewardedStarsLevel + event);
    StringKeys.push_back(PrefKeys::EventAddVisitorsOnUnlockPrefix + std::string("CandyShopBoat"));

    for (const IMakesKeys* maker : parkRoot.FindAllBelow<IMakesKeys>()) maker->AddKeysTo(*this);
}

std::vector<std::string> ApprovedKeys::All() const {
    std::vector<std::string> all;
    for (const auto* keys : {&IntKeys, &FloatKeys, &DoubleKeys, &StringKeys})
        all.insert(all.end(), keys->begin(), keys->end());
    return all;
}
