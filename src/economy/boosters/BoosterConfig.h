#pragma once
#include "economy/boosters/BoosterType.h"
#include "engine/content/Names.h"
#include "engine/widgets/drawing/Icon.h"

class ContentCheck;

// What a booster is, from assets/config/Boosters.json.
struct BoosterConfig {
    Term _description;
    PictureName _icon;
    float _duration = 0;      // seconds that one works
    int _gemPrice = 1;        // in the candy shop
    int _maxLimitAmount = -1; // that can be bought there in one candy event; -1: any

    void CheckSettings(const ContentCheck&) const;
};
BOOST_DESCRIBE_STRUCT(BoosterConfig, (), (_description, _icon, _duration, _gemPrice, _maxLimitAmount))
