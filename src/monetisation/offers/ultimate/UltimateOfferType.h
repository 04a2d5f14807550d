#pragma once
#include <boost/describe/enum.hpp>

// What the ultimate offer holds depends on what the player has already.
enum class UltimateOfferType {
    None = 0,
    UltimateBigOffer = 1,    // no ads, double income, and the extras of the ultimate offer
    UltimateSmallOffer = 2,  // only the extras
    UltimateMediumOffer = 3, // double income and the extras
};
BOOST_DESCRIBE_ENUM(UltimateOfferType, None, UltimateBigOffer, UltimateSmallOffer, UltimateMediumOffer)
