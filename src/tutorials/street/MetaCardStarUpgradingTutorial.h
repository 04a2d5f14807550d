#pragma once
#include "saves/PrefKey.h"
#include "tutorials/street/StreetTutorial.h"

// An idea that was found often enough gets a star.
class MetaCardStarUpgradingTutorial : public StreetTutorial {
public:
    using StreetTutorial::StreetTutorial;

private:
    static inline const PrefKey<int> EndedKey{"MetaCardStarUpgradingTutorial"};
    std::string_view Key() const override { return EndedKey; }
    Task<> Teach() override;
    Task<> TeachStar();
};
