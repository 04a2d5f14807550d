#pragma once
#include <boost/describe/enum.hpp>

// Players' files keep the numbers of these, and the names in some keys; reports tell the names.

enum class LootBoxType { small = 0, big = 1, travel = 2, meta_0 = 3, candy_shop_event = 4, map_box = 5 };
BOOST_DESCRIBE_ENUM(LootBoxType, small, big, travel, meta_0, candy_shop_event, map_box)

// Where a box came from.
enum class LootBoxSource {
    hard_currency = 0,
    ad_reward = 1,
    stars_level = 2,
    challenge_event = 3,
    stars_level_reward = 4,
    completed_outfit_set = 5,
    daily_reward = 6,
    all_quest_event_completed = 7,
    activity_playtime = 8,
    IAP = 9,
    travel_box = 10,
    boss_fight = 11,
    income_booster_notificator = 12,
    welcome_message_popup = 13,
    season_event_main_screen = 14,
    season_event_exchange_shop = 15,
    season_event_shop = 16,
    level_quest = 17,
    candyshop_event = 18,
    booster = 19,
    level_up = 20,
};
BOOST_DESCRIBE_ENUM(LootBoxSource, hard_currency, ad_reward, stars_level, challenge_event, stars_level_reward,
                    completed_outfit_set, daily_reward, all_quest_event_completed, activity_playtime, IAP, travel_box,
                    boss_fight, income_booster_notificator, welcome_message_popup, season_event_main_screen,
                    season_event_exchange_shop, season_event_shop, level_quest, candyshop_event, booster, level_up)

enum class LootBoxActionType { get = 0, open = 1 };
BOOST_DESCRIBE_ENUM(LootBoxActionType, get, open)

// Boxes whose first ones hold what somebody chose count apart by how they were paid.
enum class DefiniteLootBoxCategory { RegularOrAd = 0, HardCurrency = 1, IAP = 2 };
BOOST_DESCRIBE_ENUM(DefiniteLootBoxCategory, RegularOrAd, HardCurrency, IAP)
