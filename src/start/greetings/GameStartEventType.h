#pragma once
#include <boost/describe/enum.hpp>

// What can greet the player. The remote list "start_windows_queue" names them in their order.
enum class GameStartEventType {
    OfflineIncome = 0,
    StarterPack = 1,
    DailyOffer = 2,
    UltimateOffer = 3,
    WelcomeMessage = 4,
    GameEventsStartAnnounce = 5,
    GameEventsEndingAnnounce = 6,
};
BOOST_DESCRIBE_ENUM(GameStartEventType, OfflineIncome, StarterPack, DailyOffer, UltimateOffer, WelcomeMessage,
                    GameEventsStartAnnounce, GameEventsEndingAnnounce)
