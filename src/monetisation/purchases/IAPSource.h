#pragma once
#include <boost/describe/enum.hpp>

// Where something is sold for money, as reports name it.
enum class IAPSource {
    shop = 0,
    upgrades = 1,
    main_screen = 2,
    season_event_main_screen = 3,
    season_event_exchange_shop = 4,
    season_event_shop = 5,
    candy_shop_event = 6
};
BOOST_DESCRIBE_ENUM(IAPSource, shop, upgrades, main_screen, season_event_main_screen, season_event_exchange_shop,
                    season_event_shop, candy_shop_event)
