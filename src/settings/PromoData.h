#pragma once
#include <boost/describe.hpp>
#include <string>

// A code and what it is worth, once a player.
struct PromoData {
    std::string Promo; // as the player types it
    int Amount = 0;    // gems
};
BOOST_DESCRIBE_STRUCT(PromoData, (), (Promo, Amount))
